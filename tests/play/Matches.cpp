// The screens before a match.
#include "MatchPlayer.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "engine/ui/ScrollView.h"
#include "harness/Client.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "server/records/home/HomeInfoData.h"
#include "server/save/UserSaveData.h"
#include "ui/button/TabBar.h"
#include "ui/web/WebViewer.h"
#include "units/item/WinRewardContent.h"

using namespace Game;

namespace {
// The tests call Enter from the home screen and must be back there, settled, before they call it
// again. CutRowsAndSizes measures whichever reward list is open under "Wins/List" at that moment.
struct MatchTest : MatchPlayer {
    // No row cut and one height of names. An empty list gives {0, 0} and so does not pass for
    // this.
    static constexpr std::pair<int, size_t> wholeRowsOfOneSize{0, 1};
    // Returns only when the entrance has its "Root/Picker" and has settled. A failed ASSERT_TRUE
    // leaves just this helper, so the test that called it runs on with the failure recorded.
    void Enter(MATCH_TYPE matchType, int matchId) {
        HomeSceneBase::NextScene<MatchEntranceSceneTask>(std::make_shared<MatchEntranceSceneStack>(matchType, matchId));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Picker")); }));
        Settle();
    }
    // Rewards of which the list shows only a part, and the sizes in which it writes their names.
    static std::pair<int, size_t> CutRowsAndSizes() {
        const auto view = Find("Wins/List/View");
        const Rect room = view->Rectangle();
        int cut = 0;
        std::set<float> sizes;
        for (auto& row : view->GetAllBelow<WinRewardContent>()) {
            const auto frame = row->Object()->Find("Own"); // a little larger than the row
            const Rect place = frame->Rectangle();
            // Goes through world space into that of the view, since frame and view each have their
            // own coordinates and only there can the corners be compared with room.
            const auto yOf = [&](Vector2 corner) { return view->ToLocal(frame->ToWorld(Vector3(corner))).y; };
            const float low = yOf({place.x, place.y}), high = yOf(place.Max());
            // A row that reaches into the view by one unit or less counts as out of sight, so a
            // frame that overlaps its neighbour's place is not taken for a cut row. In a view from
            // 0 to 100, a row from -20 to 0.5 is not seen, while one from -20 to 30 is seen and
            // cut.
            const bool isSeen = high > room.y + 1 && low < room.Max().y - 1;
            cut += isSeen && (low < room.y - 0.1f || high > room.Max().y + 0.1f);
            // Rows out of sight add their height too, so a name written smaller further down is
            // also found. Each text needs at least one line, as front() has no meaning on an empty
            // list.
            sizes.insert(row->Object()->Find("Things/Text")->Get<Text>()->Layout().Lines().front().Height());
        }
        return {cut, sizes.size()};
    }
};
} // namespace

