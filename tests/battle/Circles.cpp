// How cards gather in the magic circles, and what comes of complete ones.
#include "battle/BattleTest.h"
#include "battle/rules/unit/SkillGauge.h"
#include "engine/scene/Scenes.h"

using namespace Game;
using Circles = BattleTest;

TEST_F(Circles, CardsJoinCompleteOrBeginAnew) {
    for (const bool mirrored : {false, true}) {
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
            isMirrored = mirrored;
            Play(fmt::format("me red blue yellow green purple\n0 me 3 < {}\n0 me 3 circle = {}", cards, left));
        }
    }
}

TEST_F(Circles, CompleteOnesAttackWithTheFactorOfTheirCards) {
    struct {
        const char *unit, *cards, *factors;
    } const cases[] = {
        {"blue", "r1 r5 r8", "1000 1000"}, // one colour
        {"red", "r1 r5 r8", "1100 1000"},  // the unit's own
        {"blue", "r1 b2 y3", "1200 1000"}, // a run
        {"blue", "r4 r4 r4", "1399 1000"}, // in one colour; the numbers come from single precision
        {"red", "r9 r1 r2", "1499 1000"},  // in the unit's own
        {"red^", "r9 r1 r2", "1514 1009"}, // by a close friend
        {"blue^", "r1 r5 r8", "1009 1009"},
    };
    for (const bool mirrored : {false, true})
        for (auto& [unit, cards, factors] : cases) {
            isMirrored = mirrored;
            Play(fmt::format(R"(
                me   {} blue yellow green purple
                0    me 0 < {}
                0    sent = me chain 0 100 {}
                0    me 0 gauge = 12
                0.6  sent = me attack 0 100 {}
                0.6  me 0 gauge = 22
            )",
                unit, cards, factors, factors));
        }
}

TEST_F(Circles, AHandOfCardsFiresItsSkill) {
    Play(R"(
        me   red+1001:200:3 blue+1001:200:3 yellow green purple
        0    me 0 < r3 b5 y7
        0    sent = me skill 0 1001, me chain 0 100 1000 1000
        0    me skills = 1001@0:200:3
        0.6  me 0 gauge = 22
    )");
    EXPECT_EQ(*BattleScene::skill_count, 1);

    // A full gauge makes it stronger, and is spent.
    sent.clear();
    BattleScene::Unit(1, false)->spGauge->SetVal(88, 100);
    Play(R"(
        0    me 1 < r3 b5 y7
        0    sent = me skill 1 1001 up, me chain 1 100 1000 1000
        0    me 1 gauge = 0
        0.6  me 1 gauge = 0
    )");
}

TEST_F(Circles, SendTheirLightToWhereItHits) {
    for (const char* side : {"me", "foe"})
        for (int unit = 0; unit < 5; ++unit) {
            Play(fmt::format("0 {} {} < y1 y5 y8", side, unit));
            ASSERT_TRUE(StepUntil([] { return bool(Scenes::Find("lightarrow/Bolt")); }));
            Run(0.27); // it flies for 0.28 seconds
            const auto light = Find("lightarrow/Bolt"), field = Find("BattleCanvas");
            const Vector3 tip = field->ToLocal(light->ToWorld({0, light->Rectangle().Max().y})),
                          hit = field->ToLocal(Find("Hit")->WorldPosition());
            EXPECT_LT(std::hypot(tip.x - hit.x, tip.y - hit.y), 90) << side << unit;
            Run(2);
        }
}

TEST_F(Circles, AWallStopsTheAttackAndNotTheSkill) {
    Play(R"(
        me   red+1001:200:3 blue yellow green purple
        0    foe 0 < b1_3 b2 b3
        0    me 0 states = Wall:1:0
        0.6  sent = foe chain 0 100 1399 1000, foe attack 0 100 1399 1000
        0.6  me 0 < r3 b5 y7_1
        1.2  sent = me skill 0 1001
        1.2  foe 0 states =
        1.2  me 0 states =
        1.2  me 0 gauge = 22
    )");
}

TEST_F(Circles, SomeSkillsWantAFourthCard) {
    struct {
        const char *fourth, *left, *sent;
    } const cases[] = {
        {"g4", "", "me skill 0 1001, me chain 0 100 1200 1000"},
        {"y8", "y3 y8", ""}, // begins anew, with the third one for its colour
        {"g2", "y3 g2", ""}, // or for its number
        {"g5", "g5", ""},
        {"g8", "g8", ""},
    };
    for (const bool mirrored : {false, true})
        for (auto& [fourth, left, moves] : cases) {
            isMirrored = mirrored;
            Run(0.6);
            sent.clear();
            Play(fmt::format(R"(
                me   red+1001:200:3@01234 blue yellow green purple
                0    me 0 < r1 b2 y3
                0    sent =
                0    me 0 circle = r1 b2 y3
                0    me 0 < {}
                0    me 0 circle = {}
                0    sent = {}
            )",
                fourth, left, moves));
        }
}
