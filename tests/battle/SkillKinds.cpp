// What each kind of skill does, for either side. The first choice is never the circle that fires it, or its wall.
#include "battle/BattleTest.h"
#include "battle/rules/card/DummyLine.h"
#include "battle/rules/card/SpecialObject.h"
#include "engine/data/EnumNames.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Random.h"
#include "framework/util/Util.h"

using namespace Game;
using Kesh::Util;

namespace {
// One row of the tables below. The fields are filled in this order, so a row that needs draws has
// to give `before` as well, if only as "". Neither `after` nor `before` has seconds at the start
// of its lines, because PlayNow puts them there.
struct Kind {
    const char* skill;              // as in a deck of BattleTest
    // The lines are held in order, and asking for a hit can spend what the skill has left behind.
    // With 5004:300:1 the first hit of 1001 gives 700 and the second gives 1001 again, so the
    // lines can't be swapped.
    const char* after;              // what it has changed, when its circle has attacked with 100
    const char* before = "";        // what has happened by then
    // These numbers go to Random::Script right before the skill acts. A draw of 0.5 takes the
    // middle of five places, which is why such rows look at `foe 2`, and 0 takes the first choice.
    std::vector<double> draws = {}; // where it leaves something to chance
};
} // namespace

// Each row of a table is played twice, once with the skill on either side, so a row speaks of `me`
// and `foe` and never of a fixed side. The override of Shown adds one question to those that
// BattleTest can answer.
class SkillKinds : public BattleTest {
protected:
    // The lines need no seconds: one follows the other. `me` has the skill.
    void PlayNow(std::string table) {
        // Puts "0 " before the first line and after each line break, so "me 3 < y2\nfoe 0 < r9"
        // becomes "0 me 3 < y2\n0 foe 0 < r9". The search goes on behind the break just handled,
        // so no line gets it twice. An empty table would still become "0 ", so callers leave an
        // empty `before` out.
        for (size_t line = 0; line != std::string::npos; line = table.find('\n', line + 1))
            table.insert(line == 0 ? 0 : line + 1, "0 ");
        Play(table);
    }

    // A side that has lost half of its HP, with a unit that has the skill, and an unhurt one.
    void Meet(const std::string& unit) {
        // The battle has to be under way and quiet before the units are put in place, or a late
        // hit from the opening would spoil the exact HP that the rows expect.
        Begin();
        Run(1.5); // until nobody hits any more
        // The skill sits on the second unit, which is `me 1` in the rows. Half of the HP is 5000
        // of 10000, which leaves room for healing: 4001:300:1 must end at exactly 5300. The other
        // side keeps its 10000, so an attack of 100 with a gain of 20% leaves it 9880.
        Play(fmt::format("me red {} yellow green purple\nfoe red blue yellow green purple\n0 me hp < 5000", unit));
    }

    //     me draws 3999         the special type of a card that is drawn with this number
    std::string Shown(const std::string& what) override {
        std::istringstream words(what);
        std::string side, question;
        int number = 0;
        // Questions such as "me hp" have no number in third place. The failed read does no harm,
        // since the number is used for "draws" only.
        words >> side >> question >> number;
        if (question != "draws") return BattleTest::Shown(what);
        // The side is taken as it is written here, without a look at isMirrored. Without any skill
        // each of the six special types owns 2000 numbers, and from 12000 on a card has none. A
        // gain of 2000 for Bomb widens its part to 0 to 3999 and pushes all others up, so 5999 is
        // then the last number of Poison.
        return std::string(NameOf(CardDeck::SpecialCardDrawCheck(number, side == "foe", false)));
    }
};

