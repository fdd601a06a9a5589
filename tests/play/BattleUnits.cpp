// The opponent's units on a real field.
#include "BattleField.h"
#include "harness/BattleStage.h"

using namespace Game;
using BattleUnits = BattleField;

// Three opponents are red, one is green and one blue.
TEST_F(BattleUnits, OfOneColourAttackTogetherWhenTheirCirclesAreClose) {
    BattleStage::Meet({"", {{"チロ", 1}, {"カッカ", 1}, {"ススッポ", 1}, {"コダマ", 1}, {"ルミー", 1}}}, 1);
    ASSERT_TRUE(WaitUntil(BattleStage::IsOpen));
    ASSERT_TRUE(StepUntil(BattleStage::IsPlaying));
    struct {
        std::vector<std::pair<float, int>> circles; // seconds after the last one, and the place
        int lost;                                   // when each is worth as much as 10 to the power of its place
    } const cases[] = {
        {{{0, 0}, {2.8f, 1}}, 11}, {{{0, 0}, {3.2f, 1}}, 0},
        {{{0, 0}, {2.8f, 1}, {2.8f, 2}}, 111}, // each one opens the chain again
        {{{0, 0}, {0, 0}, {0, 1}}, 11},        // once for each unit
        {{{0, 3}, {0, 4}}, 0},                 // nobody to join
        {{{0, 0}, {0, 1}, {0, 4}}, 11},        // another colour ends the chain
    };
    for (auto& [circles, lost] : cases) {
        const auto hp = [] { return Battle()->UserHp->GetCurrentLife(); };
        const int before = hp();
        for (auto [pause, place] : circles) {
            Step(int(pause * 60));
            const int damage = place == 0 ? 1 : place == 1 ? 10 : 100;
            (*BattleScene::clientSocket)->SendAddCombination(place, damage, 1000, 1000, -1);
            Step(2);
        }
        Step(60 * 7);
        EXPECT_EQ(before - hp(), lost) << circles.size() << " circles";
    }
}
