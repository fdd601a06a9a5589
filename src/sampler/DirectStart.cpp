/*
 * Takes the program from its start to a battle or to a named screen, without a tap. FirstScene
 * decides whether this detour is needed. Enter then logs in, provides the first units, picks the
 * deck type and follows one of three routes: match, quest or plain screen. Before a plain screen
 * opens, WalkThere puts in place the stack records and server data that it expects. The routes
 * share the player data of UserDataManager and the static stack of HomeSceneBase, so the order of
 * the awaited steps matters.
 */
#include "sampler/DirectStart.h"
#include "app/scene/HomeSceneBase.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/app/Settings.h"
#include "engine/scene/SceneLoad.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/entrance/MatchingWaitSceneTask.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "server/api/ServerApiManager.h"
#include "server/battle/GameSocketResults.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "units/detail/HomeUnitDetailScene.h"

using namespace Game;

CLASS(DirectStart)

static Setting<std::string> scene("scene", "Splash", "the scene to begin with: any screen, such as HomeTopScene");
static Setting<std::string> battle("battle", "", "begins with a battle: quest, computer or match");

// The names of all screens end in "Scene". They need a player who is logged in; only the title sees to that by itself.
std::string DirectStart::FirstScene() {
    // "HomeTopScene" leads here, while "Splash", "TitleScene" and a name with a slash are opened
    // directly. With a battle set, the scene does not matter.
    const bool isScreen = scene->ends_with("Scene") && scene->find('/') == std::string::npos && *scene != "TitleScene";
    return isScreen || !battle->empty() ? "DirectStart" : *scene;
}

void DirectStart::OnBegin() {
    // Loading the title would otherwise remove this object, and its routine with it.
    Object()->Persist();
    StartRoutine(Enter());
}

// The title belongs to every login; here nobody has to tap it.
Routine DirectStart::Enter() {
    SceneLoad::Start("TitleScene");
    co_await Until{[] { return bool(*SceneBase::scene); }};
    bool isIn = false;
    co_await ServerApiManager::Get()->TestLoginAndGetData({this, [&isIn] { isIn = true; }});
    // Without a login the title stays on the screen and nothing more happens.
    if (!isIn) co_return;
    co_await TakeFirstUnits();
    const bool isMatch = *battle == "computer" || *battle == "match";
    // Has to come before the routes, which ask for the current deck. "MatchEntranceScene" gets the
    // class match deck, "HomeTopScene" the quest deck.
    UserSaveData::GetUserLocalSetting().currentDeckType =
        isMatch || scene->starts_with("Match") ? DECK_TYPE::CLASS_MATCH : DECK_TYPE::QUEST;
    // A battle text other than "computer" or "match" ends up in a quest. So does "BattleScene",
    // which needs the data of a started quest.
    if (isMatch)
        co_await EnterMatch();
    else if (!battle->empty() || *scene == "BattleScene")
        co_await EnterQuest();
    else
        co_await EnterScreen();
    Object()->Destroy();
}

// The tutorial gives a new player his first units. Here it is left out, until the next start.
Routine DirectStart::TakeFirstUnits() {
    const auto user = UserDataManager::Get();
    // Set only in memory; no request saves it.
    user->userLoginData->tutorialNo = TUTORIAL_NO::END;
    // Region 0 marks a player without a country. Only such a player is given region 1, and has
    // everything fetched again after that.
    if (user->userInfoData->userRegion != 0) co_return;
    co_await user->RequestUserRegionChange(1, nullptr);
    co_await user->RequestAllUserData(nullptr);
}

// The last section that is open.
Routine DirectStart::StartQuest() {
    const auto user = UserDataManager::Get();
    co_await user->RequestQuestList(nullptr);
    const auto record = std::make_shared<QuestStageSelectSceneStack>(); // the stories between its waves look for it
    HomeSceneBase::sceneStacks->push_back(record);
    // Runs to the end on purpose: each open section replaces the choice before it, so with the
    // statuses 1, 0, 1 the third one stays.
    for (auto& area : user->questListData->mainQuestList)
        for (auto& section : area->sectionList)
            if (section->status > 0) record->ChooseArea(QUEST_TYPE::NORMAL_QUEST, area), record->ChooseSection(section);
    co_await user->RequestQuestStart(
        record->_questId, record->_questSectionId, record->_questDeliverId, user->GetCurrentDeck()->deckNo, nullptr);
    // Kept in the record on the stack, which is how EnterQuest and the screens that follow a quest
    // get at it.
    record->_questSendData->questStartData = user->questStartData;
}

Routine DirectStart::EnterQuest() {
    co_await StartQuest();
    Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
    // StartQuest returns nothing; its record is found again on the stack, so it must have finished
    // first.
    Root::Get()->WaitMoveTask<BattleSceneTask>(
        HomeSceneBase::SearchStack<QuestStageSelectSceneStack>()->_questSendData);
}

