/*
 * Checks which cards fire a skill, how strong it gets, and how seals hold it back. The first tests
 * ask SkillBase directly about skills that SkillOf makes up. Most of the others play cards in a
 * battle and read which skills are in force, and one sends skill packets with impossible targets
 * through Receive. The last one adds up the HP of decks.
 */
#include "battle/BattleTest.h"
#include "battle/rules/unit/SkillGauge.h"
#include "engine/time/Random.h"
#include "framework/util/Util.h"

using namespace Game;
using Kesh::Util;

class SkillHands : public BattleTest {
protected:
    static CardList Cards(const std::string& names) {
        CardList cards;
        std::istringstream words(names);
        for (std::string name; words >> name;) cards.push_back(Card(name));
        return cards;
    }
    // Each call registers a new skill, with ids from 900001 on. The counter is static, so tests
    // that run in one process don't share an id.
    static SkillBase::SkillData SkillOf(int colour, const std::string& digits) {
        static int id = 900000;
        AddSkill({.skill_id = ++id, .skill_type = 1, .skill_activate_color = colour, .skill_activate_card = digits});
        SkillBase::SkillData skill;
        skill.SkillIdSet(id, 1);
        return skill;
    }
    // The battle's socket hands the skill back like a received one, and the short run lets the
    // scene deal with it. The player is 0 for this side and -1 for the other.
    void Receive(int pos, int skill, std::vector<int> chosen, int player) {
        (*BattleScene::clientSocket)->SendSkill(pos, 0, skill, std::move(chosen), 0, player);
        Run(0.02);
    }
    // A reference, so that a test can change the level or type of the skill in the battle itself.
    // The place must hold a unit with at least one skill.
    static SkillBase::SkillData& SkillAt(int pos) { return *BattleScene::Unit(pos, false)->skill_list.at(0); }
};

TEST_F(SkillHands, AreMadeOfColoursAndNumbers) {
    struct Hand {
        int colour;
        const char *digits, *cards;
        int count; // of the cards of the hand that these fit, or begin
    };
    // The count is the length of the hand, not of the cards laid: b2 r1 only begins a falling hand
    // and gives 3, and three cards for 0222 give 4. A single digit describes three cards, several
    // digits one card each. On the ring a 1 follows the 9, so r8 r9 r1 rises.
    for (auto& [colour, digits, cards, count] : {
             Hand{1, "2", "r8 r9 r1", 3},
             {1, "2", "r8 r9 r2", 0},
             {1, "2", "r8 b9 r1", 0}, // rising, on the ring
             {0, "3", "b2 r1 g9", 3},
             {0, "3", "b2 r1", 3},
             {0, "3", "b2 r1 g8", 0}, // falling
             {3, "1", "y5 y5 y5", 3},
             {3, "1", "y5 b5 y5", 0}, // the same number
             {6, "1", "p4 p4 p4", 3},
             {6, "1", "p4 r4 p4", 0},
             {7, "1", "r4 p4 r4", 0}, // in one colour, whichever
             {0, "0", "r1 b5 g9", 3},
             {3, "0", "y1 y5 y9", 3},
             {3, "0", "y1 y5 r9", 0}, // any number
             {0, "4", "r3 b4 y5", 3},
             {0, "9", "r3 b2 y1", 3},
             {0, "4", "r3 b3 y4", 0}, // any that has a relation
             {1, "123", "r1 r2 r3", 3},
             {1, "123", "r4 r5 r6", 0},
             {1, "52", "r5 r2", 2}, // these very numbers
             {0, "0222", "r3 b4 y5", 4},
             {0, "0222", "r3 b4 y5 g6", 4},
             {0, "2", "r3 b4 y5 g6", 0},
             {0, "", "r1", 0},
         })
        EXPECT_EQ(SkillBase::SkillHandCheck(SkillOf(colour, digits), Cards(cards)), count) << digits << ": " << cards;
}

