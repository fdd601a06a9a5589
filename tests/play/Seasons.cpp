// What remains of a season or a cup when it is over. The clocks of the game and of the server move there.
#include "MatchPlayer.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/season/FinalRanking.h"
#include "match/widgets/MatchTypeContent.h"
#include "server/records/home/HomeInfoData.h"
#include "server/records/home/PresentListData.h"
#include "server/records/match/ClassMatchData.h"
#include "server/save/SeenNews.h"
#include "server/save/UserSaveData.h"
#include "ui/button/PushZoomButton.h"

using namespace Game;

namespace {
// Plays the end of a ranked season and of a cup: the player fights, the date moves on, and he is
// shown the result, his place and his reward before they become a record. ComeBack starts the game
// anew on another day, while OpenCup moves the clocks of the running game. Home greets him with
// one such thing a day, so the tests depend on the order of their dates, and a second event needs
// a second day.
struct SeasonTest : MatchPlayer {
    static constexpr int season = 10002, cup = 2;

    UserDataManager& Player() { return *UserDataManager::Get(); }

    // The player comes back on that day, has read the news, and has had the gifts of the day.
    void ComeBack(const std::string& time) {
        today = time;
        // No greeting may come during the login, or it would cover the home screen before the news
        // and gifts are out of the way. They are allowed again below.
        server.Change(R"({"greets": false, "now": ")" + time + R"("})");
        Start();
        Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        Settle();
        SeenNews::Remember(&UserLocalSetting::prev_announce_id, 1000);
        server.Change(R"({"greets": true})");
        // The home record was fetched while greetings were off, so it is asked for again. The
        // stamps are cleared after that, since the new answer could bring them back.
        Run(Player().RequestHomeInfo(nullptr));
        Player().homeInfoData->stampBookList.clear();
        // Home has opened already, so it is told to open once more, now with the greetings.
        HomeSceneBase::scene()->Object()->SendMessage("OnOpening");
    }
    void OpenCup(const std::string& time) {
        SetNow(time);
        server.Change(Format(R"({"now": "{0}"})", time));
        UserSaveData::GetUserLocalSetting().assistDeckIntroFlag = 1; // has read about assist decks
        // Goes straight to the scene, so it works from wherever the stage before has left the
        // player.
        HomeSceneBase::NextScene<HomeUnitSelectMatchTypeSceneTask>(
            std::make_shared<HomeUnitSelectMatchTypeSceneStack>(MATCH_TYPE::CUP_MATCH));
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Matches/List/View/Content")); }));
        Settle();
        // The first banner of this cup is tapped and ends the helper. The failure below is reached
        // only when no banner matches.
        for (auto& banner : Scenes::FindAll<MatchTypeContent>())
            if (banner->_matchId == cup) return Tap(*banner->Object());
        FAIL() << "no such cup";
    }
};
} // namespace

TEST_F(SeasonTest, EndWithACeremonyARewardAndARecord) {
    // The fight has to come before the date moves, for the ceremony greets those who took part.
    HasFought(MATCH_TYPE::CLASS_MATCH, season, "1");
    ComeBack("2019-05-22 12:00:00");

    ASSERT_TRUE(Reads("最終結果"));
    Settle();
    for (const char* best : {"よいやみ屋", "ドラゴン煮込み", "値切り三段", "9,800pt"}) EXPECT_TRUE(Shows(best)) << best;
    Choose("次へ");
    ASSERT_TRUE(Reads("最終順位"));
    EXPECT_TRUE(Shows("30位"));
    Choose("次へ");
    ASSERT_TRUE(Reads("到達クラス報酬"));
    EXPECT_TRUE(Shows("B<size=30>クラス</size>"));
    Choose("とじる");
    ASSERT_TRUE(IsHome());
    // Built by hand, since the player of this test ends in class B and never sees a promotion.
    ClassMatchRankingData inPromotion;
    inPromotion.classRank = 5;
    EXPECT_EQ(FinalRanking(inPromotion).place, "昇格戦") << "which is no クラス";

    Settle();
    Choose("プレゼント");
    EXPECT_TRUE(Reads("花の灯環戦 最終報酬"));
    Choose("とじる");
    Step(30);

    HomeSceneBase::scene()->Object()->SendMessage("OnOpening"); // as after every way home
    Step(60);
    EXPECT_TRUE(IsHome()) << "the ceremony is held once";
    EXPECT_FALSE(Shows("ランク戦 開催中"));
    // Each dot stands for a banner, so the last index is one less than their count.
    OpenBanner(Find("Banner/Dots")->ChildCount() - 1); // leads there, too
    ASSERT_TRUE(Reads("最終結果"));
    Settle();
    Key("Escape");
    ASSERT_TRUE(IsHome());
    Settle();
    Choose("メニュー");
    Choose("プロフィール");
    Choose("過去の戦績");
    ASSERT_TRUE(Reads("花の灯環戦"));
    EXPECT_TRUE(Shows("リーフランク/Bクラス"));
    EXPECT_TRUE(Shows("期間:2019年5月1日～5月21日"));
    Settle();
    Choose("カップ戦");
    EXPECT_TRUE(Shows("まだ記録がありません"));
    Choose("もどる");
    EXPECT_TRUE(Reads("連続ログイン"));

    ComeBack("2019-05-23 12:00:00"); // that was enough for one day
    ASSERT_TRUE(Reads("ランク戦 開催中"));
    Choose("とじる");
    Step(30);
    // The id of the new season is kept in the save, so its beginning is not announced again.
    EXPECT_EQ(UserSaveData::GetUserLocalSetting().rankMatchStartId, 10003);
}