// Each part lets the period end at another moment: on the entrance, before it, between two
// requests, in the list of types and during the search. Each part ends at home and settled,
// because the next one starts from there.
TEST_F(MatchTest, EndWhileTheyAreLookedAt) {
    Enter(MATCH_TYPE::REWARD_MATCH, 1);
    EXPECT_TRUE(Shows("1勝目"));
    SetNow("2038-01-01 00:00:00");
    EXPECT_TRUE(Reads("開催期間残り0日0時間0分"));
    Choose("対戦");
    EXPECT_TRUE(Shows("この報酬戦は開催期間外の為\n対戦できません"));
    Choose("閉じる");
    ASSERT_TRUE(IsHome());
    Settle();

    // The clock still stands in 2038 and would close every later match too, so it has to go back
    // before the next Enter.
    SetNow(today);
    Enter(MATCH_TYPE::CLASS_MATCH, 10001); // the last season
    EXPECT_TRUE(Reads("このランク戦は開催期間外の為\n対戦できません"));
    Choose("閉じる");
    ASSERT_TRUE(IsHome());
    Settle();

    const std::pair<const char*, const char*> answers[] = {
        {"451", "このランク戦は開催期間外の為\n対戦できません"}, // it ends between the two requests
        {"500", "ランク戦は有効ではありません"}};                // whatever that is
    for (auto& [code, words] : answers) {
        // Format takes doubled braces for plain ones and fills in {0}, so the first round sends
        // {"next": {"/classmatch/info": {"code": "451"}}}. It has to be sent before Enter, which
        // causes the request.
        server.Change(Format(R"({{"next": {{"/classmatch/info": {{"code": "{0}"}}}}}})", std::string(code)));
        Enter(MATCH_TYPE::CLASS_MATCH, 10002);
        EXPECT_TRUE(Reads(words));
        Choose("閉じる");
        ASSERT_TRUE(IsHome());
        Settle();
    }

    OpenTypes();
    SetNow("2038-01-01 00:00:00");
    EXPECT_TRUE(Reads("あと0秒"));
    Tap(*Find("Types/List/View/Content")->Child(1));
    EXPECT_TRUE(Reads("更新があります\n再読み込みします"));
    SetNow(today);
    Choose("閉じる");
    // Waits for the transition to begin before Settle, which might otherwise find a screen that is
    // still at rest.
    ASSERT_TRUE(WaitUntil([] { return Root::Get()->taskRootNode->nowTransition(); }));
    Settle();
    OpenEntrance(MATCH_TYPE::CLASS_MATCH);

    server.Change(R"({"next": {"/classmatch/matching": {"code": "451"}}})"); // it ends while he looks for an opponent
    Choose("対戦");
    EXPECT_TRUE(Reads("このランク戦は開催期間外の為\n対戦できません"));
    Choose("戻る");
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Types/List/View/Content")); }))
        << "past the entrance, which has nothing more to offer";
    Settle();
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}

TEST_F(MatchTest, ShowRankingsAndRewards) {
    Enter(MATCH_TYPE::CLASS_MATCH, 10002);
    Choose("順位と報酬");
    Step(30);
    EXPECT_TRUE(Shows("リーフ\nCクラス"));
    Choose("上位");
    EXPECT_TRUE(Reachable("1位"));
    Choose("報酬");
    EXPECT_TRUE(Shows("現在0勝"));
    EXPECT_EQ(CutRowsAndSizes(), wholeRowsOfOneSize);
    // Position 0 is the lower end of the list. The Step after it lets the rows move before they
    // are measured again.
    Find("Wins/List")->Get<ScrollView>()->SetVerticalPosition(0);
    Step();
    EXPECT_EQ(CutRowsAndSizes(), wholeRowsOfOneSize) << "at its end";
    Choose("順位報酬");
    EXPECT_TRUE(Shows("11位 ～\n100位"));
    EXPECT_EQ(CutRowsAndSizes(), wholeRowsOfOneSize);
    Choose("最終報酬");
    Step(30);
    EXPECT_EQ(CutRowsAndSizes(), wholeRowsOfOneSize);
    EXPECT_TRUE(Reachable("リーフランク\nCクラス")) << "the last row, in view";
    Choose("とじる");
    Step(30);
    EXPECT_FALSE(Scenes::Find("RankMatchRewardDialog"));
}

