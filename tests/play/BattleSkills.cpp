// Skills that hurt or heal, or look at the HP of a side.
#include "BattleField.h"
#include "battle/skills/SkillSide.h"

using namespace Game;
using enum SkillBase::SKILL_ID;
using Attribute = GameSocket::DamageAttribute;

namespace {
// Puts skills by hand into the state lists of both sides and checks what they do to HP, attack
// factors, seals and cards. SetUp starts one quest battle, waits until the opponent plays and then
// ends its play. The parts run in turn on that one field, from the single test at the end. Begin
// sets the HP of both sides and empties both lists, and Leave then adds the skills of a case. The
// last part does without Begin, so it adds to what the part before it left in the lists.
struct BattleSkills : BattleField {
    const SkillSide own{false}, other{true};

    void SetUp() override {
        BattleField::SetUp();
        StartQuest();
        ASSERT_TRUE(StepUntil([] { return (*BattleScene::enemyLogic)->GetPlaying(); }));
        (*BattleScene::enemyLogic)->PlayEnd();
    }

    // A side has 10000 HP when it is unhurt.
    void Begin(int ownHp, int otherHp) {
        Battle()->UserHp->InitHpInfo(10000, ownHp);
        Battle()->EnemyHp->InitHpInfo(10000, otherHp);
        // The lists outlive a case, so without this the skills of earlier cases could act again in
        // later ones.
        BattleScene::user_skill_state->clear();
        BattleScene::enemy_skill_state->clear();
    }
    static void Leave(bool enemy, SkillBase::SkillState state) {
        // Each call stores a copy of its own, so a skill that uses up its count doesn't change the
        // value that was passed in.
        BattleScene::GetSkillState(enemy).push_back(std::make_shared<SkillBase::SkillState>(state));
    }
    std::pair<int, int> Hp() const { return {own.Life(), other.Life()}; }

