// Any skills and special cards on both sides: whenever the field has come to rest, all that it shows has to be so.
#include "app/scene/SceneBaseTask.h"
#include "battle/BattleTest.h"
#include "battle/rules/card/DummyLine.h"
#include "battle/rules/card/OddsSkill.h"
#include "battle/rules/card/SpecialObject.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/util/Util.h"

#include <random>

using namespace Game;
using Kesh::Util;
using CardType = SpecialCard::SpecialCardType;

namespace {
bool Has(const DeckCharacter& unit, CardType type) {
    return std::ranges::any_of(unit.specialStateList, [=](auto& state) { return state->type == type; });
}
// The same sprites serve the cards and the counters on the icons; comparing them tells which
// number is drawn.
Shared<Sprite> Number(int no) {
    return BattleScene::GetScene()->task->assetResourceManager->GetAsset<Sprite>(Format("ID_MC_{0}", no), "default");
}

// PlayDecks throws dice for both decks and for eight rounds of moves and lets the field rest after
// each round. Then LookAtSide and LookAtUnit compare what is drawn with the states behind it, and
// Compare gathers the mismatches.
struct FieldAtRest : BattleTest {
    std::mt19937 dice;
    // Gives 0 to sides - 1, so sides must not be 0. Plain modulo, because std::mt19937 yields the
    // same numbers for a seed everywhere, while the standard distributions need not.
    int Roll(int sides) { return int(dice() % unsigned(sides)); }

    // The first place always has a unit; each of the others is empty in one throw of five. A unit
    // gets up to two skills.
    std::string Deck() {
        static constexpr const char* colours[] = {"red", "blue", "yellow", "green", "purple"};
        const auto& skills = SkillBase::skill_func_list;
        std::string deck;
        for (int pos = 0; pos < 5; ++pos) {
            deck += fmt::format(" {}{}", pos > 0 && Roll(5) == 0 ? "-" : colours[Roll(5)], pos == 0 ? "*" : "");
            for (int count = deck.ends_with('-') ? 0 : Roll(3); count > 0; --count) {
                const auto kind = std::next(skills.begin(), Roll(int(skills.size())))->first;
                // One skill in three asks for four cards, 3 5 7 9 in any colours, so that circles
                // of three can be left waiting for the last one.
                deck += fmt::format("+{}:{}:{}{}", int(kind), 1 + Roll(6), 1 + Roll(3), Roll(3) ? "" : "@03579");
            }
        }
        return deck;
    }
    // Two to four cards. Two in three are plain, with a 0 behind the number; the others get a
    // special type from 1 up to Release.
    std::string Cards() {
        static constexpr const char* numbers[] = {"357", "3579", "456", "88", "2914"}; // the first ones fire skills
        std::string cards;
        for (const char number : std::string(numbers[Roll(5)]))
            cards += fmt::format(" {}{}_{}", "rbygp"[Roll(5)], number, Roll(3) ? 0 : 1 + Roll(int(CardType::Release)));
        return cards;
    }
    void PlayDecks(unsigned seed) {
        dice.seed(seed);
        std::string story;
        // Keeps the lines for the message of a failure. The waits, the drawn decks and the skills
        // limited to one use are not in it; those depend on the seed.
        const auto play = [&](const std::string& line) { Play(line), story += line + "\n"; };
        for (const char* side : {"me", "foe"}) play(side + Deck());
        for (const bool enemy : {false, true})
            for (auto& unit : BattleScene::GetCharacter(enemy))
                for (auto& skill : unit ? unit->skill_list : SkillBase::SkillList())
                    if (Roll(3) == 0) skill->skill_activate_type = 100; // once in a battle
        StartSkills();
        for (int round = 0; round < 8; ++round) {
            for (const char* side : {"me", "foe"}) play(fmt::format("0 {} hp < {}", side, Roll(3) ? 10000 : 1900));
            for (int move = 0; move < 6; ++move) {
                const bool enemy = Roll(2);
                const int pos = Roll(5);
                if (BattleScene::Unit(pos, enemy)) play(fmt::format("0 {} {} <{}", enemy ? "foe" : "me", pos, Cards()));
                BattleScene::GetScene()->DrawDeck(BattleScene::GetScene()->deck_list.at(size_t(Roll(3))), false);
                // Pauses of 0 to 1.1 seconds let moves fall into attacks, skills and chains that
                // are still under way.
                Run(0.1 * Roll(12));
            }
            // Longer than the three seconds in which a chain can be joined and the hit that
            // follows, so that only lasting signs may be left.
            Run(6.5);
            lies.clear();
            for (const bool enemy : {false, true}) LookAtSide(enemy);
            // A failed ASSERT leaves only PlayDecks, so the next seed is still played.
            ASSERT_EQ(lies, "") << "with the seed " << seed << ":\n" << story;
        }
    }

