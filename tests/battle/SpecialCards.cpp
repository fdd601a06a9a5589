// What special cards leave on the field, and what becomes of it.
#include "battle/BattleTest.h"
#include "engine/scene/Scenes.h"

using namespace Game;
using SpecialCards = BattleTest;

TEST_F(SpecialCards, LeaveWhatTheirNumberIsWorth) {
    // The text in left is the complete state list of foe 2 after me 2 has closed its circle, so a
    // state too many fails as well. Worth grows faster than the number of equal cards: one bomb
    // card leaves 320 in the tests below, two leave 700, three 1600. Mixed kinds leave one state
    // each, as with the trap and the wall of r1_4 r3_4 r5_3.
    struct {
        const char *cards, *left;
    } const cases[] = {
        {"r1_1 r3_1 r5", "Bomb:10:700"}, {"r1_1 r3_1 r5_1", "Bomb:10:1600"}, {"r1_2 r3 r5", "Poison:0:5"},
        {"r1_3 r3_3 r5_3", "Wall:5:0"}, {"r1_4 r3_4 r5_3", "Trap:3:600 Wall:1:0"}, {"r1_6 r3_6 r5", "AttackDown:3:2"},
        {"r1_5 r3_7 r5", ""}, // these two act on their own side
    };
    // Both sides are placed again for each run, because the expected text names the states of this
    // one case only.
    for (auto& [cards, left] : cases)
        for (const bool mirrored : {false, true}) {
            isMirrored = mirrored;
            for (bool enemy : {false, true}) Place(enemy, {"red", "blue", "yellow", "green", "purple"});
            Play(fmt::format("0 me 2 < {}\n0 foe 2 states = {}", cards, left));
        }
    // Two bombs on one unit join into one, 320 + 320 = 640, while two weakenings stay apart with a
    // count of 3 each. The last lines leave foe 0 empty, so a circle with three kinds of special
    // cards has no unit to lie on and must still go through.
    Play(R"(
        foe red blue yellow green purple
        0 me 0 < r1_1 r3 r5 r1_1 r3 r5 r1_6 r3 r5 r1_6 r3 r5
        0 foe 0 states = Bomb:10:640 AttackDown:3:1 AttackDown:3:1
        foe - blue yellow green purple
        0 me 0 < r1_1 r3_2 r5_6)"); // nobody is there
}

// The bomb starts at 10. The second circle of me 1 does not count, since it belongs to the side
// that laid it. Eight cards on foe 0 and one on foe 3 bring it to 1, so cards on other units of
// its side count too, and the tenth takes it away.
TEST_F(SpecialCards, ABombFallsWithTheTenthCardOfTheOtherSide) {
    Play(R"(
        0 me 1 < r1_1 r3 r5 r1 r3 r5
        0 foe 1 states = Bomb:10:320
        0 foe 0 < r1 b5 y9 b5 y9 b5 y9 b5
        0 foe 3 < r1
        0 foe 1 states = Bomb:1:320
        0 foe 1 < r1
        0 foe 1 states =)");
}

// The wall on foe 0 has 3 uses and lets the attack of foe 1 pass. The three circles of foe 0 at
// second 2 take one use each: nothing is sent, and the bomb card in the first leaves nothing on me
// 0. The same hand at second 3 is the fourth circle, so its bomb lies and its attack goes out.
// Each sent line lists only what went out since the one before it.
TEST_F(SpecialCards, AWallStopsSoManyAttacksOfItsUnit) {
    Play(R"(
        0 me 0 < r1_3 r3_3 r5
        1 foe 1 < r1 r3 r5
        1 foe 0 states = Wall:3:0
        2 sent = me chain 0 100 1100 1000, me attack 0 100 1100 1000, foe chain 1 100 1000 1000, foe attack 1 100 1000 1000
        2 foe 0 < r1_1 r3 r5 r1 r3 r5 r1 r3 r5
        2 me 0 states =
        2 foe 0 states =
        3 sent =
        3 foe 0 < r1_1 r3 r5
        3 me 0 states = Bomb:10:320
        4 sent = foe chain 0 100 1100 1000, foe attack 0 100 1100 1000)");
}