TEST_F(SkillKinds, FireWithACircle) {
    // The vector lives as long as the loop, so the names bound to its rows stay valid. The results
    // can be worked out from the row: 4003:260:1 moves 260 HP, so `me` has 5260 and `foe` has
    // 10000 - 100 - 260 = 9640. In 4004:100:1 four yellow cards count, three of the circle and the
    // one laid before, which makes 400 on top of the attack: 5400 and 9500.
    for (auto& [skill, after, before, draws] : std::vector<Kind>{
             {"1001:200:3", "foe hp = 9880\nme 1 signs = aura\nme 1 hits 100 = 120\nme 0 hits 100 = 100"},
             {"1002:60:1", "foe hp = 9888", "me 3 < r2 r4"},
             {"1003:800:1", "foe hp = 9861"}, // worked out in single precision
             {"1005:500:150", "foe hp = 9850\nme hp = 4850"},
             {"1007:500:20000", "foe hp = 9875"},
             {"1008:600:1", "foe hp = 9840"},
             {"1010:20:1", "foe hp = 9800"},
             {"1012:40:2", "foe 0 hits 100 = 100\nfoe hp = 9860"},
             {"1013:40:2", "foe 0 hits 100 = 100\nfoe hp = 9844"},
             {"1014:40:2", "foe hp = 9860\nme 1 hits 100 = 140\nme 1 hits 100 = 100"},

             {"2001:2000:3", "me signs = OddsUp_Bomb\nme draws 3999 = Bomb"},
             {"2002:2000:3", "me draws 5999 = Poison"},
             {"2003:2000:3", "me draws 7999 = Wall"},
             {"2004:2000:3", "me draws 9999 = Trap"},
             {"2005:2000:3", "me draws 11999 = AttackUp"},
             {"2006:2000:3", "me draws 13999 = AttackDown"},
             {"2007:600:3", "me signs = OddsUp_All\nme draws 12599 = AttackDown\nme draws 12600 = None"},
             {"2008:1000:3", "me draws 4999 = Bomb"},
             {"2009:1000:3", "me draws 4999 = Poison"},
             {"2010:1000:3", "me draws 4999 = Wall"},
             {"2011:1000:3", "me draws 4999 = Trap"},
             {"2012:1000:3", "me draws 4999 = AttackUp"},
             {"2013:1000:3", "me draws 4999 = AttackDown"},
             {"2015:2000:3", "foe signs = OddsDown_Bomb\nfoe draws 0 = Poison"},
             {"2016:2000:3", "foe draws 2000 = Wall"},
             {"2017:2000:3", "foe draws 4000 = Trap"},
             {"2018:2000:3", "foe draws 6000 = AttackUp"},
             {"2019:2000:3", "foe draws 8000 = AttackDown"},
             {"2020:2000:3", "foe draws 10000 = None"},
             {"2021:600:3", "foe draws 11399 = AttackDown\nfoe draws 11400 = None"},
             {"2022:0:1", "foe 1 < r3_4 r4 r5\nme 1 states =\nfoe 1 < r3_4 r4 r5\nme 1 states = Trap:3:240"},

             {"3001:1:2", "foe 2 signs = Lock_character\nfoe 1 signs =", "", {0.5}},
             {"3002:1:2", "foe 2 signs = Lock_character"},
             {"3003:1:2", "foe 2 signs = Lock_card\nfoe 1 signs =", "", {0.5}},
             {"3004:1:2", "foe 2 signs = Lock_card"},
             {"3005:1:1", "me 3 circle = g2 g2", "me 3 < r2 b2", {0}},
             {"3006:1:1", "foe 0 < r9\nfoe 2 circle = y2 p2", "foe 2 < r2 b2", {0, 0.25, 0.5}},
             {"3007:1:1", "foe 0 < r9\nfoe 2 circle = p2 y2", "foe 2 < r2 b2", {0, 0.99, 0.99}},

             {"4001:300:1", "me hp = 5300"},
             {"4002:100:1", "me hp = 6000"},
             {"4003:260:1", "me hp = 5260\nfoe hp = 9640"},
             {"4004:100:1", "me hp = 5400\nfoe hp = 9500", "me 3 < y2"},

             {"5001:200:2", "foe 2 signs = aura\nfoe 2 hits 100 = 80\nfoe 0 hits 100 = 100", "", {0.5}},
             {"5003:250:2", "foe 2 hits 100 = 75\nfoe 0 hits 100 = 100"},
             {"5004:300:1", "foe 0 hits 1001 = 700\nfoe 0 hits 1001 = 1001"},
             {"5005:500:1", "foe 0 hits 500 = 500\nfoe 0 hits 800 = 500\nfoe 0 hits 800 = 800"},
             {"5006:300:2", "foe 0 hits 1001 = 1001\nfoe 0 hits 1001 ADD_DAMAGE = 700"},
             {"5007:250:1", "me 0 gauge = 25\nme 1 gauge = 47\nfoe 0 gauge = 0"},
             {"5008:1:2", "me 0 gauge = 100\nme 4 gauge = 100\nme 2 gauge = 0\nme 3 circle =", "me 3 < r2", {0, 0.99}},
             {"5009:600:1", "foe hp = 9887"}, // the gauge has 22 then

             {"6001:150:5", "foe 0 hits 100 = 85\nfoe 4 hits 100 = 85"},
             {"6003:100:1", "me hp = 5500"},
             {"6004:1:1", "me 3 circle = r2 r2", "me 3 < r2 b2", {0}},
             {"6005:1:1", "foe 0 < r9\nfoe 2 circle = r2 y2", "foe 2 < p2 b2"},
             {"6006:2:1", "foe 1 signs = Lock_character\nfoe skills = 6006@1:2:2"},
             {"6007:35:1", "foe hp = 9550"},
             {"6008:400:20000", "foe hp = 9880"},
             {"6009:2:1", "foe signs = Icon_02\nfoe skills = 6009:2:2"},
             {"6010:80:1", "foe hp = 9820"},
             {"6012:1:1", "me 3 states =\nfoe 3 states = Wall:1:0\nfoe 3 signs = Skill_wall",
                 "foe 1 < r3_3 r4 r5\nfoe 3 < r3_3 r4 r5", {0}},
         })
        for (bool mirrored : {false, true}) {
            SCOPED_TRACE(skill);
            // Has to be set before Meet, which already places units for `me` and `foe`.
            isMirrored = mirrored;
            Meet(std::string("blue+") + skill);
            // Comes before the numbers are scripted, so that whatever these cards set off can't
            // use up a draw meant for the skill.
            if (*before) PlayNow(before);
            // Two of the three cards are laid ahead. Only the last one completes the circle, so
            // the scripted numbers cover the moment of firing and little else.
            PlayNow("me 1 < y3 y5");
            Random::Script(draws);
            PlayNow("me 1 < y7");
            // Ends the script before time goes on, so that a number left over can't steer the
            // attack or the next row.
            Random::Script({});
            // Shown is called directly here, so the side has to be swapped by hand. It is asked
            // before the two seconds pass, while the skill has only just fired.
            EXPECT_NE(Shown(mirrored ? "foe words" : "me words"), "") << "nothing tells what it does";
            // The attack of the circle has to land first: rows such as "foe hp = 9880" include its
            // damage.
            Run(2);
            PlayNow(after);
        }
}

