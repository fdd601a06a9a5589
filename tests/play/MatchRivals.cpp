// Two players on one server, each with a game of his own.
#include "MatchPlayer.h"
#include "engine/app/Settings.h"
#include "engine/scene/Scenes.h"
#include "harness/BattlePlayer.h"
#include "harness/OtherTest.h"
#include "match/entrance/MatchingWaitScene.h"

using namespace Game;
using enum MATCH_TYPE;

namespace {
struct Rivals : MatchPlayer {
    std::unique_ptr<OtherTest> rival;

    void SetUp() override {
        MatchPlayer::SetUp();
        OpenTypes();
        OpenEntrance(CLASS_MATCH);
    }
    // He is new at first, and comes back later.
    void Invite(const std::string& part) {
        rival = std::make_unique<OtherTest>(
            "DISABLED_Rival." + part, std::map<std::string, std::string>{{"RIVAL_FOLDER", folder.path},
                                          {"RIVAL_SERVER", server.address}, {"TMPDIR", folder.path}});
    }
    bool RivalSearches() { // the second account's call is in the server's log
        return WaitUntil([this] { return ReadFile(log).find("match/matching 2 ") != std::string::npos; });
    }
    void GoToACup() {
        Choose("もどる");
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("Types/List/View/Content")); }));
        Settle();
        Step(30);
        OpenEntrance(CUP_MATCH);
    }
    bool Meets(const char* button = "対戦") {
        Choose(button);
        return WaitUntil([] { return Battle() && !Root::Get()->taskRootNode->nowTransition(); });
    }

    // A card each second. True when he has won.
    bool Fights() {
        EXPECT_TRUE(WaitUntil([this] {
            if (BattlePlayer::TakesCards(*Battle())) DragACard();
            Step(16, 0.05f);
            return Battle()->winnerState != BattleScene::WINNER_STATE::NON;
        }));
        return Battle()->winnerState == BattleScene::WINNER_STATE::USER;
    }
    // Both see what the match was worth, each his own.
    void ReadResult(bool isWon) {
        Choose("次へ");
        if (isWon) {
            GoOnTo("現在：リーフランク Cクラス");
            GoOnTo("1勝達成！");
            GoOnTo("+20");
        } else {
            EXPECT_TRUE(Reads("+5")) << "at once";
        }
        ReturnToEntrance();
        EXPECT_TRUE(Shows(isWon ? "あと200" : "あと300"));
        EXPECT_EQ(Ap(), 27);
    }
};

// The other one of them.
struct DISABLED_Rival : Rivals {
    void SetUp() override {
        const std::filesystem::path shared = OtherTest::Told("RIVAL_FOLDER"), device = shared / "rival";
        const bool isNew = !exists(device);
        std::filesystem::create_directory_symlink(shared / "bundles", folder.path / "bundles");
        Settings::Read("", {"--content-host", OtherTest::Told("RIVAL_SERVER")});
        PlayTest::Start(device);
        if (isNew)
            Enter("まめた");
        else
            Choose("タップしてスタート");
        ASSERT_TRUE(IsHome());
        Settle();
        OpenTypes();
        OpenEntrance(CLASS_MATCH);
    }
};
} // namespace

TEST_F(DISABLED_Rival, Fights) {
    ASSERT_TRUE(Meets());
    const bool isWon = Rivals::Fights();
    WriteFile(OtherTest::Told("RIVAL_FOLDER") + "/rival/result", isWon ? "won" : "lost");
    ReadResult(isWon);
}
TEST_F(DISABLED_Rival, StandsStill) {
    ASSERT_TRUE(Meets());
    WaitUntil([] { return !Battle(); });
}
TEST_F(DISABLED_Rival, StandsStillInACup) {
    GoToACup();
    ASSERT_TRUE(Meets());
    WaitUntil([] { return !Battle(); });
}
TEST_F(DISABLED_Rival, HasLostNothing) {
    EXPECT_EQ(Ap(), 30);
}
TEST_F(DISABLED_Rival, HasLostAMatch) {
    EXPECT_EQ(Ap(), 27);
    GoToACup();
    EXPECT_TRUE(Shows("1戦0勝1敗"));
}

TEST_F(Rivals, MeetAtTheSecondTryAndFightToTheEnd) {
    Choose("対戦");
    ASSERT_TRUE(WaitUntil(IsSearching));
    Step(31, 1);
    Invite("Fights");
    ASSERT_TRUE(RivalSearches());
    ASSERT_TRUE(Meets("はい"));
    const bool isWon = Fights();
    ReadResult(isWon);
    EXPECT_TRUE(rival->HasPassed());
    EXPECT_EQ(ReadFile(folder.path / "rival/result"), isWon ? "lost" : "won");
}

TEST_F(Rivals, GoOnWhenOneLeavesTheSearch) {
    Invite("StandsStill");
    ASSERT_TRUE(RivalSearches());
    rival->Kill();
    Choose("対戦");
    ASSERT_TRUE(WaitUntil(IsSearching));
    EXPECT_FALSE(StepUntil([this] { return Shows("対戦相手が見つかりました"); }, 60)) << "nobody is there";
    Choose("もどる");
    ASSERT_TRUE(Reads("あと300"));
    EXPECT_EQ(Ap(), 30);
    Invite("HasLostNothing");
    EXPECT_TRUE(rival->HasPassed());
}

TEST_F(Rivals, GoOnWhenOneIsFoundAndLeaves) {
    Invite("StandsStill");
    ASSERT_TRUE(RivalSearches());
    Choose("対戦");
    ASSERT_TRUE(Reads("対戦相手が見つかりました"));
    rival->Kill();
    ASSERT_TRUE(Reads("切断されました"));
    Choose("戻る");
    ASSERT_TRUE(Reads("あと300"));
    EXPECT_EQ(Ap(), 30);
    Invite("HasLostNothing");
    EXPECT_TRUE(rival->HasPassed());
}

TEST_F(Rivals, GoOnWhenOneLeavesTheMatch) {
    GoToACup();
    Invite("StandsStillInACup");
    ASSERT_TRUE(RivalSearches());
    ASSERT_TRUE(Meets());
    ASSERT_TRUE(WaitUntil([this] {
        Step(1, 0.05f);
        return BattlePlayer::TakesCards(*Battle());
    }));
    rival->Kill();
    ASSERT_TRUE(WaitUntil([] { return Battle()->winnerState == BattleScene::WINNER_STATE::USER; }));
    Choose("次へ");
    GoOnTo(">100pt</color>獲得");
    GoOnTo("1勝達成！");
    ReturnToEntrance();
    EXPECT_TRUE(Shows("1戦1勝0敗"));
    EXPECT_EQ(Ap(), 27);
    Invite("HasLostAMatch");
    EXPECT_TRUE(rival->HasPassed());
}
