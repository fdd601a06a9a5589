#pragma once
#include <initializer_list>
#include <string>
#include <string_view>

namespace Kesh::Asset {

// Paths of the game's assets: absolute ones begin with "/", those of a folder end with it.
class AssetPathUtil {
public:
    static bool IsAbsolutePath(std::string_view path) { return path.starts_with('/'); }
    static bool IsDirectory(std::string_view path) { return path.ends_with('/'); }
    static bool IsAbsoluteDirectory(std::string_view path) { return IsAbsolutePath(path) && IsDirectory(path); }
    static bool IsRelativeDirectory(std::string_view path) { return !IsAbsolutePath(path) && IsDirectory(path); }
    static bool IsAbsoluteFile(std::string_view path) { return IsAbsolutePath(path) && !IsDirectory(path); }
    static bool IsParentDirectory(std::string_view parent, std::string_view child);

    static std::string GetRootDirectory(std::string_view path);    // "/A/" of "/A/B/c.txt"
    static std::string RemoveRootDirectory(std::string_view path); // "B/c.txt"
    static std::string GetDirectory(std::string_view path);        // "/A/B/"
    static std::string GetFileName(std::string_view path);         // "c.txt"
    static std::string RemoveExtention(std::string_view path);

    static std::string Combine(std::initializer_list<std::string_view> paths); // with one "/" between them
    static std::string Normalization(std::string_view head);                   // without "." and ".." where it can
    static std::string ToLower(std::string path);                              // of the Latin letters
};

} // namespace Kesh::Asset
