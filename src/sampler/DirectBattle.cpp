/*
 * Takes the program from its start into the battle that the "battle" setting names, without a tap.
 * Enter logs in through the title scene, makes sure that the player has units, picks the deck type
 * and then follows the quest or the match route. The routes work on the player data in
 * UserDataManager, which their requests fill, so each request is awaited before its result is
 * read. At the end the component destroys itself.
 */
#include "sampler/DirectBattle.h"
#include "app/scene/HomeSceneBase.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/app/Settings.h"
#include "engine/scene/SceneLoad.h"
#include "match/entrance/MatchingWaitSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "server/api/ServerApiManager.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

using namespace Game;

CLASS(DirectBattle)

static Setting<std::string> battle("battle", "", "begins with a battle: quest, computer or match");

bool DirectBattle::IsWanted() {
    return !battle->empty();
}

void DirectBattle::OnBegin() {
    // Loading the title would otherwise remove this object, and its routine with it.
    Object()->Persist();
    StartRoutine(Enter());
}

// The title belongs to every login; here nobody has to tap it.
Routine DirectBattle::Enter() {
    SceneLoad::Start("TitleScene");
    co_await Until{[] { return bool(*SceneBase::scene); }};
    bool isIn = false;
    co_await ServerApiManager::Get()->TestLoginAndGetData({this, [&isIn] { isIn = true; }});
    // Without a login the routine stops and leaves the title on the screen.
    if (!isIn) co_return;
    co_await TakeFirstUnits();
    const bool isQuest = *battle == "quest";
    // Set before either route, because both ask for the current deck. Whatever is not "quest"
    // counts as a match.
    UserSaveData::GetUserLocalSetting().currentDeckType = isQuest ? DECK_TYPE::QUEST : DECK_TYPE::CLASS_MATCH;
    co_await (isQuest ? EnterQuest() : EnterMatch());
    Object()->Destroy();
}

// The tutorial gives them to all others, and waits for the next start.
Routine DirectBattle::TakeFirstUnits() {
    const auto user = UserDataManager::Get();
    user->userLoginData->tutorialNo = TUTORIAL_NO::END;
    // Region 0 means that no country is chosen yet; anyone else has been through this.
    if (user->userInfoData->userRegion != 0) co_return;
    co_await user->RequestUserRegionChange(1, nullptr);
    // The choice changes what the player owns, so everything is fetched again.
    co_await user->RequestAllUserData(nullptr);
}

// The last section that is open.
Routine DirectBattle::EnterQuest() {
    const auto user = UserDataManager::Get();
    co_await user->RequestQuestList(nullptr);
    const auto record = std::make_shared<QuestStageSelectSceneStack>(); // the stories between its waves look for it
    HomeSceneBase::sceneStacks->push_back(record);
    // There is no early exit: each open section replaces the choice before it. With the statuses
    // 1, 1, 0 the second one stays.
    for (auto& area : user->questListData->mainQuestList)
        for (auto& section : area->sectionList)
            if (section->status > 0) record->ChooseArea(QUEST_TYPE::NORMAL_QUEST, area), record->ChooseSection(section);
    co_await user->RequestQuestStart(
        record->_questId, record->_questSectionId, record->_questDeliverId, user->GetCurrentDeck()->deckNo, nullptr);
    const auto quest = record->_questSendData;
    // Goes into the record's own send data, so the battle and whoever searches the stack see the
    // same object.
    quest->questStartData = user->questStartData;
    Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
    Root::Get()->WaitMoveTask<BattleSceneTask>(quest);
}

Routine DirectBattle::EnterMatch() {
    const auto user = UserDataManager::Get();
    co_await user->RequestClassMatchList(nullptr);
    // Takes the first match on offer; at() throws when the list is empty.
    const int match = user->classMatchListData->classMatchList.at(0)->classMatchId;
    if (*battle != "computer") {
        HomeSceneBase::NextScene<MatchingWaitSceneTask>(
            std::make_shared<MatchingWaitSceneStack>(MATCH_TYPE::CLASS_MATCH, match, 0));
        co_return;
    }
    co_await user->RequestClassMatchCpuStart(match, user->GetCurrentDeck()->deckNo, nullptr);
    Root::Get()->battle_mode = Root::BATTLE_MODE::CPU_MATCHING;
    Root::Get()->WaitMoveTask<BattleSceneTask>(Shared<MatchingCpuStartData>(user->matchingCpuStartData));
}