TEST_F(SkillHands, TellWhichCardGoesOnWithThem) {
    const auto skill = std::make_shared<SkillBase::SkillData>(SkillOf(1, "0222"));
    const auto other = std::make_shared<SkillBase::SkillData>(SkillOf(0, "0222"));
    // The cards begin the hands of both skills, yet only one hint comes back: that of the first
    // skill, with its red.
    const auto hints = SkillBase::SkillHandHint(SkillBase::SkillList{skill, other}, Cards("r3 r4 r5"));
    ASSERT_EQ(hints.size(), 1u);
    EXPECT_EQ(hints[0]->suit, 1);
    EXPECT_EQ(hints[0]->no, 2); // rising
}

TEST_F(SkillHands, FireTheFirstSkillThatTheyFit) {
    // Behind the @ come a colour and then the digits, so 5007 wants 3 5 7 in purple, which no hand
    // here is. The first hand fires 1001 and spends it, the next 3 5 7 therefore goes to 5004, and
    // r3 r5 b8 fits nothing.
    Play("me red blue+1001:200:3+5004:300:2+5007:100:1@6357 yellow green purple");
    SkillAt(1).skill_activate_type = 100; // once in a battle
    Play(R"(
        0    me 1 < r3 r5 r7
        0    me skills = 1001@1:200:3
        0    me 1 < b3 y5 r7
        0    me skills = 1001@1:200:3 5004:300:2
        0    me 1 < r3 r5 b8
        0    me skills = 1001@1:200:3 5004:300:2
    )");
}

// Then three cards are a circle again, and a full gauge waits for another skill.
TEST_F(SkillHands, AreNoneOfASkillThatHasFiredForGood) {
    Play("me red blue+1001:200:3@00222 yellow green purple");
    SkillAt(1).skill_activate_type = 100;
    Play("0 me 1 < r1 b2 y3\n0 me 1 circle = r1 b2 y3\n0 me 1 < g4\n0 me skills = 1001@1:200:3");
    // Filled only now, after the skill is spent, to see that the next circle leaves the gauge
    // alone.
    BattleScene::Unit(1, false)->spGauge->SetVal(100, 100);
    const int fired = *BattleScene::skill_count;
    Play("0 me 1 < r1 b2 y3\n0 me 1 circle =\n0 me 1 gauge = 100");
    EXPECT_EQ(*BattleScene::skill_count, fired);
    EXPECT_FALSE(Util::Find(BattleScene::Unit(1, false)->Object(), "Making_skill")->IsActiveSelf());
}

TEST_F(SkillHands, FireStrongerWithAFullGauge) {
    Play("me red blue+1001:200:3 yellow green purple");
    auto gauge = BattleScene::Unit(1, false)->spGauge;
    gauge->AddVal(100);
    Play("0 me 1 < r3 b5 y7\n 0 me skills = 1001@1:400:3\n 0 me 1 gauge = 0");
    // At the first level the full gauge turned 200 into 400; here it has to stay at 400.
    SkillAt(1).skill_level = 2; // the highest: there is nothing stronger
    gauge->AddVal(100);
    Play("0 me 1 < r3 b5 y7\n 0 me skills = 1001@1:400:3 1001@1:400:3");
}

// The foe's first complete hand only opens the seal that 6006 has put on it, and the second one
// fires.
TEST_F(SkillHands, FireNothingWhileTheUnitIsSealed) {
    Play(R"(
        me   red blue+6006:1:0 yellow green purple
        foe  red blue+1001:200:3 yellow green purple
        0    me 1 < r3 b5 y7
        0    foe 1 < r3 b5 y7
        0    foe skills =
        0    foe 1 < r3 b5 y7
        0    foe skills = 1001@1:200:3
    )");
}