TEST_F(SkillKinds, BeginWithTheBattle) {
    // No circle is needed here, so no attack of 100 is part of these results. In 4101:80:1 four
    // hits of 10 pass, the fifth turns into 10 - 80 = -70, and the sixth is plain again. In
    // 4105:300:1 a hit of 4999 leaves 5001 of 10000, just above half; the next point reaches 5000
    // and sets off the drain, so that hit counts as 1 - 300 = -299.
    for (auto& [skill, after, before, draws] : std::vector<Kind>{
             {"1101:50", "me 0 hits 1001 = 1051\nme 4 hits 1001 = 1051\nfoe 0 hits 100 = 100"},
             {"1102:100@1", "me 0 hits 100 = 110\nme 1 hits 100 = 100"},
             {"1103:100:1", "me 0 hits 500 = 550\nme 0 hits 500 = 500"},
             {"2101:2000:9", "me draws 3999 = Bomb"},
             {"2102:2000:9", "me draws 5999 = Poison"},
             {"2103:2000:9", "me draws 7999 = Wall"},
             {"2104:2000:9", "me draws 9999 = Trap"},
             {"2105:2000:9", "me draws 11999 = AttackUp"},
             {"2106:2000:9", "me draws 13999 = AttackDown"},
             {"2107:600:9", "me draws 12599 = AttackDown"},
             {"2108:2000:9", "foe draws 0 = Poison"},
             {"2109:2000:9", "foe draws 2000 = Wall"},
             {"2110:2000:9", "foe draws 4000 = Trap"},
             {"2111:2000:9", "foe draws 6000 = AttackUp"},
             {"2112:2000:9", "foe draws 8000 = AttackDown"},
             {"2113:2000:9", "foe draws 10000 = None"},
             {"2114:600:9", "foe draws 11400 = None"},
             {"2115:200", "me 1 < r3_1 r4 r5\nfoe 1 states = Bomb:10:384"},
             {"2116:300", "me 1 < r3_2 r4_2 r5_2\nfoe 1 states = Poison:0:39"},
             {"3101:2:1", "foe 0 signs = Lock_character\nfoe 1 signs =\nfoe 2 signs = Lock_character", "", {0.5, 0}},
             {"3103:1:2", "foe 2 signs = Lock_card", "", {0.5}},
             // not before all seems lost, and never the last one
             {"3102:5:1",
                 "me hp < 2000\nfoe 0 < r9\nfoe 0 signs =\n"
                 "me hp < 1999\nfoe 0 < r9\nfoe 0 signs = Lock_character\nfoe 3 signs = Lock_character\nfoe 4 signs =",
                 "", {0, 0, 0, 0, 0}},
             {"3104:2:1", "foe 0 < r9\nfoe 0 signs =\nme hp < 1999\nfoe 1 < r9\nfoe 0 signs = Lock_card", "", {0}},
             {"4101:80:1", "foe 0 hits 10 = 10\nfoe 0 hits 10 = 10\nfoe 0 hits 10 = 10\nfoe 0 hits 10 = 10\n"
                           "foe 0 hits 10 = -70\nfoe 0 hits 10 = 10"},
             {"4102:100:500", "foe 0 hits 500 = 400\nfoe 0 hits 499 = 499\nfoe 0 hits 500 BOMB = 400"},
             {"4107:100:500", "foe 0 hits 500 = 400\nfoe 0 hits 499 = 499\nfoe 0 hits 500 BOMB = 500"},
             {"6103:100:500", "foe 0 hits 499 = 499\nfoe 0 hits 500 = 400\nfoe 0 hits 500 = 500"},
             {"4105:300:1", "foe 0 hits 4999 = 4999\nfoe 0 hits 1 = -299\nfoe 0 hits 1 = 1\nfoe hp = 9700",
                 "me hp < 10000"},
             {"4106:10:1", "foe 0 hits 1 = -999\nfoe hp = 9000"},
             {"5101:50", "foe 0 hits 1001 = 950\nfoe 4 hits 1001 = 950"},
             {"5102:50", "foe 0 hits 1001 = 950"},
             {"5103:150:1", "me 0 gauge = 15\nme 4 gauge = 15"},
             {"6101:4:3", "me hand = Trap Trap Trap"},
             {"6102:2:2", "foe 2 states = Wall:2:0\nfoe 0 states = Wall:2:0", "", {0.5, 0}},
             {"6104:150:9", "me 1 hits 1001 = 1151"},
             {"6105:10:1", "me 1 hits 500 = 600"},
             {"6106:1:1", "foe 0 hits 1000 = 0\nfoe 0 hits 1000 = 1000"},
             {"6107:150:5", "foe 0 hits 100 = 85"},
             {"6110:60:1", "me 1 hits 500 = 560"},
             {"6112:1:1", "foe signs = Icon_02\nme 0 < r3_4 r4 r5\nfoe draws 13000 = None"},
             {"1901:100@1", "me 0 hits 100 = 110\nme 1 hits 100 = 100"},
             {"2901:100@2", "me 1 hits 100 = 110\nme 0 hits 100 = 100"},
             {"3901:100@3", "me 2 hits 100 = 110\nme 1 hits 100 = 100"},
             {"4901:100@4", "me 3 hits 100 = 110\nme 1 hits 100 = 100"},
             {"5901:100@5", "me 4 hits 100 = 110\nme 1 hits 100 = 100"},
         })
        for (bool mirrored : {false, true}) {
            SCOPED_TRACE(skill);
            isMirrored = mirrored;
            Meet(std::string("blue*+") + skill);
            // Runs before the skills start. 4105 needs it to bring `me` from half of its HP back
            // to 10000, so that the fall to half happens within the checked hits.
            if (*before) PlayNow(before);
            Random::Script(draws);
            // The only step that may draw from the scripted numbers. They are set right before it
            // and dropped right after.
            StartSkills();
            Random::Script({});
            // Nothing has to land, so the lines can follow at once.
            PlayNow(after);
        }
}

