#pragma once
#include <string>
#include <vector>

namespace Kesh::Asset {

// The kinds of containers that can serve the game's assets.
enum class MappingType : int { AssetBundle, Resources, ProjectFile, HttpFile };

// Puts one folder in the place of another at the beginning of paths.
class AssetPathMapping {
public:
    void AddMapping(const std::string& absolutedir1, const std::string& absolutedir2);
    std::string Convert(const std::string& absolutepath) const; // by the first entry that fits
    void Clear() { replaceList.clear(); }

private:
    struct ReplaceEntry {
        std::string str1, str2;
    };
    std::vector<ReplaceEntry> replaceList;
};

} // namespace Kesh::Asset