    void ChangeHp();
    void WaitForTheirMoment();
    void StrengthenAttacksByHp();
    void KeepSealsForWhenAllSeemsLost();
    void MakeSpecialCardsOfAHand();
};

void BattleSkills::ChangeHp() {
    const auto cast = [] { SkillBase::SkillHealCheck(0, false); };
    const auto attack = [this] {
        // The 500 are the strength of the attack and take no HP here: the expected losses are
        // those from the skill alone, as 10000 - 50 for PASSIVE_ADDDAMAGE.
        SkillBase::AttackAfterCheck(0, 500, false);
        Step(60);
    };
    const auto hit = [this](int damage, Attribute attribute = Attribute::NONE) {
        // Captures by value, since the function it returns runs after both parameters are gone.
        return [=, this] { own.Damage(damage, attribute); };
    };
    struct Case {
        SkillBase::SKILL_ID kind;
        int param0, param1;
        std::function<void()> what;
        std::pair<int, int> hp; // of 5000 and 10000
        std::vector<int> options = {};
    };
    // For the hits, the damage comes off first and the skill acts after it. A hit of 500 gives
    // 5000 - 500 + 100 = 4600, but 499 is below param1 and heals nothing, which leaves 4501. BOMB
    // sets off PASSIVE_HEAL2 but not PASSIVE_HEAL3. PASSIVE_DRAIN1 moves a fixed 300, so 5000 - 1
    // + 300 = 5299.
    for (auto& [kind, param0, param1, what, hp, options] : std::vector<Case>{
             {ACTIVE_HEAL1, 300, 1, cast, {5300, 10000}},
             {ACTIVE_HEAL2, 100, 1, cast, {6000, 10000}},
             {ACTIVE_HEAL3, 100, 1, cast, {5500, 10000}},
             {ACTIVE_DRAIN1, 260, 1, cast, {5260, 9740}},
             {ACTIVE_DRAIN2, 100, 1, cast, {5300, 9700}, {3}},

             {ACTIVE_DAMAGE1, 600, 1, attack, {5000, 9940}},
             {ACTIVE_DAMAGE3, 20, 1, attack, {5000, 9900}},
             {ACTIVE_ADDDAMAGE2, 35, 1, attack, {5000, 9650}},
             {PASSIVE_ADDDAMAGE2, 10, 1, attack, {5000, 9900}},
             {ACTIVE_ADDDAMAGE4, 80, 1, attack, {5000, 9920}},
             {PASSIVE_ADDDAMAGE4, 60, 1, attack, {5000, 9940}},
             {PASSIVE_ADDDAMAGE, 100, 1, attack, {5000, 9950}},

             {PASSIVE_HEAL2, 100, 500, hit(500), {4600, 10000}},
             {PASSIVE_HEAL2, 100, 500, hit(499), {4501, 10000}},
             {PASSIVE_HEAL2, 100, 500, hit(500, Attribute::BOMB), {4600, 10000}},
             {PASSIVE_HEAL3, 100, 500, hit(500), {4600, 10000}},
             {PASSIVE_HEAL3, 100, 500, hit(500, Attribute::BOMB), {4500, 10000}},
             {PASSIVE_HEAL4, 100, 500, hit(500), {4600, 10000}},
             {PASSIVE_DRAIN1, 300, 1, hit(1), {5299, 9700}},
             {PASSIVE_DRAIN2, 10, 1, hit(1), {5999, 9000}},
         }) {
        Begin(5000, 10000);
        Leave(false, {.skill_kind = kind, .param0 = param0, .param1 = param1, .count = 1, .options = options});
        what();
        // The number tells which kind failed; rows that share a kind are told apart by their HP.
        EXPECT_EQ(Hp(), hp) << int(kind);
    }
}

void BattleSkills::WaitForTheirMoment() {
    Begin(5000, 10000);
    // Here the count is the number of hits from one heal to the next, not how often the skill may
    // act.
    Leave(false, {.skill_kind = PASSIVE_HEAL1, .param0 = 80, .count = 5});
    for (int i = 0; i < 10; ++i) own.Damage(10, Attribute::NONE);
    // Ten hits of 10 leave 4900, and two heals of 80 make 5060.
    EXPECT_EQ(Hp(), std::pair(5060, 10000)); // at every fifth hit

    Begin(10000, 10000);
    Leave(false, {.skill_kind = PASSIVE_DRAIN1, .param0 = 300});
    // Leaves one HP more than half. In ChangeHp, the same skill did act at 4999.
    own.Damage(4999, Attribute::NONE);
    EXPECT_EQ(Hp(), std::pair(5001, 10000)); // not before half of the HP are lost

    Begin(4000, 4000); // each drains once, though what it takes sets off the other's
    Leave(false, {.skill_kind = PASSIVE_DRAIN1, .param0 = 300});
    Leave(true, {.skill_kind = PASSIVE_DRAIN1, .param0 = 300});
    // The hit leaves 3900, and the own drain makes that 4200 against 3700. This loss sets off the
    // other drain, which takes the 300 back: 3900 against 4000.
    own.Damage(100, Attribute::NONE);
    EXPECT_EQ(Hp(), std::pair(3900, 4000));

    Begin(4000, 4000); // a side that can't be healed still hurts
    Leave(false, {.skill_kind = ACTIVE_INVALIDHEAL, .count = 1});
    Leave(false, {.skill_kind = ACTIVE_DRAIN1, .param0 = 300});
    SkillBase::SkillHealCheck(0, false);
    EXPECT_EQ(Hp(), std::pair(4000, 3700));
    // The attack uses up the single count of ACTIVE_INVALIDHEAL, so the heal of 100 below works
    // again.
    SkillBase::AttackEffectCheck(0, false, false, true); // until it has attacked
    own.Heal(100);
    EXPECT_EQ(Hp(), std::pair(4100, 3700));
}

void BattleSkills::StrengthenAttacksByHp() {
    struct Case {
        SkillBase::SKILL_ID kind;
        int param0, param1;
        float factor;
    };
    // ACTIVE_ATTACKUP7 adds param0 in thousandths, scaled by 10000 HP over param1: with 20000 that
    // is half of 0.5, so 1.25. With 8000 the ratio would be above 1, but it stops there, so 1.5.
    for (auto& [kind, param0, param1, factor] : {
             Case{ACTIVE_ATTACKUP3, 800, 1, 1.4f}, // half of the HP are lost
             {ACTIVE_ATTACKUP7, 500, 20000, 1.25f},
             {ACTIVE_ATTACKUP7, 500, 8000, 1.5f},
             {ACTIVE_ATTACKUP8, 400, 20000, 1.2f},
             {ACTIVE_ATTACKUP5, 500, 150, 1.5f},
         }) {
        Begin(5000, 10000);
        Leave(false, {.skill_kind = kind, .param0 = param0, .param1 = param1, .count = 1});
        EXPECT_EQ(SkillBase::AttackEffectCheck(0, true, false, true), factor) << int(kind);
        // The first attack has used up the count of 1, so the second gets the plain factor.
        EXPECT_EQ(SkillBase::AttackEffectCheck(0, true, false, true), 1) << int(kind);
        // ACTIVE_ATTACKUP5 costs its param1 in HP, and just once for the two attacks: 5000 - 150.
        EXPECT_EQ(own.Life(), kind == ACTIVE_ATTACKUP5 ? 4850 : 5000);
    }
}

void BattleSkills::KeepSealsForWhenAllSeemsLost() {
    const auto seals = [this](int hp) {
        Begin(hp, 10000);
        std::vector<int> all;
        for (auto& unit : other.Units()) all.push_back(unit->set_pos);
        // Both skills name every unit of the other side, so only the rule about the last one can
        // leave somebody free.
        Leave(false, {.skill_kind = PASSIVE_PREVENT2, .count = 1, .options = all});
        Leave(false, {.skill_kind = PASSIVE_HANDPREVENT2, .count = 1, .options = all});
        SkillBase::SkillSealInvokeCheck(false);
        std::pair<int, int> sealed;
        for (int pos : all) {
            sealed.first += SkillBase::SkillSealCharacterCheck(pos, true, false);
            sealed.second += SkillBase::SkillSealCardCheck(pos, true, false);
        }
        return sealed;
    };
    const int most = int(other.Units().size()) - 1; // the last one goes free
    // Exactly a fifth of the 10000 HP isn't low enough; one HP less sets off both kinds of seal.
    EXPECT_EQ(seals(2000), std::pair(0, 0));
    EXPECT_EQ(seals(1999), std::pair(most, most));
}

void BattleSkills::MakeSpecialCardsOfAHand() {
    using enum SpecialCard::SpecialCardType;
    for (bool enemy : {false, true}) {
        const auto type = [&](int slot) {
            auto card = enemy ? (*BattleScene::enemyLogic)->GetCardData(slot) : Battle()->deck_list.at(slot)->cardData;
            return card->SpecialType();
        };
        const auto before = type(1);
        // The options are pairs of a slot and a type. Slot 1 isn't named, so it must keep the type
        // read above.
        Leave(enemy, {.skill_kind = PASSIVE_DECKSPECIAL, .options = {0, int(AttackUp), 2, int(Trap), 7, 7}});
        SkillBase::SkillSpChargeUpCheck(0, enemy);
        EXPECT_EQ(std::tuple(type(0), type(1), type(2)), std::tuple(AttackUp, before, Trap));
    }
}
} // namespace

TEST_F(BattleSkills, DoWhatTheySay) { // on one field: it takes a while to get there
    ChangeHp();
    WaitForTheirMoment();
    StrengthenAttacksByHp();
    KeepSealsForWhenAllSeemsLost();
    MakeSpecialCardsOfAHand();
}