// With the opening as it is: nobody but the battle asks for them.
TEST_F(SkillKinds, ActInEveryBattleThatBegins) {
    // Neither Meet nor StartSkills is called, so the battle has to start these skills by itself.
    // The 1149 shows that shares multiply: 1000 * 1.1 * 1.1 * 0.95 = 1149.5 without its fraction,
    // where adding them up would give 1150. The last 5% comes from 5101 on the other side.
    Play(R"(
        me   red*+1101:100+1901:100@1 blue+5103:150:1 yellow+6101:4:3 green purple
        foe  red+4101:80:1 blue*+6102:5:2+2901:100@2 yellow green purple+5101:50
        0    me 0 gauge = 15
        0    me hand = Trap Trap Trap
        0    me 3 states = Wall:2:0
        0    me 3 signs = Skill_wall aura
        0    me 0 hits 1000 = 1149
        0    foe 1 hits 1000 = 1100
    )");
}

TEST_F(SkillKinds, DrainOnceThoughTheOneSetsOffTheOther) {
    // The hit of 100 brings 300 HP to `me`, and the loss of them makes `foe` take 300 back. So
    // `me` has lost 100 in the end and `foe` stands at 4000 again. If either skill could act
    // twice, these sums would not come out.
    Play(R"(
        me   red+4105:300:1 blue yellow green purple
        foe  red blue+4105:300:1 yellow green purple
        0    me hp < 4000
        0    foe hp < 4000
        0    foe 0 hits 100 = 100
        0    foe hp = 4000
    )");
}