// Whatever seals another unit, or the same one still.
TEST_F(SkillHands, AreLockedAsLongAsTheUnitIsSealed) {
    Begin();
    Play("me red+3101:2:1 blue+6006:2:1 yellow green purple\nfoe red blue yellow green purple\n0 me 1 < r3 b5 y7");
    // Settles the choices made at random while the skills start, so that the same units are sealed
    // in each run. Unit 0 is then free after one circle, and unit 1 only after its second.
    Random::Script({0, 0});
    StartSkills();
    Random::Script({});
    Play(R"(
        0    foe 0 signs = Lock_character
        0    foe 0 < r1 b2 y3
        0    foe 0 signs =
        0    foe 1 < r1 b2 y3
        0    foe 1 signs = Lock_character
        0    foe 1 < r1 b2 y3
        0    foe 1 signs =
    )");
}

// The other player's packets may say anything.
TEST_F(SkillHands, LeaveOutTargetsThatThereAreNot) {
    // Place 2 of the other side stays empty, so 2 is a target without a unit, while 5, -1 and 1 <<
    // 30 lie outside the five places.
    Place(true, {"red", "blue", "-", "green", "purple"});
    for (const char* skill : {"1002:1:1", "3001:1:1", "3003:1:1", "3005:1:1", "3006:1:1", "5001:1:1", "6004:1:1",
             "6005:1:1", "6012:1:1", "3101:1:1", "3103:1:1", "3102:1:1", "3104:1:1", "6102:1:1", "5008:1:1"}) {
        SCOPED_TRACE(skill);
        // Emptied for each skill, so that what is found at the end of a pass comes from the skill
        // in the trace.
        BattleScene::enemy_skill_state->clear();
        Place(false, {"red", std::string("blue+") + skill, "yellow", "green", "purple"});
        for (int target : {2, 5, -1, 1 << 30}) {
            Receive(1, SkillAt(1).skill_id, {target, -7}, 0);
            Receive(1, SkillAt(1).skill_id, {target}, 0);
            for (int pos = 0; pos < 5; ++pos) {
                // A wrong target that had been kept would be looked up in these checks, so they
                // run after each pair of packets.
                SkillBase::SkillStartPassiveCheck(pos, false);
                SkillBase::SkillSpChargeCheck(pos, false);
                SkillBase::SkillSealCardCheck(pos, false, true);
            }
        }
        EXPECT_EQ(Shown("foe skills"), "");
    }
    const int known = SkillAt(1).skill_id;
    // Nothing is compared after these packets: getting through them is the test.
    Receive(1, 12345678, {}, 0);
    Receive(2, known, {}, -1);
    Receive(-1, known, {}, 0);
}

TEST_F(SkillHands, RaiseTheHpOfADeck) {
    struct Deck {
        std::vector<std::string> units; // of 1000 HP each
        int assist, hp;
    };
    // Fixed HP and the assist are added first, then shares in thousandths: 3000 + 100 + 400 is
    // 3500, and 50 thousandths more make 3675. Two shares are summed and not multiplied, so 10000
    // becomes 11500 and not 11550. Fractions are dropped: 1999 times 1.015 is 2028.985, hence
    // 2028.
    for (auto& [units, assist, hp] : {
             Deck{{"-", "-", "-", "-", "-"}, 500, 500},
             {{"red", "green", "blue", "-", "-"}, 400, 3400},
             {{"red", "green+4104:100", "blue", "-", "-"}, 400, 3500},
             {{"red+4103:50", "green+4104:100", "blue", "-", "-"}, 400, 3675},
             {{"red+4103:100+4103:50", "-", "-", "-", "-"}, 9000, 11500}, // each a part of the same
             {{"red+4103:15", "-", "-", "-", "-"}, 999, 2028},
         }) {
        Place(false, units);
        UnitList deck;
        // Empty places go in as null and add nothing, so a deck without units has just the HP of
        // its assist.
        for (auto& unit : *BattleScene::character_list) deck.push_back(unit ? unit->unitData : nullptr);
        EXPECT_EQ(SkillBase::CalcMaxHp(deck, assist), hp);
    }
}
