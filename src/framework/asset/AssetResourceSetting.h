#pragma once
#include "framework/asset/bundle/AssetBundleTable.h"
#include "framework/asset/container/AssetPathMapping.h"

namespace Kesh::Asset {

// Which kind of container serves the game's assets, and where that kind finds its files. Folders and addresses may name
// ${CurrentDir}, ${DataPath} and ${Platform}.
class AssetResourceSetting {
public:
    struct MappingParam {
        std::string mapping = "AssetBundle";
        std::string assetBundleDirectoryURL = "file:///${CurrentDir}/AssetBundle/${Platform}";
        bool assetBundleUseCaching = true;
        AssetBundleTable::TableData assetBundleTableData;
        std::string projectFileDirectory = "${CurrentDir}/Assets/ExportResources";
        float projectFileLoadDelaySecond = 0;
        std::string httpFileDirectoryURL = "file:///${CurrentDir}/HttpFile/";
        FIELDS(NoBase, mapping, assetBundleDirectoryURL, assetBundleUseCaching, assetBundleTableData,
            projectFileDirectory, projectFileLoadDelaySecond, httpFileDirectoryURL)
    };
    struct LoadSetting { // the resource; this build reads only one of its platforms
        MappingParam android;
        FIELDS(NoBase, android)
    };

    static Shared<AssetResourceSetting> MakeFromResourceFile(const std::string& path);
    static Shared<AssetResourceSetting> MakeFromMappingParam(const MappingParam& param);
    void LoadResourceFile(const std::string& filepath);
    void LoadMappingParam(const MappingParam& param) { mappingParam = param; }
    static std::string GetTargetPlatformName() { return "Android"; }

    MappingType mappingType() const;
    std::string mappingPath() const; // the root of that kind
    std::string assetBundleDirectoryURL() const { return ReplaceVariable(mappingParam->assetBundleDirectoryURL); }
    std::string projectFileDirectory() const { return ReplaceVariable(mappingParam->projectFileDirectory); }
    std::string httpFileDirectoryURL() const { return ReplaceVariable(mappingParam->httpFileDirectoryURL); }
    float projectFileLoadDelaySecond() const { return std::max(0.f, mappingParam->projectFileLoadDelaySecond); }

    std::optional<MappingParam> mappingParam; // none when the resource can't be read

private:
    static std::string ReplaceVariable(const std::string& text);
};

} // namespace Kesh::Asset