TEST_F(SkillKinds, KeepASideFromHealing) {
    // The first circle of `me` takes 100 and forbids healing for one circle of `foe`. At 1 the
    // healing skill fires in vain and HP stay at 4900; at 2.5 the ban is used up and the same
    // skill brings 300, which makes 5200.
    Play(R"(
        me   red+6009:1:1 blue+4003:300:1 yellow green purple
        foe  red blue+4001:300:1 yellow green purple
        0    foe hp < 5000
        0    me 0 < b3 p5 y7
        1    foe hp = 4900
        1    foe 1 < r3 b5 y7
        1.1  foe hp = 4900
        2.5  foe 1 < r3 b5 y7
        2.6  foe hp = 5200
        2.6  foe signs =
    )");
}

TEST_F(SkillKinds, WeakenAWholeSideForSoManyAttacks) {
    // The unit at place 0 makes both attacks while the sign is read at place 3: the count belongs
    // to the side, not to the unit that attacks.
    Play(R"(
        me   red blue yellow green purple
        foe  red blue+6001:150:2 yellow green purple
        0    foe 1 < r3 b5 y7
        2    me 3 signs = aura
        2    me 0 < y1 y5 y8
        4    me 3 signs = aura
        4    me 0 < y1 y5 y8
        6    me 3 signs =
    )");
}

