// Holds what players read of each skill, at each of its levels, against what it does to a battle.
#include "battle/BattleTest.h"
#include "engine/data/EnumNames.h"
#include "engine/data/TextTools.h"
#include "engine/time/Random.h"
#include "harness/Files.h"

#include <regex>

using namespace Game;

namespace {
// How a kind keeps its word, in lines of BattleTest without their seconds. $1 is the first number of its text, $2 the
// second, and [$1*10+1000] is worked out from left to right, as in the texts themselves. `me` has the skill on its blue
// unit and half of its HP, `foe` has all, and three yellow units before a green and a purple one.
struct Truth {
    // Played once for each use that the text promises, so each round has to spend exactly one.
    // That is what lines like "me 1 hits 0 = 0" are for: a hit of nothing takes a use and leaves
    // the HP alone.
    std::string lines;       // what holds as long as it lasts, and what uses it up
    // Counts from 1, like $1. With 2 and a text whose second number is 3, `lines` is played three
    // times, and then no skill may be left.
    int uses = 0;            // which number of the text says how often; 0: it never ends
    // Played after the units are placed and before HP are halved, so it can't rely on the half.
    const char* before = ""; // on the field when it is fired
    const char* first = "";  // what happens then, once
};
// Not 0, so Hold still checks that nothing is left, and not above 0, so no number of the text is
// taken for a count.
constexpr int once = -1;

// Those for a sort of special cards: CARD, whose place among all is up to SHARE, and the NEXT one.
const std::map<int, Truth> ofCards{
    {2001, {"me draws [$1*20+SHARE] = NEXT\nme draws [$1*20+SHARE-1] = CARD", 2}},
    {2008, {"me draws [$2*1000-1] = CARD", 1}},
    {2015, {"foe draws [0-$1*20+SHARE] = NEXT", 2}},
    {2101, {"me draws [$1*20+SHARE-1] = CARD", 2}},
    {2108, {"foe draws [0-$1*20+SHARE] = NEXT", 2}},
};

// The numbers are counted in the order in which the text names them, so a text that is reworded
// with another order needs its row changed, too. "up" and "down" answer in thousandths: a text
// with 20% makes [20*10+1000] = 1200. For 1002 two red cards lie on the field, hence the 20 in
// place of 10: 6% for each gives 1120.
const std::map<int, Truth> truths{
    {1001, {"me 1 up = [$1*10+1000]\nme 1 hits 0 = 0", 2}},
    {1002, {"me 1 up = [$2*20+1000]\nme 1 hits 0 = 0", 3, "me 3 < r2 r4"}},
    {1003, {"me 1 up = [$1*5+1000]\nme 1 hits 0 = 0", 2}},
    {1005, {"me 1 up = [$2*10+1000]\nme 1 hits 0 = 0\nme hp = [5000-$1]", once}}, // its part in a chain costs, too
    {1007, {"me 1 up = [$2*10+1000]\nme 1 hits 0 = 0", once}},
    {1008, {"me 1 hits 1000 = [$1+1000]", 2}},
    {1010, {"me 1 hits 1000 = [$2*50+1000]", 3}},
    {1012, {"foe hp < 10000\nfoe 0 hits 0 = 0\nfoe hp = [10000-$1]", 2}},
    {1013, {"foe hp < 10000\nfoe 0 hits 0 = 0\nfoe hp = [10000-$1]", 2}},
    {1014, {"me 1 hits 100 = [100+$3]", 4}},
    {2007, {"me draws [$1*120+12000] = None\nme draws [$1*120+11999] = AttackDown", 2}},
    {2021, {"foe draws [0-$1*120+12000] = None", 2}},
    {3001, {"foe places signs Lock_character = $1\nfoe 4 < r3 r4 r5\nfoe 0 < r3 r4 r5", 2}},
    {3002, {"foe places signs Lock_character = $1\nfoe 0 < r3 r4 r5\nfoe 1 < r3 r4 r5\nfoe 2 < r3 r4 r5", 2}},
    {3003, {"foe places signs Lock_card = $1\nfoe 4 < r3 r4 r5", 2}},
    {3004, {"foe places signs Lock_card = $1\nfoe 4 < r3 r4 r5", 2}},
    {3005, {"me places circle b2 = [4-$1]", once, "me 0 < b2\nme 2 < b2\nme 3 < b2\nme 4 < b2"}},
    {3006, {"foe places circle b2 = [4-$1]", once, "foe 0 < b2\nfoe 1 < b2\nfoe 2 < b2\nfoe 3 < b2", "foe 4 < r9"}},
    {3007, {"foe places circle b2 = [4-$1]", once, "foe 0 < b2\nfoe 1 < b2\nfoe 2 < b2\nfoe 3 < b2", "foe 4 < r9"}},
    {4001, {"me hp = [5000+$1]", once}},
    {4002, {"me hp = [$1*100+5000]", once}},
    {4003, {"me hp = [5000+$1]\nfoe hp = [10000-$1]", once}},
    {4004, {"me hp = [$2*2+5000]\nfoe hp = [0-$2*2+10000]", once, "me 3 < y2 y4"}},
    {5001, {"foe 0 down = [0-$2*10+1000]\nfoe 0 hits 0 = 0", 3}},
    {5003, {"foe 0 down = [0-$1*10+1000]\nfoe 3 down = 1000\nfoe 0 hits 0 = 0\nfoe 1 hits 0 = 0\nfoe 2 hits 0 = 0", 2}},
    {5004, {"foe 0 hits 10 COMBO = 10\nfoe 0 hits 1001 = [0-$1*10+1000]", 2}},
    {5005, {"foe 0 hits [$1+1] COMBO = [$1+1]\nfoe 0 hits $1 = $1\nfoe 0 hits [$1+1] = $2", 3}},
    {5006, {"foe 0 hits 1001 ADD_DAMAGE = [0-$1*10+1000]", 2}},
    {5007, {"me 0 gauge = $1\nme 4 gauge = $1", once}},
    {5008, {"me places gauge 100 = $1\nme 4 circle =", once, "me 4 < r2"}},
    {6001, {"foe 0 down = [0-$1*10+1000]\nfoe 4 hits 0 = 0", 2}},
    {6003, {"me hp = [$1*50+5000]", once}},
    {6004, {"me places circle b2 b2 = $1", once, "me 0 < b2 r2\nme 2 < b2 r2\nme 3 < b2 r2\nme 4 < b2 r2"}},
    {6005, {"foe places circle b2 = [4-$1]", once, "foe 0 < b2\nfoe 1 < b2\nfoe 2 < b2\nfoe 3 < b2", "foe 4 < r9"}},
    {6006, {"foe 1 signs = Lock_character\nfoe 1 < r3 r4 r5", 1}},
    {6007, {"me 0 hits $1 = [$2*10+1000]", 3}},
    {6008, {"me 0 up = [$2*10+1000]\nme 0 hits 0 = 0", once}},
    {6009, {"foe signs = Icon_02\nfoe 0 hits 0 = 0", 1}},
    {6010, {"me 0 hits 1000 = [$1+1000]", 2}},
    {6012, {"me places states Wall = [3-$1]\nfoe places states Wall = $1", once,
               "foe 0 < r3_3 r4 r5\nfoe 2 < r3_3 r4 r5\nfoe 4 < r3_3 r4 r5"}},

    {1101, {"me 0 up = [$1*10+1000]\nme 0 hits 0 = 0\nme 4 up = [$1*10+1000]"}},
    {1102, {"me 0 up = [$1*10+1000]\nme 1 up = 1000"}},
    {1103, {"me 0 hits 100 = [100+$1]", 2}},
    {2107, {"me draws [$1*120+11999] = AttackDown", 2}},
    {2114, {"foe draws [0-$1*120+12000] = None", 2}},
    {2115, {"me 1 < r3_1 r4 r5\nfoe 1 states = Bomb:10:[$1*32/10+320]"}},
    {2116, {"me 1 < r3_2 r4_2 r5_2\nfoe 1 states = Poison:0:[$1*3/10+30]"}},
    {3101, {"foe places signs Lock_character = $1\nfoe 0 < r3 r4 r5\nfoe 1 < r3 r4 r5\nfoe 2 < r3 r4 r5", 2}},
    {3102, {"foe places signs Lock_character = $2\nfoe 0 < r3 r4 r5\nfoe 1 < r3 r4 r5\nfoe 2 < r3 r4 r5", 3, "",
               "me hp < [$1*1000-1]\nfoe 4 < r9"}},
    {3103, {"foe places signs Lock_card = $1\nfoe 4 < r3 r4 r5", 2}},
    {3104, {"me 4 < r3 r4 r5", 3}}, // nothing is left for a later need
    {4101, {"foe 0 hits 1 = 1\nfoe 0 hits 1 = 1\nfoe 0 hits 1 = 1\nfoe 0 hits 1 = 1\nfoe 0 hits 1 = [1-$2]"}},
    {4102, {"foe 0 hits [$1-1] = [$1-1]\nfoe 0 hits $1 COMBO = [$1-$2]"}},
    {4105, {"foe 0 hits 1 = [1-$1]\nfoe hp = [10000-$1]", 2}},
    {4106, {"foe 0 hits 1 = [0-$1*100+1]\nfoe hp = [0-$1*100+10000]", 2}},
    {4107, {"foe 0 hits $1 COMBO = $1\nfoe 0 hits [$1-1] = [$1-1]\nfoe 0 hits $1 = [$1-$2]"}},
    {5101, {"foe 0 down = [0-$1*10+1000]\nfoe 0 hits 0 = 0\nfoe 4 down = [0-$1*10+1000]"}},
    {5102, {"foe 0 hits 1001 = [0-$1*10+1000]"}},
    {5103, {"me 0 gauge = $1\nme 4 gauge = $1", once}},
    {6101, {"me holds AttackUp = $1", once}},
    {6102, {"foe places states Wall = $1\nfoe 0 states = Wall:$2:0", once}},
    {6103, {"foe 0 hits $1 COMBO = $1\nfoe 0 hits [$1-1] = [$1-1]\nfoe 0 hits $1 = [$1-$2]", 3}},
    {6104, {"me 1 up = [$1*10+1000]\nme 0 hits 0 = 0", 2}},
    {6105, {"me 0 hits $1 = [$2*10+1000]", 3}},
    {6106, {"foe 0 hits 1000 = 0", 1}},
    {6107, {"foe 0 down = [0-$1*10+1000]\nfoe 4 hits 0 = 0", 2}},
    {6110, {"me 0 hits 1000 = [$1+1000]", 2}},
    {6112, {"me 0 < r3_4 r4 r5\nfoe draws 13000 = None"}},
    {1901, {"me 0 up = [$1*10+1000]\nme 1 up = 1000"}},
    {2901, {"me 1 up = [$1*10+1000]\nme 2 up = 1000"}},
    {3901, {"me 2 up = [$1*10+1000]\nme 3 up = 1000"}},
    {4901, {"me 3 up = [$1*10+1000]\nme 4 up = 1000"}},
    {5901, {"me 4 up = [$1*10+1000]\nme 0 up = 1000"}},
};

// Gives the row for a kind with its words filled in, or nothing if no row covers it, which Hold
// reports as a failure. Kinds with a row of their own are looked up first.
std::optional<Truth> TruthOf(int kind) {
    static constexpr const char* cards[] = {"Bomb", "Poison", "Wall", "Trap", "AttackUp", "AttackDown", "None"};
    if (const auto own = truths.find(kind); own != truths.end()) return own->second;
    // Takes a copy of each row on purpose: the words are replaced in it, and the shared row has to
    // keep them for the next kind.
    for (auto [first, truth] : ofCards) {
        const int sort = kind - first;
        // A row covers six kinds in a sequence, one for each special type, starting with its key.
        if (sort < 0 || sort > 5) continue;
        // SHARE is where the part of this type ends without any skill. Kind 2003 is 2 behind 2001,
        // so SHARE is 6000, CARD is Wall and NEXT is Trap. With 100 as $1 the last Wall is at
        // 100*20+6000-1 = 7999.
        truth.lines = TextTools::Replace(truth.lines, "SHARE", std::to_string(2000 * (sort + 1)));
        // For the sixth type NEXT is "None", which is why the list has a seventh entry.
        truth.lines = TextTools::Replace(TextTools::Replace(truth.lines, "CARD", cards[sort]), "NEXT", cards[sort + 1]);
        return truth;
    }
    return std::nullopt;
}
} // namespace