// Each button of the entrance, and the decks at home after it.
TEST_F(MatchTest, KeepTheirOwnRulesRewardsRecordsAndDecks) {
    // The length of victories is the number of wins: "1" is one, "11" is two. records is the index
    // of the tab that the past results must open with.
    const struct {
        MATCH_TYPE type;
        int id;
        const char *victories, *rules, *page, *decks, *deck;
        int records;
    } kinds[] = {
        {MATCH_TYPE::CLASS_MATCH, 10002, "1", "ランク戦ルール", "class_10002.html", "◆通常デッキ", "通常デッキ1", 1},
        {MATCH_TYPE::CUP_MATCH, 2, "11", "カップ戦ルール", "cup_2.html", "◆カップ戦デッキ", "カップ戦デッキ1", 2}};
    // For the screens that lie beyond the entrance. The last もどる of each round leads from the
    // entrance to home instead, where this would wait for a picker in vain.
    const auto returns = [this] {
        Choose("もどる");
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Picker")); }));
        Settle();
    };
    for (auto& kind : kinds) {
        SCOPED_TRACE(kind.rules);
        // Before Enter, so that the entrance already finds these matches on the server.
        HasFought(kind.type, kind.id, kind.victories);
        Enter(kind.type, kind.id);
        Choose("ルール");
        EXPECT_TRUE(Reads(kind.rules));
        // The viewer comes later than the title of the rules, and at(0) below would throw while
        // there is none.
        ASSERT_TRUE(WaitUntil([] { return !Scenes::FindAll<Tavo::WebViewer>().empty(); }));
        EXPECT_THAT(Scenes::FindAll<Tavo::WebViewer>().at(0)->url, testing::EndsWith(kind.page));
        Choose("とじる");
        Choose("順位と報酬");
        Choose("報酬");
        EXPECT_TRUE(Reads(Format("現在{0}勝", std::string(kind.victories).size())));
        // The same title is expected after one win and after two.
        EXPECT_EQ(*Find("Content/Reward/Own")->Parent()->Find("Title")->Get<Text>()->text, "3勝目") << "comes next";
        EXPECT_EQ(CutRowsAndSizes(), wholeRowsOfOneSize);
        Choose("とじる");
        Choose("過去の戦績");
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Root/Tabs")); }));
        Settle();
        EXPECT_EQ(Find("Root/Tabs")->Get<TabBar>()->OpenTab(), kind.records);
        returns();
        Choose("デッキ");
        EXPECT_TRUE(Reads(kind.decks));
        EXPECT_TRUE(Shows(kind.deck));
        Settle();
        returns();
        Choose("もどる");
        ASSERT_TRUE(IsHome());
        Settle();
    }
    // Both matches have shown decks of their own by now, and the quest decks must still be found
    // from home.
    Choose("デッキ");
    Choose("クエストデッキ");
    EXPECT_TRUE(Reads("◆クエストデッキ"));
    EXPECT_TRUE(Shows("クエストデッキ1"));
}

TEST_F(MatchTest, BeginWithANoticeOnce) {
    server.Change(R"({"greets": true})");
    // A reference, not a copy: the checks of rankMatchStartId below see what the game has written
    // in the meantime.
    const auto& told = UserSaveData::GetUserLocalSetting();
    UserSaveData::GetUserLocalSetting().prev_announce_id = 1000; // he has read the news
    Run(UserDataManager::Get()->RequestHomeInfo(nullptr));
    std::erase_if(UserDataManager::Get()->homeInfoData->stampBookList, [](auto&) { return true; });
    // Holds back the answer, so that the opening is still at work when the buttons are tried ten
    // frames later.
    server.Change(R"({"next": {"/classmatch/info": {"delay": 1}}})");
    HomeSceneBase::scene()->Object()->SendMessage("OnOpening");
    Step(10);
    EXPECT_FALSE(Reachable("クエスト")) << "he does not leave while it gets ready";
    EXPECT_EQ(told.rankMatchStartId, 10000);
    ASSERT_TRUE(Reads("ランク戦 開催中"));
    Choose("とじる");
    Step(30);
    // The id moves from 10000 to 10002 only when the notice has been closed. With it stored, the
    // second OnOpening shows nothing.
    EXPECT_EQ(told.rankMatchStartId, 10002);
    HomeSceneBase::scene()->Object()->SendMessage("OnOpening");
    Step(30);
    EXPECT_FALSE(Shows("ランク戦 開催中"));
}

TEST_F(MatchTest, LeadToTheTitleWhenTheServerIsLost) {
    Client somebody(server.address);
    somebody.Enter(); // there is hope
    Enter(MATCH_TYPE::CLASS_MATCH, 10002);
    Choose("対戦");
    ASSERT_TRUE(WaitUntil(IsSearching));
    // 31 frames of one second each, until the game asks whether to search on. The failing answer
    // is set before はい, since that tap sends the next request.
    Step(31, 1);
    server.Change(R"({"next": {"/classmatch/matching": {"status": 500}}})");
    Choose("はい");
    Choose("タイトルへ");
    EXPECT_TRUE(Reads("タップしてスタート"));
}
