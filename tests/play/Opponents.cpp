// Matches against another player, as this one sees them.
#include "BattleField.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "harness/Fighter.h"
#include "harness/Relay.h"
#include "match/entrance/MatchingWaitScene.h"
#include "server/records/match/ClassMatchData.h"
#include "server/save/UserSaveData.h"

using namespace Game;

struct OpponentTest : BattleField {
    std::unique_ptr<Fighter> other;
    int match = 0;

    void SetUp() override {
        BattleField::SetUp();
        const auto user = UserDataManager::Get();
        UserSaveData::GetUserLocalSetting().currentDeckType = DECK_TYPE::CLASS_MATCH;
        Run(user->RequestClassMatchList(nullptr));
        match = user->classMatchListData->classMatchList.at(0)->classMatchId;
        other = std::make_unique<Fighter>(server.address);
    }
    // Both are there, and neither has loaded.
    void Meet() {
        other->Match("classmatch", "class_match_id=" + std::to_string(match));
        HomeSceneBase::NextScene<MatchingWaitSceneTask>(
            std::make_shared<MatchingWaitSceneStack>(MATCH_TYPE::CLASS_MATCH, match, 0));
        ASSERT_TRUE(Reads("対戦相手が見つかりました"));
    }
    // The other one is the last to have loaded.
    void Begin() {
        other->Send(R"({"command": "ready"})");
        ASSERT_TRUE(WaitUntil([] { return Battle() && !Root::Get()->taskRootNode->nowTransition(); }));
        EXPECT_FALSE(StepUntil([] { return bool(Scenes::Find("PlayStart")); }, 60)) << "the other one is not there yet";
        other->Move(R"({"command": "delay_start"})");
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("PlayStart")); }));
    }
};

TEST_F(OpponentTest, EndWhenTheOtherPlayerLeaves) {
    Meet();
    other->socket->Close();
    Choose("戻る");
    ASSERT_TRUE(IsHome());
    Settle();

    Meet();
    Begin();
    other->socket->Close();
    ASSERT_TRUE(WaitUntil([] { return Battle()->winnerState != BattleScene::WINNER_STATE::NON; }));
    EXPECT_EQ(Battle()->winnerState, BattleScene::WINNER_STATE::USER);
    Choose("次へ");
    EXPECT_TRUE(Reads("100pt"));
}

// The download fails while the battle loads, and he does not try again.
TEST_F(OpponentTest, LearnThatTheOwnPlayerHasGivenUp) {
    server.Change(R"({"battle_seconds": {"heartbeat": 1000}})");
    Meet();
    Root::ReturnToTitle();
    ASSERT_TRUE(Reads("タップしてスタート"));
    std::string heard;
    do heard = other->Next({});
    while (heard == "matching" || heard == "match" || heard == "json");
    EXPECT_EQ(heard, "disconnect") << "at once";
}

TEST_F(OpponentTest, AreNotWaitedForWithoutALine) {
    const auto search = [this] {
        HomeSceneBase::NextScene<MatchingWaitSceneTask>(
            std::make_shared<MatchingWaitSceneStack>(MATCH_TYPE::CLASS_MATCH, match, 0));
    };
    const auto isOnItsWay = [] { return Root::Get()->taskRootNode->nowTransition(); };
    server.Change(R"({"next": {"/classmatch/matching": {"delay": 1}}})");
    search();
    ASSERT_TRUE(WaitUntil([&] { return MatchingWaitScene::scene() && !isOnItsWay(); }));
    ASSERT_TRUE(WaitUntil(isOnItsWay));
    Key("Escape");
    ASSERT_TRUE(IsHome()) << "also while the battle server is being called";
    Settle();

    server.Change(R"({"now": "2019-05-20 12:02:00", "next": {"/classmatch/matching": {"status": 0}}})");
    search();
    Choose("リトライ");
    ASSERT_TRUE(WaitUntil([] { return !Scenes::Find("Window"); }));
    const std::string before = Find("Counter/Number")->Get<Text>()->text;
    Step(3, 1);
    EXPECT_NE(*Find("Counter/Number")->Get<Text>()->text, before) << "it goes on";
    Choose("もどる");
    ASSERT_TRUE(IsHome());
    Settle();

    server.Change(R"({"now": "2019-05-20 12:04:00", "battle_server": "ws://127.0.0.1:1/battle"})"); // nobody is there
    search();
    ASSERT_TRUE(Reads("切断されました")) << "at once";
    Choose("戻る");
    EXPECT_TRUE(IsHome());
}

TEST_F(OpponentTest, EndWhenTheOwnLineIsLost) {
    const std::string match = "&class_match_id=" + std::to_string(this->match);
    Relay relay(other->client.Ask("/classmatch/matching", "deck_no=1" + match)["path_name"].Text());
    server.Change(R"({"battle_server": ")" + relay.address + R"("})");
    Meet();
    relay.Cut(1);
    ASSERT_TRUE(Reads("切断されました"));
    Choose("戻る");
    ASSERT_TRUE(IsHome());
    Settle();

    Meet();
    Begin();
    relay.Cut(3);
    ASSERT_TRUE(Reads("通信が切断されました。"));
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}