// Circles of other units count: me 0 and me 2 bring the trap on me 4 to 1, and the next circle
// ends it. In the second round the circle of foe 0 changes nothing, as it is not of the trapped
// side, and me 3 can end the trap without me 4 doing anything.
TEST_F(SpecialCards, ATrapWaitsForThreeCirclesOfItsSide) {
    Play(R"(
        0 foe 4 < r1_4 r3 r5
        0 me 0 < r1 r3 r5
        0 me 2 < r1 r3 r5
        0 me 4 states = Trap:1:240
        0 me 4 < r1 r3 r5
        0 me 4 states =
        0 foe 4 < r1_4 r3 r5
        0 foe 0 < r1 r3 r5
        0 me 0 < r1 r3 r5 r1 r3 r5
        0 me 4 states = Trap:1:240
        0 me 3 < r1 r3 r5
        0 me 4 states =)");
}

// Two cards of kind 5 raise the last number but one of me 2's own attack from 1000 to 1399. Two of
// kind 6 lower the last number of foe 3's attacks to 699 for three circles; the fourth is back at
// 1000. The state goes when the third circle is closed, before that attack is seen in the sent
// line.
TEST_F(SpecialCards, WeakenThreeAttacksAndStrengthenOne) {
    Play(R"(
        0 me 3 < r1_6 r3_6 r5
        0 me 2 < r1_5 r3_5 r5
        0 foe 0 < r1 r3 r5
        1 sent = me chain 3 100 1000 1000, me chain 2 100 1399 1000, foe chain 0 100 1100 1000, me attack 3 100 1000 1000, me attack 2 100 1399 1000, foe attack 0 100 1100 1000
        1 foe 3 < r1 r3 r5 r1 r3 r5
        1 foe 3 states = AttackDown:1:2
        1 foe 3 < r1 r3 r5
        1 foe 3 states =
        1 sent = foe chain 3 100 1000 699, foe chain 3 100 1000 699, foe chain 3 100 1000 699
        1 foe 3 < r1 r3 r5
        1 sent = foe chain 3 100 1000 1000)");
}

// Me 0 carries a wall that would stop its next attack, and the release card is in that very
// attack. As the release comes first, the attack is sent and its poison card lies on foe 0. It
// also frees me 1 and me 4, but not foe 2, whose bomb me 2 laid.
TEST_F(SpecialCards, OneReleaseFreesAWholeSideBeforeItsWallsAct) {
    Play(R"(
        0 foe 0 < r1_1 r3_3 r5
        0 foe 1 < r1_2 r3 r5
        0 foe 4 < r1_4 r3_6 r5
        0 me 2 < r1_1 r3 r5
        1 sent = foe chain 0 100 1100 1000, foe chain 1 100 1000 1000, foe chain 4 100 1000 1000, me chain 2 100 1000 1000, foe attack 0 100 1100 1000, foe attack 1 100 1000 1000, foe attack 4 100 1000 1000, me attack 2 100 1000 1000
        1 me 0 < r1_7 r3_2 r5
        1 me 0 states =
        1 me 1 states =
        1 me 4 states =
        1 foe 2 states = Bomb:10:320
        1 foe 0 states = Poison:0:5
        1 sent = me chain 0 100 1100 1000)");
}

// The state is put straight into the list of the foe's side, so no character with that skill is
// needed. The poison lies on foe 2 in spite of it, the first bomb does not. Then the skill list is
// empty, and the second bomb lies beside the poison.
TEST_F(SpecialCards, AProtectedPlaceLosesAUseWithEachCircle) {
    auto protection = std::make_shared<SkillBase::SkillState>();
    protection->skill_kind = SkillBase::SKILL_ID::ACTIVE_SPECIALINVALID;
    protection->pos = 2;
    protection->count = 2;
    BattleScene::GetSkillState(true).push_back(protection);
    Play(R"(
        0 me 1 < r1_1 r3 r5
        0 me 2 < r1_2 r3 r5
        0 foe 2 states = Poison:0:5
        0 me 2 < r1_1 r3 r5
        0 foe 2 states = Poison:0:5
        0 foe skills =
        0 me 2 < r1_1 r3 r5
        0 foe 2 states = Poison:0:5 Bomb:10:320)");
}