// Takes the numbers out of the text that a player would read, puts them into the lines of the
// skill's kind and plays these. A text and an effect that differ therefore fail, whichever of the
// two has changed.
class SkillTexts : public BattleTest {
protected:
    void SetUp() override {
        BattleTest::SetUp();
        // Uses the real tables of the built content instead of skills made up for a test, and
        // keeps the ids in the order of the table.
        for (auto& row : Read<MasterSkillDataResponse>("server/skill.json")) {
            AddSkill(row);
            _skills.push_back(row.skill_id);
        }
        // Effects and texts have to be there before a skill is looked up by level, as Fire and
        // Hold do.
        Masters().masterSkillEffectData->skillEffectList.Add(Read<MasterSkillEffectList>("server/skilleffect.json"));
        Masters().masterSkillTextList.Add(Read<MasterSkillTextDataSerilizer>("Archive/Text/skill_text.txt"));
    }

    template <class Row> static std::vector<Row> Read(const std::string& table) {
        std::vector<Row> rows;
        const auto document = Document::Parse(ReadFile("build/content/" + table));
        for (const Value row : document->Root()) rows.push_back(FromJson<Row>(row));
        return rows;
    }

    // The lines need no seconds: one follows the other.
    void PlayWith(std::string lines, const std::vector<std::string>& numbers) {
        // Goes from the last number to the first, since "$1" is also the start of "$10" and would
        // spoil it.
        for (size_t i = numbers.size(); i > 0; --i)
            lines = TextTools::Replace(lines, "$" + std::to_string(i), numbers[i - 1]);
        // Works out one bracket at a time until none is left, with the game's own calculation for
        // texts. [0-$1*10+1000] with 30 becomes 700. `sum` points into `lines`, so it is read
        // before the replacement and is stale after it; the next search fills it anew.
        for (std::smatch sum; std::regex_search(lines, sum, std::regex(R"(\[.*?\])"));)
            lines.replace(size_t(sum.position()), size_t(sum.length()),
                std::to_string(MasterSkillTextData::CalcEffectParam(sum.str(), 0, 0)));
        // Many rows have no `before` or `first`, and an empty line is nothing to play.
        if (!lines.empty()) Play("0 " + TextTools::Replace(lines, "\n", "\n0 "));
    }

