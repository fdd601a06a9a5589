#include "battle/BattleTest.h"
#include "engine/data/EnumNames.h"
#include "engine/time/Random.h"

using namespace Game;

namespace {
struct Kind {
    const char* skill;              // as in a deck of BattleTest
    const char* after;              // what it has changed
    const char* before = "";        // cards that lie in circles already
    std::vector<double> draws = {}; // where it leaves something to chance
};
} // namespace

class SkillKinds : public BattleTest {
protected:
    // Everything happens at once: the lines need no seconds.
    void PlayNow(std::string table) {
        for (size_t line = 0; line != std::string::npos; line = table.find('\n', line + 1))
            table.insert(line == 0 ? 0 : line + 1, "0 ");
        Play(table);
    }

    void Begin() {
        SkillBase::PassiveSkill();
        Run(0.02);
        for (bool enemy : {false, true})
            for (int pos = 0; pos < 5; ++pos) {
                SkillBase::SkillSpChargeUpCheck(pos, enemy);
                SkillBase::SkillStartPassiveCheck(pos, enemy);
            }
    }

    //     foe sealed            the units that fire no skills
    //     foe closed            the places that take no cards
    //     me draws 3999         the special type of a card that is drawn with this number
    //     me takes 800 COMBO    what is left of this damage
    //     me strikes 100        what follows an attack with this damage, or answers the other side's
    //     me answers 100
    std::string Shown(const std::string& what) override {
        std::istringstream words(what);
        std::string side, question, attribute = "NONE";
        int number = 0;
        words >> side >> question >> number >> attribute;
        const bool enemy = side == "foe";
        if (question == "sealed" || question == "closed") {
            std::string found;
            for (int pos = 0; pos < 5; ++pos)
                if (question == "sealed" ? SkillBase::SkillSealCharacterCheck(pos, enemy, false)
                                         : SkillBase::SkillSealCardCheck(pos, enemy, false))
                    found += (found.empty() ? "" : " ") + std::to_string(pos);
            return found;
        }
        if (question == "draws") return std::string(NameOf(CardDeck::SpecialCardDrawCheck(number, enemy, false)));
        if (question == "takes") {
            const int kind = int(EnumFromName<GameSocket::DamageAttribute>(attribute).value());
            const int reduced = SkillBase::SkillDamageReduceCheck(0, number, enemy, true, kind);
            return std::to_string(SkillBase::SkillDamageLimitCheck(0, reduced, enemy));
        }
        if (question == "strikes" || question == "answers") {
            sent.clear();
            SkillBase::AttackAfterCheck(1, number, enemy != (question == "answers"));
            Run(0.02);
            return sent.empty() ? "" : sent[0].substr(0, sent[0].find_last_not_of(' ') + 1);
        }
        return BattleTest::Shown(what);
    }
};