    std::string whose, lies;
    // A wall drawn without its state reads "me 2 shows a wall". Checks for equality pass their
    // result as isSeen and true as isSo, so a wrong number reads "hides its number".
    void Compare(const std::string& sign, bool isSeen, bool isSo) {
        if (isSeen != isSo) lies += fmt::format("{} {} {}\n", whose, isSeen ? "shows" : "hides", sign);
    }

    // The signs of the whole side have to be compared before the units, since LookAtUnit
    // overwrites whose.
    void LookAtSide(bool enemy) {
        using enum SkillBase::SKILL_ID;
        whose = enemy ? "foe" : "me";
        const auto& skills = BattleScene::GetSkillState(enemy);
        const auto has = [&](auto kind) {
            return std::ranges::count(skills, kind, [](auto& state) { return state->skill_kind; }) > 0;
        };
        const std::string signs = Shown(whose + " signs");
        const auto lit = [&](const std::string& sign) { return signs.find(sign) != signs.npos; };
        const auto isPoisoned = [](auto& unit) { return unit && Has(*unit, CardType::Poison); };
        Compare("poison", lit("Icon_01"), std::ranges::any_of(BattleScene::GetCharacter(enemy), isPoisoned));
        Compare("no healing", lit("Icon_02"), has(ACTIVE_INVALIDHEAL) || has(PASSIVE_INVALIDRELEASE)); // one sign
        static constexpr const char* types[] = {"Bomb", "Poison", "Wall", "Trap", "ATKup", "ATKdown"};
        for (int type = 1; type <= OddsSkill::types; ++type)
            for (const std::string odds : {"OddsUp_", "OddsDown_"}) {
                const auto changes = [&, up = odds == "OddsUp_"](auto& state) {
                    // This skill names its type in param0, can only raise the odds, and counts
                    // only while it has uses left.
                    if (state->skill_kind == PASSIVE_DECKSPECIAL)
                        return up && state->param0 == type && state->count > 0;
                    const OddsSkill skill(state->skill_kind);
                    return skill.way != skill.none && (skill.way != skill.lowers) == up && skill.Concerns(type);
                };
                const std::string sign = odds + types[type - 1];
                // The sign for all types stands in for each single one, so it may be lit only if
                // every type has a skill that changes it this way.
                Compare(sign, lit(sign) || lit(odds + "All"), std::ranges::any_of(skills, changes));
            }
        for (auto& unit : BattleScene::GetCharacter(enemy))
            if (unit) LookAtUnit(*unit, unit->set_pos, enemy);
    }

