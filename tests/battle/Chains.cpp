// Units of one colour whose circles are complete within three seconds hit once more, together.
#include "app/scene/Root.h"
#include "battle/BattleTest.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"

using Chains = BattleTest;

TEST_F(Chains, JoinUnitsOfOneColour) {
    struct {
        std::vector<std::pair<double, int>> circles; // seconds after the last one, and the unit
        const char* together;                        // who hits once more, and with what
        int hp;                                      // of the other side in the end; each circle takes 100
    } const cases[] = {
        {{{0, 0}, {2.7, 1}}, "me together 0 1 200", 9600}, {{{0, 0}, {3.3, 1}}, "", 9800},
        {{{0, 0}, {2.7, 1}, {2.7, 2}}, "me together 0 1 2 300", 9400}, // each one opens the chain again
        {{{0, 0}, {0, 0}, {0, 1}}, "me together 0 1 200", 9500},       // once for each unit
        {{{0, 3}, {0, 4}}, "", 9800},                                  // nobody to join
        {{{0, 0}, {0, 1}, {0, 4}}, "me together 0 1 200", 9500},       // another colour ends the chain
    };
    for (const bool mirrored : {false, true})
        for (auto& [circles, together, hp] : cases) {
            isMirrored = mirrored;
            Play("me red red red green blue\nfoe red blue yellow green purple");
            for (auto [pause, unit] : circles) Play(fmt::format("{} me {} < y1 y5 y8", pause, unit));
            Run(7);
            std::erase_if(sent, [](auto& move) { return move.find("together") == move.npos; });
            Play(fmt::format("0 sent = {}\n0 foe hp = {}", together, hp));
        }
}

// After a pause of the network several circles can be complete in one frame.
TEST_F(Chains, HitAlthoughTheNextBeginsAtOnce) {
    for (const int next : {0, 2}) { // one of the same colour, or of another one
        Play("me red red blue blue green\nfoe red blue yellow green purple\n0 me 0 < y1 y5 y8");
        for (const int unit : {1, next})
            for (const char* card : {"y1", "y5", "y8"}) Game::BattleScene::Unit(unit, false)->SetCard(Card(card));
        Play(fmt::format("1 me {} < y1 y5 y8", next + 1));
        Run(7);
        std::erase_if(sent, [](auto& move) { return move.find("together") == move.npos; });
        Play(fmt::format("0 sent = me together 0 1 200, me together {} {} 200\n0 foe hp = 9200", next, next + 1));
    }
}

TEST_F(Chains, StayLitUntilTheirLastHit) {
    Play(R"(
        me   red red blue yellow green
        foe  red blue yellow green purple
        0    me 0 < y1 y5 y8
        0    me 1 < y1 y5 y8
        1.2  me 0 < y1 y5 y8
        1.2  me 1 < y1 y5 y8
    )");
    for (const bool isLit : {true, false}) { // the first time has hit, and then both
        Run(1.4);
        for (const char* light : {"CardMonster1/Chara_collabo", "lightball"})
            EXPECT_EQ(bool(Scenes::Find(light)), isLit) << light;
    }
}

TEST_F(Chains, TellHowManyHaveJoined) {
    Play("me red red red red blue"); // one more could join
    for (const int unit : {0, 1, 2}) {
        Play(fmt::format("0.5 me {} < y1 y5 y8", unit));
        Run(0.5);
        const auto number = Scenes::Find("Chain_num");
        EXPECT_EQ(number ? *number->Get<Text>()->text : "1", std::to_string(unit + 1));
    }
}

// Between two players, each chain is closed by its own player's clock, and announced. The other one's may differ.
TEST_F(Chains, OfTheOtherPlayerAreLitUntilTheyHit) {
    Play("foe red red red red blue\n0 foe hp = 10000");
    Root::Get()->battle_mode = Root::BATTLE_MODE::NETWORK_MATCHING;
    const auto receive = [&](const std::string& move) {
        (*Game::BattleScene::clientSocket)->SetRecvData(Game::GameSocket::CreatePacketJson(move, -1));
        Run(0.02);
    };
    const auto join = [&](int unit) {
        receive(fmt::format(R"({{"command": "add_combination", "pos": {}, "damage": 100}})", unit));
    };
    const auto together = [&](int wait) {
        receive(fmt::format(R"({{"command": "combination", "attack_list": [0, 1], "damage": 200, "wait": {}}})", wait));
    };
    const auto lit = [] {
        std::string units;
        for (int unit = 0; unit < 5; ++unit)
            if (Scenes::Find(fmt::format("EnemyMonster{}/Chara_collabo", unit + 1))) units += std::to_string(unit);
        return units;
    };
    join(0), Run(2.9), join(1); // too late for the other player, who announces nothing
    Run(2.9);
    EXPECT_EQ(lit(), "01");
    Run(1.2);
    EXPECT_EQ(lit(), "");

    join(0), join(1), Run(2.9), join(2); // which begins a new chain there
    together(1);
    Run(2);
    EXPECT_EQ(lit(), "012");
    together(0);
    EXPECT_EQ(lit(), "2");
    Run(1.2);
    EXPECT_EQ(lit(), "");

    Play("foe red red blue blue green");
    join(0), join(1), Run(0.8), join(2), join(3); // both are complete, and none is announced
    EXPECT_EQ(lit(), "0123");
    Run(0.5);
    EXPECT_EQ(lit(), "23");
    Run(0.6);
    EXPECT_EQ(lit(), "");
}

// Else a combination would be heard over the result.
TEST_F(Chains, EndWithTheBattle) {
    Play("me red red green green green\n0 me 2 < y1 y5 y8\n0 me 3 < y1 y5 y8");                  // still open
    Play("foe red red blue green yellow\n0 foe 0 < y1 y5 y8\n0 foe 1 < y1 y5 y8\n1 foe hp < 0"); // announced
    Play("0 me 4 < y1 y5 y8");                                                                   // at the same moment
    for (int frame = 0; frame < 360; ++frame) {
        Run(0.016);
        ASSERT_FALSE(Scenes::Find("lightarrow_collabo")) << frame;
    }
    EXPECT_NE(Game::BattleScene::GetScene()->winnerState, Game::BattleScene::WINNER_STATE::NON);
    for (const char* sign : {"Effect_chance", "lightball", "Chara_collabo"}) EXPECT_FALSE(Scenes::Find(sign)) << sign;
}