TEST_F(SeasonTest, WaitWithTheirCeremonyForWhoLosesItsAnswer) {
    HasFought(MATCH_TYPE::CLASS_MATCH, season, "1");
    // Prepared before he comes back, because ComeBack ends with the opening that asks for the
    // ranking. One lost answer must not use up the ceremony: it comes after the next login.
    server.Change(R"({"next": {"/classmatch/ranking": {"status": 0}}})");
    ComeBack("2019-05-22 12:00:00");
    Choose("タイトルへ");
    Choose("タップしてスタート");
    EXPECT_TRUE(Reads("最終結果"));
}

// The server never answers for the ceremony of a season, or for the beginning of the next one. The player comes home
// all the same.
TEST_F(SeasonTest, KeepNobodyFromHomeWhoseCeremonyNeverComes) {
    HasFought(MATCH_TYPE::CLASS_MATCH, season, "1");
    const struct {
        const char *day, *call, *tells;
    } news[] = {{"2019-05-22 12:00:00", "/classmatch/ranking", "最終結果"},
        {"2019-05-23 12:00:00", "/classmatch/info", "ランク戦 開催中"}};
    for (auto& [day, call, tells] : news) {
        SCOPED_TRACE(call);
        // An arranged answer serves one call, so it is set again before each new start.
        const auto lose = [&](const char* what) {
            server.Change(R"({"next": {")" + std::string(call) + "\": " + what + "}}");
        };
        lose(R"({"status": 0})");
        ComeBack(day);
        // Two lost answers each lead to the title. After the second return he stays at home,
        // although a third loss is prepared.
        for (int time = 0; time < 2; ++time) {
            Choose("タイトルへ");
            lose(R"({"status": 0})");
            Choose("タップしてスタート");
        }
        ASSERT_TRUE(IsHome());
        Settle();
        // Leaves time for a late dialog that would take him away from home.
        Pause(2);
        EXPECT_TRUE(Reachable("クエスト")) << "he stays there";
        // Takes the prepared loss back. Once the game has been started anew it asks again, and the
        // greeting he missed appears.
        lose("null");
        Start();
        Choose("タップしてスタート");
        EXPECT_TRUE(Reads(tells));
        Settle();
    }
}

// After four weeks the calendar begins anew.
TEST_F(SeasonTest, EndWithACeremonyInEachRound) {
    for (int round = 1; round <= 2; ++round) {
        SCOPED_TRACE(round);
        HasFought(MATCH_TYPE::CLASS_MATCH, season, "1");
        // In the second round the 22nd is spent on the news, so everything else moves by a day:
        // the ceremony comes on the 23rd instead of the 22nd, and the new season on the 24th
        // instead of the 23rd.
        if (round > 1) ComeBack("2019-05-22 12:00:00"); // the news of that day come first
        ComeBack(Format("2019-05-{0} 12:00:00", 21 + round));
        ASSERT_TRUE(Reads("最終結果"));
        Settle();
        ComeBack(Format("2019-05-{0} 12:00:00", 22 + round));
        ASSERT_TRUE(Reads("ランク戦 開催中"));
        Choose("とじる");
        Step(30);
        // Moves the server's calendar by 28 days after the first round and by 56 after the second,
        // so that the first of May lies in a new round of the same seasons.
        server.Change(Format(R"({"days_before": {0}})", 28 * round));
        ComeBack("2019-05-01 12:00:00");
        Step(60);
        EXPECT_TRUE(IsHome());
        EXPECT_FALSE(Shows("ランク戦 開催中")) << "he knows this season";
    }
}

