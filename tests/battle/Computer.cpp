// The computer as an opponent.
#include "battle/BattleTest.h"

using namespace Game;

struct Computer : BattleTest {
    void Hold(const std::vector<std::string>& cards) {
        for (int slot = 0; slot < 3; ++slot)
            (*BattleScene::enemyLogic)->SetCardData(slot, *Card(cards.at(size_t(slot))));
    }
};

// The first hand helps only with b6: it makes 4 5 6 of unit 0's r4 r5, a run in mixed colours,
// hence 1200. In the second, b3 would complete unit 0's run, but y7 makes 3 5 7 for unit 1 and
// fires its skill, which has to win.
TEST_F(Computer, PlaysTheCardThatServesItBest) {
    struct {
        std::vector<std::string> hand;
        const char *zero, *one, *sent; // the cards of two units' circles, and what its move leads to
    } const cases[] = {
        {{"g9", "b6", "p1"}, "r4 r5", "", "foe chain 0 100 1200 1000"},
        {{"b3", "y7", "b3"}, "r1 r2", "r3 b5", "foe skill 1 1001, foe chain 1 100 1000 1000"},
        {{"g9", "g9", "g9_1"}, "r1 r2", "r3 b5", ""}, // goes to an empty circle
    };
    Begin();
    auto& logic = *BattleScene::enemyLogic;
    logic->SetWaitTime(2000);
    for (auto& [hand, zero, one, moves] : cases) {
        Place(true, {"red", "blue+1001:200:3", "yellow", "-", "-"});
        for (auto [place, cards] : {std::pair("0", zero), std::pair("1", one)})
            if (*cards) Play(fmt::format("0 foe {} < {}", place, cards));
        logic->Init();
        Hold(hand);
        logic->PlayStart();
        // The wait is in milliseconds: nothing may be sent by 1.9 seconds, and the move has to be
        // there at 2.1.
        Run(1.9);
        EXPECT_EQ(Shown("sent"), "");
        Run(0.2);
        EXPECT_EQ(Shown("sent"), moves);
        if (!*moves) EXPECT_EQ(Shown("foe 2 circle"), "g9");
        // Stopped first, so that no further move falls into the second in which the attack still
        // lands.
        logic->PlayEnd();
        Run(1);
        sent.clear();
    }
}

TEST_F(Computer, HasNothingToPlayOnAnEmptyField) {
    Begin();
    Place(true, {"-", "-", "-", "-", "-"});
    auto& logic = *BattleScene::enemyLogic;
    logic->SetWaitTime(2000);
    logic->Init();
    Hold({"r1", "b2", "y3"});
    logic->PlayStart();
    // Enough for five waits of two seconds.
    Run(11);
    EXPECT_EQ(logic->GetCardData(0)->no, 1);
    EXPECT_EQ(logic->GetCardData(2)->no, 3);
}
