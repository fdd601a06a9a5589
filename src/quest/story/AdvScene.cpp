/*
 * Decides what follows when a story ends. Quest stories simply leave the scene, while some
 * tutorial stories first save the progress and then leave or start the tutorial's battle. That
 * battle is assembled here without the quest screens, and its end leads back to a story.
 */
#include "quest/story/AdvScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/app/Analytics.h"
#include "engine/data/FirstWhere.h"
#include "server/records/quest/QuestSendData.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(AdvScene)
SCREEN(AdvSceneTask)

void AdvScene::OnTalkEnd(const std::string& startScenario) {
    const Action<> leave{this, [this] { OnPressBackScene(); }};
    if (startScenario == "Tutorial3") return SaveTutorial(TUTORIAL_NO::TutorialGacha, leave);
    if (startScenario == "Tutorial4") return SaveTutorial(TUTORIAL_NO::TutorialDeck, leave);
    if (startScenario == "Tutorial5")
        return SaveTutorial(TUTORIAL_NO::TutorialBattle2, [] {
            sceneStacks->pop_back(); // the battle leads to the story below
            TutorialBatleStart();
        });
    if (startScenario == "Tutorial6") {
        Analytics::Event("tutorial", "finish");
        Analytics::Action("Tutorial");
        return SaveTutorial(TUTORIAL_NO::END, leave);
    }
    leave();
}

// ---- the tutorial's battle outlives the screens around it
void AdvScene::TutorialBatleStart() {
    // Run by UserDataManager instead of a scene, as the calling scene goes away meanwhile.
    UserDataManager::Get()->StartRoutine(TutorialBattleStartRoutine());
}

Routine AdvScene::TutorialBattleStartRoutine() {
    // Quest 1 lies below the limit in SetQuestAreaList, so the normal list doesn't show it.
    constexpr int firstQuest = 1, firstSection = 1;
    const ServerWait wait;
    const auto player = UserDataManager::Get();
    const auto deck = player->GetCurrentDeck();
    co_await player->RequestQuestList(nullptr);
    const auto quest = std::make_shared<QuestSendData>();
    quest->questAreaData = player->GetQuestAreaData(firstQuest);
    if (quest->questAreaData)
        quest->questSectionData = FirstWhere(quest->questAreaData->sectionList,
            [](const QuestSectionData& section) { return section.questSectionId == firstSection; });

    // Without a current deck, number 0 is sent.
    co_await player->RequestQuestStart(firstQuest, firstSection, 0, deck ? deck->deckNo : 0, nullptr);
    quest->questStartData = player->questStartData;
    // A missing area leaves the section null too, so this one test covers both, and an empty enemy
    // list as well. The player then returns to the title.
    if (!quest->questSectionData || quest->questStartData->enemyDeckList.empty()) {
        Kesh::Log::Warning("the tutorial has no battle");
        Root::ReturnToTitle();
        co_return;
    }
    Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
    Root::Get()->WaitMoveTask<BattleSceneTask>(Shared<QuestSendData>(quest));
}

void AdvScene::TutorialBatleEnd() {
    // The next story is loaded from the callback, once the progress has been handed to
    // SaveTutorial.
    SaveTutorial(TUTORIAL_NO::Tutorial6, [] { Root::Get()->LoadingMoveTask<AdvSceneTask>(); });
}

} // namespace Game
