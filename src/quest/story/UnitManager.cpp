/*
 * Loads the story books into a holder shared by all instances, and finds a book in it by name.
 */
#include "quest/story/UnitManager.h"
#include "framework/asset/AssetResource.h"
#include "framework/asset/AssetResourceManager.h"

using Kesh::Asset::AssetResource;

namespace Game {

void UnitManager::LoadAsset(Action<> endAction) {
    AssetResource::Initialize(nullptr, Action(holdsAll, [endAction](bool) { // after a login it is ready already
        // The holder is shared, so it may still be busy with an earlier load; the folder is added
        // once it is idle.
        if (!*assetHolder) assetHolder = AssetResource::MakeAssetHolder();
        (*assetHolder)->WhenIdle(Action(holdsAll, [endAction] {
            (*assetHolder)->AddLoadAsset(UnitPathFormat);
            (*assetHolder)->StartLoadAsset(endAction);
        }));
    }));
}

Shared<StoryBook> UnitManager::GetScenario(const std::string& scenario_name) const {
    // "Main" gives "/Archive/Adv/@Scenario/Main.scenarios.asset".
    const std::string path = Format("{0}{1}{2}.scenarios.asset", UnitPathFormat, UnitScenarioPath, scenario_name);
    const auto book = (*assetHolder)->LoadObject<StoryBook>(path);
    return book ? book : AssetResourceManager(*assetHolder).GetResourcePath<StoryBook>(path);
}

} // namespace Game
