// Whatever a battle uses up leaves its field as if it had never been: nothing shows it, waits for it or chooses by it.
#include "battle/BattleTest.h"
#include "battle/rules/unit/SkillGauge.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "engine/time/Random.h"

using namespace Game;

// Writes down the field as sorted lines of text, lets something be used up, and compares a second
// such list with the first. Look plays circles itself and then brings life, gauges, hands and
// random numbers to fixed values, so that only real leftovers make a difference.
struct UsedUp : BattleTest {
    using Lines = std::vector<std::string>;

    void SetUp() override {
        BattleTest::SetUp();
        Begin();
        (*BattleScene::enemyLogic)->PlayEnd(); // nobody wins
    }
    // Makes one list of both sides, the player's units before the foe's.
    static std::vector<Ref<DeckCharacter>> Units() {
        auto units = BattleScene::GetCharacter(false);
        for (auto& unit : BattleScene::GetCharacter(true)) units.push_back(unit);
        return units;
    }
    // A sealed unit is missing from the list of places that CheckMagicSeal returns. Ask before
    // Complete: it goes on until the hand is empty, which a unit that takes no cards may never
    // reach.
    static bool TakesCards(const DeckCharacter& unit) {
        return std::ranges::count(SkillBase::CheckMagicSeal(unit.set_enemy), unit.set_pos) > 0;
    }
    static std::string NameOf(const DeckCharacter& unit) {
        return fmt::format("{} {}", unit.set_enemy ? "foe" : "me", unit.set_pos);
    }
    // With cards like the last one, whatever lies there.
    void Complete(const DeckCharacter& unit) {
        // The body runs at least once, so a unit with an empty hand plays a whole circle of r1.
        // Suits count from 1 and color_pre from 0, hence the minus one.
        do {
            const auto last = unit.hand_list.empty() ? Card("r1") : unit.hand_list.rbegin()->second;
            Play(fmt::format("0 {} < {}{}", NameOf(unit), CardDeck::color_pre[size_t(last->suit - 1)], last->no));
        } while (!unit.hand_list.empty());
    }
    void HaveHp(int life) {
        const auto scene = BattleScene::GetScene();
        for (auto& hp : {scene->UserHp, scene->EnemyHp}) hp->InitHpInfo(10000, life);
        scene->SetDamage(0, false, GameSocket::DamageAttribute::OTHER); // tells who leads
    }
    // Both sides are nearly beaten, draw cards of all types, and attack with all of their units.
    void UseAllUp() {
        // Life is 1900 of 10000 in the first round and full in the other two, so effects that
        // depend on low life get their chance as well as those that do not.
        for (const int life : {1900, 10000, 10000}) {
            HaveHp(life);
            // The results are dropped: the draws are made for what they use up. The rolls from 500
            // to 19500 reach the different card types without relying on chance.
            for (const bool enemy : {false, true})
                for (int roll = 500; roll < 20000; roll += 500) CardDeck::SpecialCardDrawCheck(roll, enemy, false);
            // The seal is asked for anew before each unit, since a circle closed just before may
            // have changed it.
            for (auto& unit : Units())
                if (TakesCards(*unit)) Complete(*unit);
            Run(1.5);
        }
    }