Routine DirectStart::EnterMatch() {
    const auto user = UserDataManager::Get();
    co_await user->RequestClassMatchList(nullptr);
    // Takes the first match on offer; at() throws when the list is empty.
    const int match = user->classMatchListData->classMatchList.at(0)->classMatchId;
    co_await user->RequestClassMatchInfo(match, nullptr); // the result goes on from it, and leads to the entrance
    HomeSceneBase::sceneStacks->push_back(std::make_shared<MatchEntranceSceneStack>(MATCH_TYPE::CLASS_MATCH, match));
    // Only "computer" goes on to a battle at once; "match" waits for an opponent on its own
    // screen.
    if (*battle != "computer") {
        HomeSceneBase::NextScene<MatchingWaitSceneTask>(
            std::make_shared<MatchingWaitSceneStack>(MATCH_TYPE::CLASS_MATCH, match, 0));
        co_return;
    }
    co_await user->RequestClassMatchCpuStart(match, user->GetCurrentDeck()->deckNo, nullptr);
    Root::Get()->battle_mode = Root::BATTLE_MODE::CPU_MATCHING;
    Root::Get()->WaitMoveTask<BattleSceneTask>(Shared<MatchingCpuStartData>(user->matchingCpuStartData));
}

// What the player would have chosen on the way there.
Routine DirectStart::WalkThere(std::any& param) {
    const auto user = UserDataManager::Get();
    // Undoes the END that TakeFirstUnits has set, since the tutorial screens behave differently
    // once the tutorial is over.
    if (scene->starts_with("Tutorial")) user->userLoginData->tutorialNo = TUTORIAL_NO::TutorialCountry;
    if (*scene == "InformationScene") co_await user->RequestHomeInfo(nullptr); // brings the news
    // Comes before the supporter record is pushed, so the quest record lies beneath it as it would
    // after a normal walk.
    if (*scene == "QuestSupporterSelectScene" || *scene == "QuestResultScene") co_await StartQuest();
    if (*scene == "QuestSupporterSelectScene")
        HomeSceneBase::sceneStacks->push_back(std::make_shared<QuestSupporterSelectSceneStack>());
    if (*scene == "QuestResultScene") {
        // No battle was fought, so a won one is made up for the result screen.
        const Shared<GameSocket::BattleResultData> result = std::make_shared<GameSocket::BattleResultData>();
        result->state = GameSocket::BattleState::WIN;
        result->battleCondition = std::make_shared<GameSocket::BattleConditionData>();
        // std::any gives its content back only under the exact type stored, so this must stay a
        // Shared<GameSocket::BattleResultData>.
        param = result;
    }
    // Runs for each screen that comes this way, not only for those of a match.
    co_await user->RequestClassMatchList(nullptr);
    const int match = user->classMatchListData->classMatchList.at(0)->classMatchId;
    auto& records = *HomeSceneBase::sceneStacks;
    if (*scene == "MatchEntranceScene")
        records.push_back(std::make_shared<MatchEntranceSceneStack>(MATCH_TYPE::CLASS_MATCH, match));
    if (*scene == "MatchingWaitScene")
        records.push_back(std::make_shared<MatchingWaitSceneStack>(MATCH_TYPE::CLASS_MATCH, match, 0));
    if (*scene == "RankFinalResultScene")
        records.push_back(std::make_shared<RankFinalResultSceneStack>(MATCH_TYPE::CLASS_MATCH, match));
}

Routine DirectStart::EnterScreen() {
    std::any param;
    // Must be finished before MoveTask, as the new screen may look for its record or data at once.
    // param stays empty except for "QuestResultScene".
    co_await WalkThere(param);
    const bool isDetail = *scene == "HomeUnitDetailScene"; // lies over another one
    // The task is found by its class name: "HomeTopScene" becomes "HomeTopSceneTask".
    const auto type = Kesh::NodeType::Named(isDetail ? "HomeTopSceneTask" : *scene + "Task");
    const auto root = Root::Get();
    const auto task = Kesh::TreeNodeUtil<Kesh::TaskNode>::FindChild(type, root->taskRootNode.get());
    // Reached by a misspelt name: "HomeTpScene" passes FirstScene by its ending, but no task bears
    // its name.
    if (!task) throw FatalError("there is no screen \"" + *scene + "\"");
    root->MoveTask(task, param);
    if (!isDetail) co_return;
    // The detail needs the home screen beneath it, so it waits until that exists and the
    // transition is over.
    co_await Until{[root] { return HomeSceneBase::scene() && !root->taskRootNode->nowTransition(); }};
    UnitIconStatus unit;
    unit.SetStatus(*UserDataManager::Get()->GetFavoriteCharacter());
    HomeUnitDetailScene::Open(unit, {}, nullptr);
}