    void Fire(int skill, int level) {
        const auto unit = BattleScene::Unit(1, false);
        const auto data = std::make_shared<SkillBase::SkillData>();
        data->SkillIdSet(skill, level);
        // Replaces the whole list, so nothing of the skill held before can fire again.
        unit->skill_list = {data};
        // With zeros each choice falls on the first candidate, and the rows of `truths` count on
        // this when they name places.
        Random::Script({0, 0, 0, 0, 0, 0});
        if (data->skill_type == 1) {
            // Gives each skill of this type the same hand, so the three yellow cards below set it
            // off, whatever hand it has in the tables.
            data->skill_hand = {"n0n0n0"};
            SkillBase::SkillCheck(*data, {Card("y3"), Card("y5"), Card("y7")}, false, 1, false);
        } else {
            SkillBase::PassiveSkill();
        }
        Run(0.05);
        // The cards were handed to SkillCheck directly and no circle was laid, so these two later
        // steps are called here for the unit with the skill.
        SkillBase::SkillSpChargeUpCheck(1, false);
        SkillBase::SkillStartPassiveCheck(1, false);
        Random::Script({});
    }

    // Holds one skill at one level. The battle is shared with all other skills, so HP, units and
    // cards are set up again each time, and a failed ASSERT leaves only this call while the loop
    // in the test goes on.
    void Hold(int id, int level) {
        const auto* skill = MasterDataManager::GetSkillData(id);
        const std::string text = skill->GetSkillEffectText(level, {0, 0, 0, 0});
        SCOPED_TRACE(fmt::format("{} at level {}: {}", skill->skillName, level, text));
        std::vector<std::string> numbers;
        static const std::regex digits("[0-9]+");
        // Takes each run of digits as a number. A sign is lost and a decimal point would split a
        // number in two, so 1.5 would fill both $1 and $2.
        for (std::sregex_iterator number(text.begin(), text.end(), digits), end; number != end; ++number)
            numbers.push_back(number->str());
        const auto truth = TruthOf(skill->skillKind);
        ASSERT_TRUE(truth) << "nothing holds kind " << skill->skillKind << " to its word";
        // Guards the look at `numbers` further down. Rows with 0 or `once` pass without any
        // number.
        ASSERT_LE(truth->uses, int(numbers.size())) << "it doesn't say how often";

        PlayWith("me hp < 10000\nfoe hp < 10000", numbers); // nobody dies
        Run(1.5);                                           // until nobody hits any more
        Place(false, {"red", "blue", "yellow", "green", "purple"});
        Place(true, {"yellow", "yellow", "yellow", "green", "purple"});
        PlayWith(truth->before, numbers);
        // Comes last before the skill, because the rows reckon from exactly 5000.
        PlayWith("me hp < 5000", numbers);
        Fire(id, level);
        PlayWith(truth->first, numbers);
        // Reads how often from the text itself. Rows with 0 or `once` get a single round.
        for (int use = truth->uses > 0 ? std::stoi(numbers.at(size_t(truth->uses) - 1)) : 1; use > 0; --use)
            PlayWith(truth->lines, numbers);
        // Both sides are asked, since a skill can leave its mark on the other side. Rows with 0
        // are left out: those skills stay for the whole battle.
        if (truth->uses) EXPECT_EQ(Shown("me skills") + Shown("foe skills"), "") << "it lasts longer";
    }

