#pragma once
#include "quest/story/AdvSceneTask.h"
#include "quest/story/ScenarioScene.h"

namespace Game {

// The stories around the battles of a quest, and those of the tutorial after the download.
class AdvScene : public ScenarioScene {
public:
    // The tutorial's battle: the first quest, between two stories.
    static void TutorialBatleStart();
    static void TutorialBatleEnd();

protected:
    Shared<ScenarioStack> Record() const override { return GetNowSceneStackData<AdvSceneStack>(); }
    void OnTalkEnd(const std::string& startScenario) override;

private:
    static Routine TutorialBattleStartRoutine();
};

} // namespace Game
