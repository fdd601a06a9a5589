/*
 * Loads the files of one story in bulk from a CSV list, then gives them out singly through handles
 * made by file name. Both sides meet in one static asset manager: LoadAsset fills it, the handles
 * read from it, and Dispose empties it. A handle works out its path and ending when it is made;
 * the ending picks the loader once Load is called.
 */
#include "quest/story/ScenarioAssetManager.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "engine/sound/SoundClip.h"
#include "framework/asset/AssetResource.h"
#include "framework/asset/container/AssetPathUtil.h"
#include "quest/story/UnitManager.h"

using Kesh::Asset::AssetPathUtil;

namespace Game {

ScenarioAssetManager::ScenarioAssetManager() {
    // Made only when there is none yet, so a second ScenarioAssetManager works on the same
    // contents as the first.
    if (!*assetResourceManager)
        assetResourceManager = std::make_shared<AssetResourceManager>(Kesh::Asset::AssetResource::MakeAssetHolder());
}

void ScenarioAssetManager::LoadAsset(const std::string& startScenario, Action<> action) {
    const auto& assets = *assetResourceManager;
    assets->Clear();
    // The label "Start" reads "/Archive/Adv/Csv/Start.csv.txt".
    assets->SetAssetCSV(Format("{0}/{1}.csv.txt", CsvBasePath, startScenario), "default");
    // StartLoad needs the list, so it waits for the CSV; the caller hears only of the second step.
    assets->LoadCSV(Action(holdsAll, [assets, action] { assets->StartLoad(action); }));
}

void ScenarioAssetManager::Dispose() {
    (*assetResourceManager)->Clear();
}

// ---- one file, of the kind that its ending tells
namespace {
using Type = StoryFile::Type;
struct Kind {
    std::vector<std::string_view> endings;
    Type type;
    Shared<Asset> (*load)(const AssetResourceManager& assets, const std::string& path);
};
template <class T> Shared<Asset> LoadAs(const AssetResourceManager& assets, const std::string& path) {
    return assets.GetAssetPath<T>(path);
}
const Kind kinds[] = {{{".bytes", ".txt", ".csv", ".tsv"}, Type::text, LoadAs<TextFile>},
    {{".png", ".jpg", ".gif"}, Type::texture, LoadAs<Sprite>},
    {{".wav", ".mp3", ".ogg"}, Type::sound, LoadAs<SoundClip>}, {{".template"}, Type::object, LoadAs<Template>},
    {{".mat"}, Type::object, LoadAs<Material>}, {{".anim"}, Type::object, LoadAs<AnimationClip>},
    {{".controller"}, Type::object, LoadAs<AnimatorController>}};
} // namespace

ScenarioAssetManager::ScenarioAssetFile::ScenarioAssetFile(std::string name) : StoryFile(std::move(name)) {
    const bool isWhole = AssetPathUtil::IsAbsolutePath(fileName); // what other screens use, too
    // "bg/sky.png" becomes "/Archive/Adv/bg/sky.png".
    loadFilePath = isWhole ? fileName : UnitManager::UnitPathFormat + fileName;
    // The last dot counts, and stays: "a.b.png" gives ".png". Without a dot fileExt stays empty,
    // and Load finds no kind for it.
    if (const size_t dot = fileName.rfind('.'); dot != fileName.npos) fileExt = fileName.substr(dot);
}

bool ScenarioAssetManager::ScenarioAssetFile::Load() {
    for (auto& [endings, type, load] : kinds) {
        if (!std::ranges::count(endings, fileExt)) continue;
        fileType = type;
        asset = load(**assetResourceManager, loadFilePath);
        return true;
    }
    return false;
}

void ScenarioAssetManager::ScenarioAssetFile::Unload() {
    // Materials, animations and templates are not freed here; only texts, textures and sounds are.
    if (asset && fileType != Type::object) Resources::Free(*asset);
    StoryFile::Unload();
}

} // namespace Game
