#pragma once
#include "quest/story/ScenarioScene.h"
#include "quest/tutorial/TutorialAdvSceneTask.h"

namespace Game {

// The stories around the choice of a country.
class TutorialAdvScene : public ScenarioScene {
public:
    static void TutorialBatleEnd(); // of a battle at the very beginning

protected:
    Shared<ScenarioStack> Record() const override { return GetNowSceneStackData<TutorialAdvSceneStack>(); }
    void OnTalkEnd(const std::string& startScenario) override;
};

} // namespace Game
