// A player who gives up on the server comes to the title, from any screen, and can begin again.
#include "PlayTest.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "quest/result/QuestResultSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

using namespace Game;

namespace {
// The values are template arguments, so that each GoTo<...> is a function without parameters and
// fits the table's pointer. GoTo<MatchEntranceSceneTask, MatchEntranceSceneStack,
// MATCH_TYPE::CLASS_MATCH, 10002> builds its stack from these last two.
template <class Task, class Stack, auto... values> void GoTo() {
    HomeSceneBase::NextScene<Task>(std::make_shared<Stack>(values...));
}
// The stage list's stack is laid beneath first, as if the player had come by way of that screen.
void OpenSupporters() {
    HomeSceneBase::sceneStacks->push_back(std::make_shared<QuestStageSelectSceneStack>());
    GoTo<QuestSupporterSelectSceneTask, QuestSupporterSelectSceneStack>();
}
// Enters the result without a fight: the battle data and their condition exist, but nothing is
// filled in.
void EndQuest() {
    const Shared<GameSocket::BattleResultData> battle = std::make_shared<GameSocket::BattleResultData>();
    battle->battleCondition = std::make_shared<GameSocket::BattleConditionData>();
    HomeSceneBase::sceneStacks->push_back(std::make_shared<QuestStageSelectSceneStack>());
    Root::Get()->LoadingMoveTask<QuestResultSceneTask>(battle);
}
} // namespace

// One call fails in each case, and the player then takes the way to the title. Starting again from
// there proves that he can, and also brings the next case back home.
TEST_F(PlayTest, GivingUpLeadsToTheTitle) {
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    // A screen that makes several calls has a row for each of them, and a call made by several
    // screens is tried from each: /charcard/list fails once in the unit menu and once in the stage
    // list.
    const struct {
        const char* call;
        void (*open)();
        const char* choice = ""; // that makes the call
    } cases[] = {
        {"/home/info", HomeSceneBase::BackToHomeScene},
        {"/mission/list", GoTo<SelectMissionSceneTask, SelectMissionSceneStack>},
        {"/achievement/list", GoTo<SelectMissionSceneTask, SelectMissionSceneStack>},
        {"/charcard/list", GoTo<HomeUnitMenuSceneTask, HomeUnitMenuSceneStack>},
        {"/charcard/album", GoTo<HomeUnitAlbumSceneTask, HomeUnitAlbumSceneStack>},
        {"/deck/list", GoTo<HomeDeckSettingSceneTask, HomeDeckSettingSceneStack>},
        {"/gacha/list", GoTo<HomeUnitSelectGachaSceneTask, HomeUnitSelectGachaSceneStack>},
        {"/user/info", GoTo<HomeUnitUserInfoSceneTask, HomeUnitUserInfoSceneStack>},
        {"/quest/list", GoTo<QuestStageSelectSceneTask, QuestStageSelectSceneStack>},
        {"/charcard/list", GoTo<QuestStageSelectSceneTask, QuestStageSelectSceneStack>},
        {"/deck/support", OpenSupporters},
        {"/quest/start", OpenSupporters, "Supporters/List/View/Content"},
        {"/deck/list", EndQuest},
        {"/quest/end", EndQuest},
        {"/cupmatch/list", GoTo<HomeUnitSelectMatchTypeSceneTask, HomeUnitSelectMatchTypeSceneStack>},
        {"/classmatch/list", GoTo<MatchEntranceSceneTask, MatchEntranceSceneStack, MATCH_TYPE::CLASS_MATCH, 10002>},
        {"/classmatch/info", GoTo<MatchEntranceSceneTask, MatchEntranceSceneStack, MATCH_TYPE::CLASS_MATCH, 10002>},
        {"/classmatch/ranking",
            GoTo<RankFinalResultSceneTask, RankFinalResultSceneStack, MATCH_TYPE::CLASS_MATCH, 10001>},
        {"/classmatch/history", GoTo<SelectPastRecordSceneTask, SelectPastRecordSceneStack>},
        {"/user/region/change", GoTo<TutorialSelectCountrySceneTask, TutorialSelectCountrySceneStack>,
            "Root/Footer/Action"},
    };
    for (auto& [call, open, choice] : cases) {
        SCOPED_TRACE(call);
        Settle();
        // Prepared before the screen opens, because the call may go out at once. The first case
        // sends {"next": {"/home/info": {"status": 500}}}.
        server.Change(R"({"next": {")" + std::string(call) + R"(": {"status": 500}}})");
        open();
        // For two of the cases opening the screen is not enough: the call goes out after a tap on
        // something that first has to appear.
        if (*choice) {
            ASSERT_TRUE(WaitUntil([&] { return bool(Scenes::Find(choice)); }));
            Settle();
            const auto object = Find(choice);
            // Content merely holds the supporters, so its first child is tapped. Action is the
            // button itself, and a question follows it.
            Tap(object->Name() == "Content" ? *object->Child(0) : *object);
            if (object->Name() == "Action") Choose("はい");
        }
        Choose("タイトルへ");
        ASSERT_TRUE(Reads("タップしてスタート"));
        Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
    }
}
