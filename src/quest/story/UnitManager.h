#pragma once
#include "engine/core/PerRun.h"
#include "engine/story/StoryBook.h"
#include "framework/asset/AssetHolder.h"

namespace Game {

// The books of stories among the downloads. Once loaded they stay.
class UnitManager {
public:
    static constexpr const char* UnitPathFormat = "/Archive/Adv/";
    static constexpr const char* UnitScenarioPath = "@Scenario/";

    void LoadAsset(Action<> endAction);
    Shared<StoryBook> GetScenario(const std::string& scenario_name) const; // none when it is missing

private:
    static inline PerRun<Shared<Kesh::Asset::AssetHolder>> assetHolder;
};

} // namespace Game
