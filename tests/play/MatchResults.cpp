// What a match brings, told in one window after another.
#include "MatchPlayer.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/core/Screen.h"
#include "engine/scene/Scenes.h"
#include "harness/Client.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "quest/result/QuestResultSceneTask.h"
#include "server/records/match/ClassMatchData.h"

using namespace Game;

namespace {
struct MatchResults : MatchPlayer {
    void SetUp() override {
        MatchPlayer::SetUp();
        // The results are shown without an entrance being opened first, so the records of the
        // matches are fetched here. WinClassMatch writes into classMatchInfoData and needs it to
        // be there.
        const auto user = UserDataManager::Get();
        Run(user->RequestClassMatchList(nullptr));
        Run(user->RequestClassMatchInfo(10002, nullptr));
        Run(user->RequestCupMatchList(nullptr));
        Run(user->RequestCupMatchInfo(2, 1, nullptr));
    }

    // The player has won, and this is what the server made of it.
    template <class Result> void Win(MATCH_TYPE matchType, int matchId, const Result& result) {
        const Shared<GameSocket::BattleResultData> battle = std::make_shared<GameSocket::BattleResultData>();
        battle->state = GameSocket::BattleState::WIN;
        battle->resultData = result;
        // This is where the last window leads back to: the entrance of the match, as if he had
        // come from there.
        HomeSceneBase::sceneStacks->push_back(std::make_shared<MatchEntranceSceneStack>(matchType, matchId));
        Root::Get()->LoadingMoveTask<QuestResultSceneTask>(battle);
    }
    // The old standing goes into the game's record and the new one into the result. Nothing is
    // worked out between them, so the caller must give a pair that fits. Lower numbers are higher:
    // rank 6 with group 4 is リーフランク Cクラス, with group 3 Bクラス. Group 0 stands for the promotion
    // matches, and for the highest rank.
    void WinClassMatch(int rank, int group, int points, int newRank, int newGroup, const std::string& promotion = "") {
        auto& before = *UserDataManager::Get()->classMatchInfoData;
        before.classRank = rank;
        before.classGroup = group;
        before.userPoint = points;
        before.classPoint = 300;
        GameSocket::ClassResultData result;
        result.class_rank = newRank;
        result.class_group = newGroup;
        result.classup_match_state = promotion;
        result.get_point = 100;
        result.total_win = result.continuation_win = 3;
        Win(MATCH_TYPE::CLASS_MATCH, 10002, result);
    }
    void Next() {
        Choose("次へ");
        Step(2);
    }
};
} // namespace

TEST_F(MatchResults, LeadFromPointsToAHigherClass) {
    WinClassMatch(6, 4, 210, 6, 3);
    ASSERT_TRUE(Reads("現在：リーフランク Cクラス"));
    EXPECT_TRUE(Shows("花の灯環戦"));
    // The points before the match. With the 100 of this one they make 310, past the 300 that the
    // class takes.
    EXPECT_TRUE(Shows("210pt"));
    ASSERT_TRUE(WaitUntil([] { return bool(Reachable("スキップ")); }));
    Pause(0.45f);                // he sees it
    Tap(*Reachable("スキップ")); // the pause
    Step(60);
    // The press before has only ended the pause, so a second one is needed for what follows it.
    Choose("スキップ");
    ASSERT_TRUE(StepUntil([] { return bool(Reachable("Bクラス")); })) << "at once";
    Next();
    ASSERT_TRUE(Reads("最終報酬"));
    EXPECT_TRUE(Shows("リーフランク\nBクラス")) << "of the new class";
    // The highest reward appears only in the full list behind すべて.
    EXPECT_FALSE(Shows("ゴールドランク\nSクラス"));
    Choose("すべて");
    ASSERT_TRUE(Reads("ゴールドランク\nSクラス"));
    Choose("とじる");
    Step(30);
    Next();
    ASSERT_TRUE(Reads("3勝達成！"));
    EXPECT_TRUE(Shows("5勝達成"));
    Next();
    EXPECT_TRUE(Reads("獲得経験値"));
}