// This skill costs its side HP with each attack. Showing the unit's aura must not cost any: a wall stops its attack,
// and then it is weakened.
TEST_F(SkillKinds, CostNothingToLookAt) {
    for (const bool mirrored : {false, true}) {
        isMirrored = mirrored;
        // The HP fall by 110 with each circle of `foe`, from 10000 to 9890 and 9780. A cost of
        // 150, taken for a stopped attack or for the aura, would show in these sums.
        Play(R"(
            me   red+1005:500:150 blue yellow green purple
            foe  red blue yellow green purple
            0    foe 0 < r1_3 r3 r5
            0    me 0 < b3 p5 y7
            2    me hp = 9890
            2    foe 0 < r1_6 r3 r5
            9    me hp = 9780
            9    me 0 signs = aura
        )");
    }
}

// Two units of each side count the red cards.
TEST_F(SkillKinds, LightUpTheirCardsAndNoneThatComeLater) {
    // Reads isMirrored when it is called, not when it is made, so one lambda serves both rounds of
    // the loop below.
    const auto isLit = [this](int pos) {
        return bool(Util::Find(BattleScene::Unit(pos, isMirrored)->Object(), "McParts01/McParts01/Emphasis", false));
    };
    for (const bool mirrored : {false, true}) {
        SCOPED_TRACE(mirrored);
        isMirrored = mirrored;
        Play(R"(
            me   red blue+1002:60:1 yellow+1002:60:1 green purple
            0    me 3 < r2
            0    me 1 < r3 r5 r7 b9
            0    me 2 < r3 r5 r7
        )");
        // Place 3 holds only the red 2, which both skills have counted. Place 1 got its blue 9
        // after the circle, so that card must stay dark.
        EXPECT_TRUE(isLit(3));
        EXPECT_FALSE(isLit(1));
        // The new card covers the red 2. The light has to go out although two skills had asked for
        // it.
        Play("0 me 3 < b9");
        EXPECT_FALSE(isLit(3));
    }
}

TEST_F(SkillKinds, CloseAPlaceForSoManyCircles) {
    // Tries to play a card from the hand to place 0 as a player would, and tells whether it has
    // arrived. It only works as an answer while that place is empty, so the one drag that succeeds
    // comes last.
    const auto drag = [this] {
        Drag("CardDeck/CardDeckBase1", "CardMonster1");
        Run(0.5);
        return Shown("me 0 circle") != "";
    };
    Play("foe red blue+3003:1:2 yellow green purple\n0 foe 1 < y3 y5");
    // The draw of 0 makes the skill choose place 0, the one that `drag` aims at.
    Random::Script({0});
    Play("0 foe 1 < y7\n0 me 0 signs = Lock_card");
    EXPECT_FALSE(drag());
    // The lock lasts for two circles of the side that suffers it. After this first one the place
    // must still be closed; the second one below opens it.
    Play("0 me 1 < y3 y5 y7\n1 me 0 signs = Lock_card");
    EXPECT_FALSE(drag());
    Play("0 me 1 < y3 y5 y7\n1 me 0 signs =");
    EXPECT_TRUE(drag());
    const auto guides = BattleScene::GetScene()->dummyLine; // a card is held over the place
    // Both guides have to be on show before the lock, or their absence at the end would prove
    // nothing.
    guides->DispCardGuide(0);
    guides->DispLineGuide(0, 0);
    // Closes the place with each value of `anime`, since the guides must be gone in either case.
    for (const int anime : {1, 0}) SpecialObject::LockCard(0, false, anime, nullptr);
    EXPECT_FALSE(Scenes::Find("CardSetBase1/CardList")) << "the same card comes again";
    EXPECT_FALSE(Scenes::Find("CardGuide1/guide1")) << "a line leads to a closed place";
}
