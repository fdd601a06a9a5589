// A unit's aura changes in the moment in which the player sees why.
#include "battle/BattleTest.h"

using Auras = BattleTest;

TEST_F(Auras, ChangeWithTheirCause) {
    static constexpr const char* tables[] = {
        // a release, also while a new weakness still flares up
        R"(
            me   red blue yellow green purple
            foe  red blue yellow green purple
            0    me 1 < r1_6 r3 r5
            0    me 3 < r1_6 r3 r5
            2    foe 1 signs = aura
            2    me 4 < r1_6 r3 r5
            2.3  foe 4 signs = aura
            2.3  foe 1 < r1_7 r3 r5
            2.4  foe 1 signs =
            2.4  foe 3 signs =
            2.4  foe 4 signs =)",
        // the last weak attack is weak until it has struck, unless a wall stops it
        R"(
            me   red blue yellow green purple
            foe  red blue yellow green purple
            0    me 1 < r1_6 r3 r5
            0    me 2 < r1_6 r3 r5
            0    foe 1 < r1 r3 r5 r1 r3 r5
            0    foe 2 < r1 r3 r5 r1 r3 r5
            1    me 2 < r1_3 r3 r5
            3    foe 2 < r1 r3 r5
            3    foe 1 < r1 r3 r5
            3.1  foe 2 signs = Skill_wall
            3.1  foe 1 signs = aura
            3.4  foe 1 signs = aura
            3.7  foe 1 signs = aura
            4    foe 1 signs =)",
        // so it is when another one frees the side meanwhile
        R"(
            me   red blue yellow green purple
            foe  red blue yellow green purple
            0    me 1 < r1_6 r3 r5
            2    foe 1 < r1 r3 r5
            2.2  foe 3 < r1_7 r3 r5
            2.3  foe 1 signs = aura
            2.6  foe 1 signs = aura
            3    foe 1 signs =)",
        // a skill that weakens everybody ends with one unit's attack
        R"(
            me   red blue yellow green purple
            foe  red blue+6001:150:1 yellow green purple
            0    foe 1 < r3 b5 y7
            2    me 0 < y1 y5 y8
            2.4  me 3 signs = aura
            2.7  me 3 signs =)",
        // also when that attack begins while the skill still flares up
        R"(
            me   red blue yellow green purple
            foe  red blue+6001:150:1 yellow green purple
            0    foe 1 < r3 b5 y7
            0.4  me 0 < y1 y5 y8
            1.1  me 0 signs = aura
            1.3  me 0 signs =)",
        // lost HP
        R"(
            me   red+1003:800:3 blue yellow green purple
            foe  red blue yellow green purple
            0    me 0 < b3 p5 y7
            2    me 0 signs =
            2    me hp < 5000
            2.1  me 0 signs = aura
            2.1  me hp < 10000
            2.2  me 0 signs =)",
    };
    for (const char* table : tables)
        for (const bool mirrored : {false, true}) {
            isMirrored = mirrored;
            Play(table);
            Run(3); // until nobody attacks any more
        }
}