// 145 victories lead to the top.
TEST_F(SeasonTest, GiveTheHighestRankAPlace) {
    // Rank 1 is the highest, so the loop ends there. The limit of 400 keeps a player who stops
    // rising from looping forever.
    for (int hour = 0; Player().classMatchMatchingCpuEndData->classRank != 1; ++hour) {
        ASSERT_LT(hour, 400);
        // The hours run on through April: hour 30 becomes the 2nd at 06:00, and the last one
        // allowed is the 17th at 15:00.
        server.Change(Format(R"({"now": "2019-04-{0:00} {1:00}:00:00"})", 1 + hour / 24, hour % 24)); // fills the AP
        HasFought(MATCH_TYPE::CLASS_MATCH, season, "111111");
    }
    // Back into the season, before its end, so that his place can be seen while it still counts.
    server.Change(R"({"now": "2019-05-20 12:00:00"})");
    OpenTypes();
    OpenEntrance(MATCH_TYPE::CLASS_MATCH);
    EXPECT_TRUE(Shows("レジェンドランク 31位"));
    EXPECT_TRUE(Shows("11～100位の報酬"));
    Choose("順位と報酬");
    for (const char* place : {"29位", "30位", "31位"}) EXPECT_TRUE(Reads(place)) << place << " stands beside him";
    // The mark lies inside his row, so the place is read from its parent.
    EXPECT_EQ(*Find("Ranker/Own")->Parent()->Find("Place")->Get<Text>()->text, "31位") << "his row is lit";
    Choose("とじる");
    Settle();
    EXPECT_FALSE(Scenes::Find("Info/Class/Groups"));
    ComeBack("2019-05-22 12:00:00");
    ASSERT_TRUE(Reads("最終結果"));
    Settle();
    Choose("次へ");
    ASSERT_TRUE(Reads("最終順位"));
    EXPECT_TRUE(Shows("すすまる")) << "in the ranking";
    Choose("次へ");
    ASSERT_TRUE(Reads("順位報酬"));
    EXPECT_TRUE(Shows("<size=30>位</size>"));
    EXPECT_TRUE(Reads("×160")) << "the stones of his class, besides";
    Choose("とじる");
    ASSERT_TRUE(IsHome());
    Settle();
    Choose("プレゼント");
    ASSERT_TRUE(Reads("/200"));
    // The stones of his class must lie among the presents once, neither missing nor doubled.
    EXPECT_EQ(std::ranges::count(Player().presentListData->presentList, 160, &PresentData::itemNum), 1);
    Choose("とじる");
    Step(30);
    OpenTypes();
    OpenEntrance(MATCH_TYPE::CLASS_MATCH);
    EXPECT_TRUE(Shows("レジェンドランク ---位")) << "he has yet to fight in the new season";
    EXPECT_EQ(*Find("Top/Place")->Get<Text>()->text, "---位");
}

// It can be fought in two of its six stages. Its results stay in the list for a while.
TEST_F(SeasonTest, LeadACupThroughItsStages) {
    HasFought(MATCH_TYPE::CUP_MATCH, cup, "1");
    const struct {
        const char *time, *start, *tells; // the button that begins a match, and how long the stage lasts
    } stages[] = {{"2019-03-19 10:00:00", "準備中", "前哨戦準備中 開催まで"},
        {"2019-03-30 12:00:00", "消費AP3", "前哨戦開催中 残り期間"},
        {"2019-04-01 10:00:00", "準備中", "本戦準備中 開催まで"},
        {"2019-05-20 12:00:00", "消費AP3", "本戦開催中 残り期間"}, {"2019-05-25 06:00:00", "集計中", "集計中"}};
    for (auto& [time, start, tells] : stages) {
        SCOPED_TRACE(time);
        OpenCup(time);
        ASSERT_TRUE(Reads("◆満月杯ルール"));
        Settle();
        EXPECT_EQ(*Find("Footer/Start/Cost")->Get<Text>()->text, start);
        EXPECT_TRUE(Shows(tells));
        // Two truth values that differ: exactly one of the two parts is there, never both and
        // never none.
        EXPECT_NE(bool(Scenes::Find("Cup/Before")), bool(Scenes::Find("Cup/Count")));
        // The button shows a price only in the two stages with matches. The same two enable it and
        // tell how many fights remain today.
        const bool isFought = std::string_view(start) == "消費AP3";
        EXPECT_EQ(Find("Footer/Start")->Get<PushZoomButton>()->Enable(), isFought);
        EXPECT_EQ(Shows("今日はあと"), isFought);
    }
    // The new season has begun as well and takes this day's greeting, so the cup waits until the
    // 26th.
    ComeBack("2019-05-25 13:00:00");
    ASSERT_TRUE(Reads("ランク戦 開催中")); // one thing a day
    ComeBack("2019-05-26 13:00:00");
    ASSERT_TRUE(Reads("最終結果")) << "greets who fought there";
    Settle();
    Choose("次へ");
    ASSERT_TRUE(Reads("最終順位"));
    Choose("次へ");
    EXPECT_TRUE(Reads("順位報酬"));
    EXPECT_TRUE(Shows("31<size=30>位</size>"));
    Choose("とじる");
    ASSERT_TRUE(IsHome());
    Settle();
    // The ceremony doesn't remove the cup: its banner is still there and now leads to the results.
    OpenCup("2019-05-26 13:00:00");
    EXPECT_TRUE(Reads("最終結果"));
}