    void LookAtUnit(const DeckCharacter& unit, int pos, bool enemy) {
        whose = fmt::format("{} {}", enemy ? "foe" : "me", pos);
        const auto shows = [&](std::string_view part) { return Util::Find(unit.Object(), part)->IsActive(); };
        const auto image = [&](std::string_view part) { return Util::FindAndGetComponent<Image>(unit.Object(), part); };

        // The keys of hand_list are slots from 1 on, so a card is looked up by its place and not
        // by its order.
        for (int slot = 1; slot <= 4; ++slot) {
            const std::string part = Format("McParts{0:00}/McParts_num", slot);
            const auto card = unit.hand_list.find(slot);
            const bool isThere = card != unit.hand_list.end();
            Compare(Format("card {0}", slot), shows(part), isThere);
            if (isThere) Compare("its number", image(part)->sprite.Get() == Number(card->second->no), true);
        }
        Compare("room for a fourth card", shows("MagicCircleMatDeco/Four"), unit.hand_list.size() == 3);
        if (unit.hand_list.size() < 2) { // else the next card could complete it
            Compare("a glow", shows("Effect_circle_red"), !unit.hand_list.empty());
            Compare("a light for the last card", image("Effect_accessory/Ring")->color->a > 0, false);
        }
        const bool isOpen = std::ranges::count(SkillBase::CheckMagicSeal(enemy), pos) > 0;
        Compare("a seal", shows("Lock_card"), !isOpen);
        if (!enemy) Compare("room for cards", BattleScene::GetScene()->dummyLine->IsOpen(pos), isOpen);
        Compare("a chain", shows("Chara_collabo"), false);

        Compare("a wall", shows("Skill_wall"), Has(unit, CardType::Wall));
        Compare("a trap", shows("Skill_trap"), enemy && Has(unit, CardType::Trap)); // the player doesn't see his
        // The state belongs to the opposite unit, so with nobody there nothing is compared. An
        // image that is active but fully transparent counts as no bomb.
        if (const auto target = BattleScene::Unit(pos, !enemy))                     // its bomb has flown there
            Compare("a bomb", shows("Skill_bom") && image("Skill_bom/Bom")->color->a > 0, Has(*target, CardType::Bomb));
        std::map<Shared<Sprite>, int> icons; // with the uses that are left
        for (auto& state : unit.specialStateList)
            if (enemy || state->type != CardType::Trap) {
                // States can share an image, and then the highest count is the one to show: 5 for
                // counts of 2 and 5. If it is 0, any badge will do.
                int& uses = icons[SpecialObject::GetStateImage(state->type)];
                uses = std::max(uses, state->count);
            }
        for (int no = 1; no <= 5; ++no) {
            const std::string icon = Format("Panel_icon/Icon_{0:00}", no),
                              badge = icon + "/EffectSkillCounter/Counter_num";
            if (!shows(icon)) continue;
            // Taken out of the map, so that a second icon with the same image finds nothing and
            // fails with -1. What is left after the loop had no icon at all.
            const auto known = icons.extract(image(icon)->sprite.Get());
            const int uses = known ? known.mapped() : -1;
            Compare(
                "its icon", uses == 0 || (uses > 0 && image(badge)->sprite.Get() == Number(std::min(uses, 10))), true);
        }
        Compare("all icons", icons.empty(), true);

        const auto factor = [=](bool up) {
            return SpecialCard::LastingEffect(pos, up, enemy) * SkillBase::AttackFactor(pos, up, enemy);
        };
        const double up = factor(true), down = factor(false);
        // Looked at separately, because 2 and 0.5 cancel each other out and the aura still has to
        // be there.
        Compare("an aura", shows("Skill_aura"), up > 1 || down < 1);
        if (enemy) return;
        const auto canFire = [](auto& skill) { return !skill->skill_hand.empty(); };
        Compare("what fires a skill", shows("Making_skill"), std::ranges::any_of(unit.skill_list, canFire));
        // With an attack of 100, up 1.2 and down 0.5, the product is 0.6 and Text_atk_down has to
        // show 40. Without any change Text_atk_up has to show 0.
        const auto figure = Util::Find(unit.Object(), up * down < 1 ? "Text_atk_down" : "Text_atk_up");
        // The new attack is cut to a whole number before the difference is taken: 101 times 1.25
        // is 126.25, which gives 25.
        const int change = std::abs(int(unit.attack * up * down) - unit.attack);
        Compare("its attack", figure->IsActive() && *figure->Get<Text>()->text == std::to_string(change), true);
    }
};
} // namespace

// FIELDS=300 plays so many decks, FIELD=7 begins with those of that seed.
TEST_F(FieldAtRest, ShowsWhatIsSo) {
    Begin();
    (*BattleScene::enemyLogic)->PlayEnd(); // nobody wins
    const auto wish = [](const char* name, int usual) { return getenv(name) ? atoi(getenv(name)) : usual; };
    const int first = wish("FIELD", 1);
    // FIELD=7 alone plays the seeds 7 to 10; with FIELDS=1 only that one.
    for (int seed = first; seed < first + wish("FIELDS", 4); ++seed) PlayDecks(unsigned(seed));
}