    //     me places circle b2   on how many of its five places that is a part of the answer
    //     me holds AttackUp     how many of its cards are of this type
    //     me draws 3999         the special type of a card that is drawn with this number
    std::string Shown(const std::string& what) override {
        std::istringstream words(what);
        std::string side, question, rest;
        words >> side >> question;
        // Keeps all that follows the question, since an answer can have blanks in it, as in
        // "circle b2 b2".
        std::getline(words >> std::ws, rest);
        if (question == "draws")
            return std::string(NameOf(CardDeck::SpecialCardDrawCheck(std::stoi(rest), side == "foe", false)));
        int count = 0;
        if (question == "holds") {
            std::istringstream hand(BattleTest::Shown(side + " hand"));
            for (std::string type; hand >> type;) count += type == rest;
        } else if (question == "places") {
            const size_t blank = rest.find(' ');
            for (int pos = 0; pos < 5; ++pos) {
                const auto answer = BattleTest::Shown(fmt::format("{} {} {}", side, pos, rest.substr(0, blank)));
                // A part is enough, so "Wall" also counts a place that answers "Wall:2:0". The
                // first word of `rest` is the question, and all behind the blank is looked for.
                count += answer.find(rest.substr(blank + 1)) != answer.npos;
            }
        } else {
            return BattleTest::Shown(what);
        }
        // Goes back as text, because the lines compare text.
        return std::to_string(count);
    }

    std::vector<int> _skills;
};

TEST_F(SkillTexts, AreTrueAtEachLevel) {
    // Once for all skills; Hold makes each of them a fresh start within this one battle.
    Begin();
    for (const int id : _skills) {
        const auto* skill = MasterDataManager::GetSkillData(id);
        if (skill->skillKind == 4103 || skill->skillKind == 4104) continue; // the HP of a deck: SkillHands.cpp
        for (int level = 1; level <= skill->skillLevelMax; ++level) Hold(id, level);
    }
}

// Opponents come with one level for all of their skills.
TEST_F(SkillTexts, GoOnlySoFar) {
    SkillBase::SkillData skill;
    skill.SkillIdSet(30011, 5); // has two
    // A level above the last one falls back to the last, so 5 becomes 2.
    EXPECT_EQ(SkillBase::EffectOf(skill)->skill_level, 2);
    // The flag counts on top of that limit: the same skill now takes level 3.
    skill.skill_up = true;
    EXPECT_EQ(SkillBase::EffectOf(skill)->skill_level, 3);
}