TEST_F(SpecialCards, FriendshipStrengthensBothFactors) {
    Play("me red^ blue yellow green purple");
    // The long number is the float 1.01 widened to a double. EXPECT_EQ compares exactly, so 1.01
    // written as a double would not match.
    EXPECT_EQ(SpecialCard::SpecialStateEffectCheck(0, true, false), 1.0099999904632568);
    EXPECT_EQ(SpecialCard::SpecialStateEffectCheck(0, false, false), 1.0099999904632568);
    EXPECT_FALSE(SpecialCard::SpecialStateCheckAll(false));
    Play("0 foe 3 < r1_2 r3 r5");
    EXPECT_TRUE(SpecialCard::SpecialStateCheckAll(false));
    // With a poison on the player's side, 16999 is the last roll that gives a release and 17000
    // the first that gives nothing.
    EXPECT_EQ(CardDeck::SpecialCardDrawCheck(16999, false, false), SpecialCard::SpecialCardType::Release);
    EXPECT_EQ(CardDeck::SpecialCardDrawCheck(17000, false, false), SpecialCard::SpecialCardType::None);
}

// Each attack takes 100, and the poison takes 5 for each card the foe lays. The card b3 closes a
// circle and sets off the trap: 9785 - 5 - 240 = 9540. Nine cards on foe 0 then cost 45, and the
// tenth costs 5 at once, while the bomb's 320 are only asked for at second 6: 9390 - 320 = 9070.
// The mirrored run expects the same numbers for the other side.
TEST_F(SpecialCards, HurtTheSideTheyLieOn) {
    for (const bool mirrored : {false, true}) {
        isMirrored = mirrored;
        Play(R"(
            me   red blue yellow green purple
            foe  red blue yellow green purple
            0    me 1 < r1_2 r3 r5
            1    foe hp = 9900
            1    foe 3 < r1
            1    foe hp = 9895
            1    me 2 < r1_4 r3 r5
            2    foe hp = 9795
            2    foe 2 < b1 b2
            2    foe hp = 9785
            2    foe 2 < b3
            2    foe hp = 9540
            2    me 4 < r1_1 r3 r5
            3    foe hp = 9440
            3    foe 0 < r1 b5 y9 b5 y9 b5 y9 b5 y9
            3    foe hp = 9395
            3    foe 0 < b5
            3    foe hp = 9390
            6    foe hp = 9070
        )");
    }
}

// A bomb is shown at the unit that laid it, a poison at the whole side, and the others at the unit
// they lie on. The release by foe 2 must therefore also clear a sign at me 0, on the other side of
// the field.
TEST_F(SpecialCards, AreSeenUntilTheyAreGone) {
    for (const bool mirrored : {false, true}) {
        isMirrored = mirrored;
        Play(R"(
            me   red blue yellow green purple
            foe  red blue yellow green purple
            0    me 0 < r1_1 r3 r5
            0    me 1 < r1_3 r3 r5
            0    me 2 < r1_2 r3 r5
            0    me 3 < r1_6 r3 r5
            0    me 4 < r1_4 r3 r5
            3    me 0 signs = Skill_bom
            3    foe 1 signs = Skill_wall
            3    foe signs = Icon_01
            3    foe 3 signs = aura)");
        EXPECT_EQ(Shown(mirrored ? "me 4 signs" : "foe 4 signs"), mirrored ? "" : "Skill_trap"); // his own eyes only
        Play(R"(
            0    foe 2 < r1_7 r3 r5
            3    me 0 signs =
            3    foe 1 signs =
            3    foe signs =
            3    foe 3 signs =
            3    foe 4 signs =
            3    me 2 < r1_2 r3 r5
            4    foe 0 < r1_7 r3 r5
            8    foe signs =)");   // it was over before the poison's cut-in
        // Two circles leave one of the three weakenings, so the aura still shows at second 3. The
        // third circle runs into the wall and is not sent, yet it uses up the weakening, and the
        // aura has to go with it.
        Play(R"(
            0    me 0 < r1_6 r3 r5
            0    foe 0 < r1 r3 r5 r1 r3 r5
            3    foe 0 signs = aura
            3    me 0 < r1_3 r3 r5
            3    foe 0 < r1 r3 r5
            6    foe 0 signs =)"); // a wall has stopped the last weak attack
        Play(R"(
            0    foe 0 < r1 r3 r5 r1_5
            1    foe 0 signs =)"); // what the next attack will have is a secret
    }
}

TEST_F(SpecialCards, ShowEachNumberOfAPoisonInFull) {
    Play("0 me 0 < r1_2 r3 r5\n3 foe 0 < r1\n3.5 foe 0 < r1"); // the first number is still to be seen
    for (const bool isSeen : {true, false}) {
        // The second number comes half a second after the first. It must still be there 0.6
        // seconds later and be gone after 1.2.
        Run(0.6);
        EXPECT_EQ(bool(Scenes::Find("EffectGauge_enemy/Popup")), isSeen);
    }
}