// The second unit, a blue one, has the skill. Three yellow cards fire it.
TEST_F(SkillKinds, FireWithACircle) {
    for (auto& [skill, after, before, draws] : std::vector<Kind>{
             {"1001:200:3", "me 1 up = 1200\nme 0 up = 1000"},
             {"1002:60:1", "me 1 up = 1120", "me 3 < r2 r4"},
             {"1005:500:150", "me skills = 1005@1:500:1"},
             {"1012:40:2", "me answers 100 = me attack 1 40"},
             {"1013:40:2", "me answers 100 = me attack 1 56"},
             {"1014:40:2", "me strikes 100 = me attack 1 40"},

             {"2001:2000:3", "me draws 3999 = Bomb"},
             {"2002:2000:3", "me draws 5999 = Poison"},
             {"2003:2000:3", "me draws 7999 = Wall"},
             {"2004:2000:3", "me draws 9999 = Trap"},
             {"2005:2000:3", "me draws 11999 = AttackUp"},
             {"2006:2000:3", "me draws 13999 = AttackDown"},
             {"2007:600:3", "me draws 12599 = AttackDown\nme draws 12600 = None"},
             {"2008:1000:3", "me draws 4999 = Bomb"},
             {"2009:1000:3", "me draws 4999 = Poison"},
             {"2010:1000:3", "me draws 4999 = Wall"},
             {"2011:1000:3", "me draws 4999 = Trap"},
             {"2012:1000:3", "me draws 4999 = AttackUp"},
             {"2013:1000:3", "me draws 4999 = AttackDown"},
             {"2015:2000:3", "foe draws 0 = Poison"},
             {"2016:2000:3", "foe draws 2000 = Wall"},
             {"2017:2000:3", "foe draws 4000 = Trap"},
             {"2018:2000:3", "foe draws 6000 = AttackUp"},
             {"2019:2000:3", "foe draws 8000 = AttackDown"},
             {"2020:2000:3", "foe draws 10000 = None"},
             {"2021:600:3", "foe draws 11399 = AttackDown\nfoe draws 11400 = None"},
             {"2022:0:1", "foe 1 < r3_4 r4 r5\nme 1 states =\nfoe 1 < r3_4 r4 r5\nme 1 states = Trap:3:240"},

             {"3001:1:2", "foe sealed = 2", "", {0.5}},
             {"3002:1:2", "foe sealed = 2"},
             {"3003:1:2", "foe closed = 2", "", {0.5}},
             {"3004:1:2", "foe closed = 2"},
             {"3005:2:1", "me 3 circle = g2 g2", "me 3 < r2 b2"},
             {"3006:1:1", "foe 0 < r9\nfoe 2 circle = y2 p2", "foe 2 < r2 b2", {0, 0.25, 0.5}},
             {"3007:1:1", "foe 0 < r9\nfoe 2 circle = p2 y2", "foe 2 < r2 b2", {0, 0.99, 0.99}},

             {"5001:200:2", "foe 2 down = 800\nfoe 0 down = 1000", "", {0.5}},
             {"5003:250:2", "foe 2 down = 750\nfoe 0 down = 1000"},
             {"5004:300:1", "me takes 1001 = 700\nme takes 1001 = 1001"},
             {"5005:500:1", "me takes 500 = 500\nme takes 800 = 500\nme takes 800 = 800"},
             {"5006:300:2", "me takes 1001 = 1001\nme takes 1001 ADD_DAMAGE = 700"},
             {"5007:250:1", "me 0 gauge = 25\nme 1 gauge = 37\nfoe 0 gauge = 0"},
             {"5008:1:2", "me 0 gauge = 100\nme 4 gauge = 100\nme 2 gauge = 0\nme 3 circle =", "me 3 < r2", {0, 0.99}},
             {"5009:600:1", "me 1 up = 1072"},

             {"6001:150:5", "foe 0 down = 850\nfoe 4 down = 850"},
             {"6004:1:1", "me 3 circle = r2 r2", "me 3 < r2 b2", {0.99}},
             {"6005:1:1", "foe 0 < r9\nfoe 2 circle = r2 y2", "foe 2 < p2 b2"},
             {"6006:2:1", "foe sealed = 1\nfoe skills = 6006@1:2:2"},
             {"6009:2:1", "foe skills = 6009:2:2"},
             {"6012:1:1", "me 3 states =\nfoe 3 states = Wall:1:0", "foe 3 < r3_3 r4 r5"},
         }) {
        SCOPED_TRACE(skill);
        BattleScene::user_skill_state->clear();
        BattleScene::enemy_skill_state->clear();
        Place(false, {"red", std::string("blue+") + skill, "yellow", "green", "purple"});
        Place(true, {"red", "blue", "yellow", "green", "purple"});
        if (*before) PlayNow(before);
        Random::Script(draws);
        PlayNow("me 1 < y3 y5 y7");
        Random::Script({});
        PlayNow(after);
    }
}

TEST_F(SkillKinds, BeginWithTheBattle) {
    for (auto& [skill, after, before, draws] : std::vector<Kind>{
             {"1101:50", "me 0 up = 1050\nme 4 up = 1050\nfoe 0 up = 1000"},
             {"1102:100@1", "me 0 up = 1100\nme 1 up = 1000"},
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
             {"3101:2:1", "foe sealed = 0 2", "", {0.5, 0}},
             {"3103:1:2", "foe closed = 2", "", {0.5}},
             {"5101:50", "foe 0 down = 950\nfoe 4 down = 950"},
             {"5102:50", "me takes 1001 = 950\nme takes 1000 BOMB = 1000"},
             {"5103:150:1", "me 0 gauge = 15\nme 4 gauge = 15"},
             {"6102:2:2", "foe 2 states = Wall:2:0\nfoe 0 states = Wall:2:0", "", {0.5, 0}},
             {"6104:150:9", "me 1 up = 1150"},
             {"6106:1:1", "me takes 1000 POISON = 1000\nme takes 1000 = 0\nme takes 1000 = 1000"},
             {"6107:150:5", "foe 0 down = 850"},
             {"6112:1:1", "me 0 < r3_4 r4 r5\nfoe draws 13000 = None"},
             {"1901:100@1", "me 0 up = 1100\nme 1 up = 1000"},
             {"2901:100@2", "me 1 up = 1100\nme 0 up = 1000"},
             {"3901:100@3", "me 2 up = 1100\nme 1 up = 1000"},
             {"4901:100@4", "me 3 up = 1100\nme 1 up = 1000"},
             {"5901:100@5", "me 4 up = 1100\nme 1 up = 1000"},
         }) {
        SCOPED_TRACE(skill);
        BattleScene::user_skill_state->clear();
        BattleScene::enemy_skill_state->clear();
        Place(false, {"red", std::string("blue*+") + skill, "yellow", "green", "purple"});
        Place(true, {"red", "blue", "yellow", "green", "purple"});
        Random::Script(draws);
        Begin();
        Random::Script({});
        PlayNow(after);
    }
}
