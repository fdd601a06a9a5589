// Matches against another player, as this one sees them.
#include "BattleField.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "harness/Fighter.h"
#include "harness/Relay.h"
#include "match/entrance/MatchingWaitScene.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/match/ClassMatchData.h"
#include "server/save/UserSaveData.h"

using namespace Game;

// Plays both sides of a class match: the game itself, and other, who speaks to the server
// directly. Meet brings them together and Begin, which needs Meet before it, starts the battle. In
// between the tests break one of the two lines.
struct OpponentTest : BattleField {
    std::unique_ptr<Fighter> other;
    int match = 0;

    // The base class comes first, as both the match list and other need its running server.
    void SetUp() override {
        BattleField::SetUp();
        ChooseMatch();
        other = std::make_unique<Fighter>(server.address);
    }
    void ChooseMatch() {
        const auto user = UserDataManager::Get();
        UserSaveData::GetUserLocalSetting().currentDeckType = DECK_TYPE::CLASS_MATCH;
        // The list must have been fetched before its first match can be taken, and at(0) throws if
        // it is empty.
        Run(user->RequestClassMatchList(nullptr));
        match = user->classMatchListData->classMatchList.at(0)->classMatchId;
    }
    // Both are there, and neither has loaded.
    void Meet() {
        // The other one is already waiting when the game begins its search, so that it finds him.
        other->Match("classmatch", "class_match_id=" + std::to_string(match));
        HomeSceneBase::NextScene<MatchingWaitSceneTask>(
            std::make_shared<MatchingWaitSceneStack>(MATCH_TYPE::CLASS_MATCH, match, 0));
        ASSERT_TRUE(Reads("対戦相手が見つかりました"));
    }
    // The other one is the last to have loaded.
    void Begin() {
        other->Send(R"({"command": "ready"})");
        ASSERT_TRUE(WaitUntil([] { return Battle() && !Root::Get()->taskRootNode->nowTransition(); }));
        // Sixty frames without a start show that the game really waits. Only delay_start from the
        // other one may set it off.
        EXPECT_FALSE(StepUntil([] { return bool(Scenes::Find("PlayStart")); }, 60)) << "the other one is not there yet";
        other->Move(R"({"command": "delay_start"})");
        ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("PlayStart")); }));
    }
};

// Before the battle his leaving just leads home, without a result. Once it has begun, it counts as
// a win and brings points.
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
    EXPECT_TRUE(Reads("相手が途中で抜けた"));
    Choose("次へ");
    EXPECT_TRUE(Reads("100pt"));
}

// The server works it out by itself.
TEST_F(OpponentTest, AreToldTheHpThatHeHas) {
    server.Change(R"({"start_units": 200})"); // of all kinds and levels
    // A new device means a new player, who gets the 200 units. The choice of SetUp was made for
    // the former one, hence ChooseMatch again.
    Start("tablet");
    Enter("すすまる");
    ASSERT_TRUE(IsHome());
    Settle();
    ChooseMatch();

    const auto user = UserDataManager::Get();
    const auto deck = user->GetCurrentDeck();
    std::vector<int64_t> units; // those first whose skills raise it
    size_t raising = 0;
    for (auto& unit : user->GetUserCharacterList()) {
        const auto* kind = unit->GetMasterCharacterData();
        const bool raises = std::ranges::any_of(kind->skillId, [](int id) {
            const auto* skill = MasterDataManager::GetSkillData(id);
            return skill && (skill->skillKind == 4103 || skill->skillKind == 4104);
        });
        // Puts each raising unit behind those found before: with two in front, the third goes to
        // index 2. The rest are added at the end, so the order within both groups stays.
        const auto place = raises && kind->evolutionLv == 0 ? units.begin() + int(raising++) : units.end();
        units.insert(place, unit->userCharacterId);
    }
    // With at least three, units[0] to units[2] are sure to raise it, and all of them go into the
    // main slots.
    EXPECT_GT(raising, 2u);
    for (size_t slot = 0; slot < 5; ++slot) {
        deck->members[slot] = units[slot];
        // Indices 50 to 54 and 60 to 64 keep the three groups apart, and need a list of at least
        // 65 units.
        deck->hpAssist[slot] = units[50 + slot];
        deck->atkAssist[slot] = units[60 + slot];
    }
    Run(user->RequestSetDeck(deck, nullptr));
    Meet();
    std::string told;
    // Passes over what comes before. The space in "match " matters, as "matching", the message
    // wanted here, begins with the same letters.
    do told = other->Next({"max_hp", "assist_hp", "assist_atk"});
    while (told.starts_with("match ") || told.starts_with("json"));
    EXPECT_EQ(told, Format("matching {0} {1} {2}", *BattleScene::user_hp_max, *BattleScene::user_assist_hp,
                        *BattleScene::user_assist_atk));
}

// The download fails while the battle loads, and he does not try again.
TEST_F(OpponentTest, LearnThatTheOwnPlayerHasGivenUp) {
    // With so rare a heartbeat, its absence cannot be what tells the other one. The disconnect
    // must come from the game's own leaving.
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
    // The delay keeps the waiting screen still for a moment. The next transition then shows that
    // the answer is there, and Escape falls right into it.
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
    // The counter is read only after the window has gone. Three frames of one second must then
    // change it, which shows that the retry has resumed the search.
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
    // Asks for a matching only to learn the address of the battle server, which the relay then
    // passes on to.
    Relay relay(other->client.Ask("/classmatch/matching", "deck_no=1" + match)["path_name"].Text());
    // Before Meet, so that the game is sent to the relay and its line can be cut there.
    server.Change(R"({"battle_server": ")" + relay.address + R"("})");
    Meet();
    relay.Cut(1);
    ASSERT_TRUE(Reads("切断されました"));
    Choose("戻る");
    ASSERT_TRUE(IsHome());
    Settle();

    Meet();
    Begin();
    // The same loss during a battle has its own message and its own button, もどる instead of 戻る.
    relay.Cut(3);
    ASSERT_TRUE(Reads("通信が切断されました。"));
    Choose("もどる");
    EXPECT_TRUE(IsHome());
}