TEST_F(MatchResults, TellOfPromotionMatchesAndANewRank) {
    // One digit for each promotion match: a victory, a defeat, a victory. Two out of three leave
    // two matches, and the third victory is still wanted.
    WinClassMatch(5, 0, 0, 5, 0, "101");
    ASSERT_TRUE(Reads("ブロンズランク 昇格戦"));
    EXPECT_TRUE(Shows("3戦 <color=#FFCF00FF>2</color>勝"));
    EXPECT_TRUE(Shows("残り2戦中<color=#FFCF00FF>1</color>勝で昇格"));

    // The 8 lies outside both the ladder and the regions, the 5 inside both. The dialog must come
    // up and close in either case.
    for (int rank : {8, 5}) { // the ladder has six
        Settle();
        UserDataManager::Get()->userInfoData->userRegion = rank; // there are five
        WinClassMatch(rank, 0, 0, rank - 1, 4);
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("RankUpDialog/Window/Touch")); }));
        Step(60);
        if (rank == 5) Film("rank up");
        Tap("RankUpDialog/Window/Touch");
        ASSERT_TRUE(Reads("最終報酬"));
    }
    Next();
    EXPECT_TRUE(Reads("3勝達成！"));

    Settle();
    // The highest rank: 1200 and 100 make 1300pt, while rank and group stay as they are.
    WinClassMatch(1, 0, 1200, 1, 0);
    ASSERT_TRUE(Reads("現在：レジェンドランク"));
    EXPECT_TRUE(Shows("1300pt")) << "with those of this match";
    EXPECT_FALSE(Shows("獲得で昇格")) << "there is no higher one";
}

TEST_F(MatchResults, CountThePointsOfACup) {
    GameSocket::CupResultData result;
    result.get_point = 100;
    result.finals_total_win = 20; // more than there are rewards for
    Win(MATCH_TYPE::CUP_MATCH, 2, result);
    ASSERT_TRUE(Reads("獲得"));
    Settle();
    Step(150);
    EXPECT_TRUE(Shows("100pt"));
    Next();
    ASSERT_TRUE(Reads("20勝達成！"));
    EXPECT_TRUE(Reachable("すべての報酬を獲得しました"));
}

TEST_F(MatchResults, AreNotLeftUnread) {
    WinClassMatch(6, 4, 210, 6, 3);
    for (const char* next : {"最終報酬", "3勝達成！", "獲得経験値"}) {
        ASSERT_TRUE(WaitUntil([] { return bool(Reachable("次へ")); }));
        Pause(0.6f);
        // The place is kept, not the button: the second tap falls where the first did, on the
        // window that has just opened, and must not close it.
        const Vector2 place = ScreenPointOf(*Reachable("次へ"));
        for (int tap = 0; tap < 2; ++tap) {
            PressAt(place);
            Release();
            Pause(0.3f);
        }
        ASSERT_TRUE(Reads(next));
        Pause(0.6f);
        EXPECT_TRUE(Shows(next)) << next;
    }
}

// In any shape of window, taps in one place lead through all results. A player who goes on tapping there pays for
// nothing.
TEST_F(MatchResults, BeginNoMatchForWhoTapsOn) {
    Client somebody(server.address);
    somebody.Enter(); // there is hope for a match
    for (const Vector2 size : {Vector2{360, 640}, Vector2{360, 780}, Vector2{480, 640}}) {
        SCOPED_TRACE(size.x / size.y);
        Screen::SetSize(size);
        WinClassMatch(6, 4, 210, 6, 3);
        ASSERT_TRUE(WaitUntil([] { return bool(Reachable("次へ")); }));
        Step(30);
        const Vector2 place = ScreenPointOf(*Reachable("次へ"));
        const auto tapOn = [&] {
            PressAt(place);
            Release();
            Pause(0.5f);
        };
        ASSERT_TRUE(WaitUntil([&] { return Scenes::Find("Root/Picker") || (tapOn(), false); }));
        // Forgets the calls made so far, so that only those of the eight taps are checked.
        ServerCalls();
        for (int tap = 0; tap < 8; ++tap) tapOn();
        EXPECT_THAT(ServerCalls(), testing::IsEmpty());
        // A real press still starts a search here, so the silence before was not that of a dead
        // screen.
        Choose("対戦");
        ASSERT_TRUE(WaitUntil(IsSearching));
        Choose("もどる");
        Settle();
    }
}
