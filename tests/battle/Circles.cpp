// How cards gather in the magic circles, and what comes of complete ones.
#include "battle/BattleTest.h"

using Circles = BattleTest;

TEST_F(Circles, CardsJoinCompleteOrBeginAnew) {
    for (std::string side : {"me", "foe"}) {
        struct {
            const char *cards, *left;
        } const cases[] = {
            {"r8 b9 y1", ""},      // a run goes on behind the 9
            {"r2 b1 y9", ""},      // and downwards
            {"r5 b5 y5", ""},      // one number
            {"r1 r5 r8", ""},      // one colour
            {"r5 b5 y5 g7", "g7"}, // the next circle
            {"r3 b5", "b5"},       // too far from each other
            {"r3 r7", "r3 r7"},    // one colour so far
            {"r9 b1 y3", "y3"},    // the 1 would stay for the 3, but does not go with it
            {"r2 b3 y7", "y7"},    // nothing is close
            {"r2 b3 b7", "b3 b7"}, // the second card stays for its colour
            {"r4 b5 y4", "b5 y4"}, // or for its number
            {"r1 r2 b3 b3", "b3"}, // a run counts in any colours
        };
        for (auto& [cards, left] : cases) {
            Place(side == "foe", {"red", "blue", "yellow", "green", "purple"});
            Play("0 " + side + " 3 < " + cards + "\n0 " + side + " 3 circle = " + left);
        }
    }
}