    // Walks down the tree and notes visible images and texts under their path. An inactive or
    // destroyed object hides its whole branch. TimeRemain is left out because the clock differs
    // between two looks.
    static void Tell(const SceneObject& object, const std::string& path, Lines& lines) {
        if (!object.IsActiveSelf() || object.IsDestroyed() || object.Name() == "TimeRemain") return;
        const std::string name = path + "/" + object.Name();
        // The address of the sprite stands for the picture, so another picture under the same name
        // makes another line. An image with alpha 0 is not seen and not noted, but its children
        // still are.
        if (const auto image = object.Get<Image>(); image && image->color->a > 0)
            lines.push_back(fmt::format("{} {}", name, fmt::ptr(image->sprite.Get().get())));
        if (const auto text = object.Get<Text>()) lines.push_back(name + " " + *text->text);
        for (size_t i = 0; i < object.ChildCount(); ++i) Tell(*object.Child(i), name, lines);
    }
    // What a skill's hand leads to on each unit, and then all that is to be seen.
    Lines Look() {
        Lines lines;
        for (auto& unit : Units()) {
            if (!TakesCards(*unit)) continue;
            const std::string name = NameOf(*unit);
            // The counter runs through the whole battle, so only its growth during this unit's
            // circle can be compared.
            const int fired = BattleScene::skill_count;
            // Starts from an empty hand, so that r3, b5 and y7 make up one circle whatever lay
            // there before.
            Complete(*unit);
            unit->spGauge->SetVal(100, 100);
            Play(fmt::format("0 {} < r3 b5", name));
            // Noted before y7 is laid: the circle as it shows with two cards, and the points that
            // this third card would bring.
            lines.push_back(fmt::format("{} {}: {}", name, Shown(name + " circle"), unit->CheckHandPoint(*Card("y7"))));
            Play(fmt::format("0 {} < y7", name));
            lines.push_back(fmt::format("{} {}, {}, {} fired", name, Shown(name + " circle"), Shown(name + " gauge"),
                BattleScene::skill_count - fired));
            Complete(*unit);
        }
        Run(4);
        HaveHp(10000);
        for (auto& unit : Units()) unit->spGauge->SetVal(0, 100);
        // The seed has to be set before the cards are drawn and before the enemy's Init, as both
        // use random numbers. Otherwise two looks would show different hands.
        Random::Seed(1);
        for (auto& card : BattleScene::GetScene()->deck_list) BattleScene::GetScene()->DrawDeck(card, false);
        (*BattleScene::enemyLogic)->Init(); // with a hand of the same numbers
        Run(1);
        Tell(*BattleScene::GetScene()->Object(), "", lines);
        for (const std::string side : {"me", "foe"}) lines.push_back(side + " has " + Shown(side + " skills"));
        for (auto& unit : Units()) lines.push_back(NameOf(*unit) + " has " + Shown(NameOf(*unit) + " states"));
        // set_difference needs sorted lists. Sorting also makes the order of objects in the tree
        // irrelevant.
        std::ranges::sort(lines);
        return lines;
    }
    // Compares in both directions, so a thing that vanished fails as well as one that stayed. The
    // two differences share no line, so they are equal only if both are empty, and a failure
    // prints just the lines that differ.
    void ExpectNothingLeft(const Lines& before) {
        const Lines after = Look();
        Lines gone, come;
        std::ranges::set_difference(before, after, std::back_inserter(gone));
        std::ranges::set_difference(after, before, std::back_inserter(come));
        EXPECT_EQ(fmt::format("{}", fmt::join(gone, "\n")), fmt::format("{}", fmt::join(come, "\n")));
    }
};

TEST_F(UsedUp, SkillsLeaveNothing) {
    using enum SkillBase::SKILL_ID;
    const std::set lasting{PASSIVE_ATTACKUP1, PASSIVE_SPECIALUP1, PASSIVE_SPECIALUP2, PASSIVE_HANDPREVENT2,
        PASSIVE_HEAL1, PASSIVE_HEAL2, PASSIVE_HPMAXUP1, PASSIVE_HPMAXUP2, PASSIVE_HEAL3, PASSIVE_ATTACKDOWN,
        PASSIVE_DAMAGEDOWN, ACTIVE_COMBODOWN, PASSIVE_COMBODOWN, PASSIVE_INVALIDRELEASE}; // for the whole battle
    // Taken once and compared after each skill, so something left by one skill also shows up in
    // the rounds after it.
    const Lines before = Look();
    for (auto& [kind, how] : SkillBase::skill_func_list) {
        if (lasting.contains(kind)) continue;
        SCOPED_TRACE(int(kind));
        // The skill sits on place 1 of both sides. Placing both sides again starts each round with
        // new units.
        for (const char* side : {"me", "foe"})
            Play(fmt::format("{} red blue+{}:1:2 yellow green purple", side, int(kind)));
        for (auto& unit : Units())
            for (auto& skill : unit->skill_list) skill->skill_activate_type = 100; // once in a battle
        Play("0 me 3 < r1_3 r1 r1\n0 foe 3 < r1_3 r1 r1");                         // walls, and cards in all circles
        // Gives the other units a first card, while place 1 stays free for the circle r3 b5 y7
        // that follows.
        for (auto& unit : Units())
            if (unit->set_pos != 1) Play(fmt::format("0 {} < r9", NameOf(*unit)));
        StartSkills();
        // All is used up after each side's circle, so a seal from the first side can be gone
        // before the next round.
        for (const char* side : {"me", "foe"}) { // the one may have sealed the other
            Play(fmt::format("0 {} 1 < r3 b5 y7", side));
            UseAllUp();
        }
        ExpectNothingLeft(before);
    }
}

TEST_F(UsedUp, SpecialCardsLeaveNothing) {
    const Lines before = Look();
    // Fourteen rounds: each of the seven kinds once with a single special card and once with
    // three, played by both sides on place 1.
    for (int type = 1; type <= 7; ++type)
        for (const char* cards : {"r1_{0} r1 r1", "r1_{0} r1_{0} r1_{0}"}) {
            SCOPED_TRACE(type);
            for (const char* side : {"me", "foe"}) Play(fmt::format("0 {} 1 < {}", side, Format(cards, type)));
            UseAllUp();
            // Comes after UseAllUp and before the look, with a release card on each side, because
            // no number of circles ends a poison.
            if (type == 2) Play("0 me 0 < r1_7 r1 r1\n0 foe 0 < r1_7 r1 r1"); // poison lasts until a release
            ExpectNothingLeft(before);
        }
}
