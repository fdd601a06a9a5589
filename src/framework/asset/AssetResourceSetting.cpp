/*
 * Decides from a JSON resource or from given parameters which kind of container serves the assets,
 * and works out that kind's root and folders. The load methods fill mappingParam, and the getters
 * read it without a check, so a caller must first make sure that it holds a value.
 */
#include "framework/asset/AssetResourceSetting.h"
#include "engine/app/Device.h"
#include "framework/asset/container/AssetPathUtil.h"
#include "framework/data/JsonUtil.h"
#include "framework/util/Util.h"

#include <algorithm>
#include <filesystem>

namespace Kesh::Asset {

Shared<AssetResourceSetting> AssetResourceSetting::MakeFromResourceFile(const std::string& path) {
    auto setting = std::make_shared<AssetResourceSetting>();
    setting->LoadResourceFile(path);
    return setting;
}

Shared<AssetResourceSetting> AssetResourceSetting::MakeFromMappingParam(const MappingParam& param) {
    auto setting = std::make_shared<AssetResourceSetting>();
    setting->LoadMappingParam(param);
    return setting;
}

void AssetResourceSetting::LoadResourceFile(const std::string& filepath) {
    auto loaded = JsonUtil::FromJson<LoadSetting>(Util::ResourceLoadString(filepath), false);
    // A resource that can't be parsed also discards parameters set earlier; the defaults don't
    // step in.
    mappingParam = loaded ? std::optional(loaded->android) : std::nullopt;
}

// The row number is cast to MappingType, so the rows must keep that enum's order. The names are in
// lower case because the setting is lowered before the comparison: "HttpFile" matches row 3.
static constexpr struct {
    std::string_view name, root;
} kinds[] = {{"assetbundle", "/AssetBundle/"}, {"resources", "/Resources/"}, {"projectfile", "/ProjectFile/"},
    {"httpfile", "/HttpFile/"}};

MappingType AssetResourceSetting::mappingType() const {
    std::string name = AssetPathUtil::ToLower(mappingParam->mapping);
    for (auto& kind : kinds)
        if (kind.name == name) return MappingType(&kind - kinds);
    Log::Error("UnknownType \"mapping\"指定が異常 {0}", mappingParam->mapping);
    return MappingType::AssetBundle;
}

std::string AssetResourceSetting::mappingPath() const {
    return std::string(kinds[int(mappingType())].root);
}

std::string AssetResourceSetting::ReplaceVariable(const std::string& text) {
    std::string current = std::filesystem::current_path();
    std::ranges::replace(current, '\\', '/');
    return Util::RemoveSlashTail(Util::ReplaceMapString(
        text, {{"CurrentDir", current}, {"DataPath", Device::DataFolder()}, {"Platform", GetTargetPlatformName()}}));
}

} // namespace Kesh::Asset
