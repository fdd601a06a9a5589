// Pictures of every moment of a battle, for somebody to look at: FILM=build/film ./test BattleFilm
#include "BattleField.h"
#include "battle/rules/card/SpecialObject.h"
#include "battle/rules/unit/SkillGauge.h"
#include "battle/scene/Typography.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"
#include "harness/BattleStage.h"

using namespace Game;
using Attribute = GameSocket::DamageAttribute;
using SkillKind = SkillBase::SKILL_ID;
using CardType = SpecialCard::SpecialCardType;

namespace {
const BattleStage::Side villagers{
    "", {{"ポルカ", 38}, {"ルネッタ", 46}, {"ミルカ", 44}, {"ホムラ", 42}, {"ミスズ", 40}}, 1};
const BattleStage::Side dream{"九つ目の灯の夢",
    {{"セラフィオン", 55}, {"イグラード", 55}, {"ヴァルゼーン", 55}, {"グリフェオン", 55}, {"スイリュウ", 55}}, 0};
// HandOfFour lays its four cards at position 1, so ルネッタ+ has to stay second here.
const BattleStage::Side heroes{
    "", {{"ポルカ+", 44}, {"ルネッタ+", 62}, {"ミルカ+", 52}, {"ホムラ+", 50}, {"ミスズ+", 51}}, 1};
const BattleStage::Side merchants{"値切り三段",
    {{"ニャラ+", 56}, {"レイラント+", 62}, {"グリフェオン+", 70}, {"ジャリール+", 62}, {"ネフェド+", 56}}, 2};
const BattleStage::Side fires{"", {{"ヘルガ", 50}, {"ポルカ", 38}, {"ミルカ", 44}, {"ホムラ", 42}, {"ガルド", 50}}, 0};

// Each test begins a battle, stages its moments through BattleStage and films them after measured
// waits. Enter, Begin and Hurt hide the base's versions and take other arguments.
struct BattleFilm : BattleField {
    void SetUp() override {
        const char* folder = getenv("FILM");
        // Skipping in SetUp keeps the test body from running too.
        if (!folder) GTEST_SKIP() << "nobody wants to see it";
        // Copied, because the pointer from getenv may no longer be valid once the variable is
        // removed.
        const std::string wish = folder;
        unsetenv("FILM"); // on the way there
        BattleField::SetUp();
        setenv("FILM", wish.c_str(), 1);
    }

    // Stops as soon as the field is open, so the opening can still be filmed; Begin goes on until
    // play has started.
    void Enter(const BattleStage::Side& own, const BattleStage::Side& other, int region) {
        BattleStage::Take(own);
        BattleStage::Meet(other, region);
        ASSERT_TRUE(WaitUntil(BattleStage::IsOpen));
    }
    void Begin(const BattleStage::Side& own, const BattleStage::Side& other, int region) {
        Enter(own, other, region);
        ASSERT_TRUE(StepUntil(BattleStage::IsPlaying));
        Wait(0.5f);
        Battle()->GuideDeck(-1);
    }
    // Turns seconds into steps at 60 a second, rounded to the nearest: 0.07 becomes 4 steps, 0.35
    // becomes 21.
    void Wait(float seconds) { Step(int(std::lround(seconds * 60))); }

    // So many seconds after what has just happened.
    void Shoot(const std::string& name, float after = 0) {
        Wait(after);
        Film(name);
    }
    // `part` is a share of the full HP, not of what is left, so 1 ends any battle still going on.
    void Hurt(bool enemy, float part) {
        const auto hp = enemy ? Battle()->EnemyHp : Battle()->UserHp;
        Battle()->SetDamage(int(float(hp->GetMaxLife()) * part), enemy, Attribute::OTHER);
    }

    // The moment in which a battle is decided, picture by picture. `strike` finds both sides with so many HP of 10,000.
    void Decide(const std::string& how, int own, int other, const std::function<void()>& strike) {
        Begin(fires, dream, 1);
        // Sets both sides to the same full HP whoever is on the field, so that `own` and `other`
        // are exact: 8000 and 300 mean damage of 2000 and 9700.
        for (auto& hp : {Battle()->UserHp, Battle()->EnemyHp}) hp->InitHpInfo(10000, 10000);
        Battle()->SetDamage(10000 - own, false, Attribute::OTHER);
        Battle()->SetDamage(10000 - other, true, Attribute::OTHER);
        strike();
        // `strike` may only set things going, so the pictures wait until a winner is really set.
        ASSERT_TRUE(StepUntil([] { return Battle()->winnerState != BattleScene::WINNER_STATE::NON; })) << how;
        // Fourteen pictures a tenth of a second apart, from "hit-00" to "hit-13", cover the first
        // 1.3 seconds after the decision.
        for (int tenth = 0; tenth < 14; ++tenth) Shoot(Format("{0}-{1:00}", how, tenth)), Wait(0.1f);
    }

    void Dragging();
    void Circles();
    void Chains();
    void SpecialCards();
    void HandOfFour();
    void SkillNames();
    void Cutins();
};

// Fills both sides with unfinished circles, then drags the third card of the hand with a finger,
// from touch to hit.
void BattleFilm::Dragging() {
    BattleStage::Hold({"b_4_0", "g_9_1", "r_7_0"});
    for (auto [pos, card] :
        {std::pair(0, "p_4_0"), {0, "p_9_0"}, {1, "r_2_0"}, {2, "b_7_0"}, {2, "y_8_0"}, {4, "g_5_0"}})
        BattleStage::Lay(pos, true, {card}), Wait(0.4f);
    for (auto [pos, card] : {std::pair(1, "b_3_0"), {3, "r_5_0"}, {3, "r_6_0"}, {4, "g_8_0"}, {4, "b_8_0"}})
        BattleStage::Lay(pos, false, {card}), Wait(0.4f);
    Shoot("hints", 0.3f);
    const Vector2 from = ScreenPointOf("CardDeck/CardDeckBase3");
    const float unit = Canvas::Scale();
    Send(PointerInput{PointerInput::Phase::down, 1, from});
    Shoot("card-taken", 0.05f);
    for (float way : {10.f, 20.f, 30.f, 40.f}) {
        // The offsets are in canvas units and scaled to the screen. Several small moves make it a
        // drag: at 40 along y the finger is 4 to the side.
        Send(PointerInput{PointerInput::Phase::move, 1, from - Vector2(way * 0.1f, way) * unit});
        Step();
    }
    Shoot("card-aimed", 0.4f);
    // Lets go exactly where the last move ended, so the aim just filmed is the one that counts.
    Send(PointerInput{PointerInput::Phase::up, 1, from - Vector2(4, 40) * unit});
    Shoot("card-flies", 0.07f);
    Shoot("circle-complete", 0.2f);
    Shoot("unit-strikes", 0.4f);
    Shoot("hit", 0.22f);
    Wait(3);
}

void BattleFilm::Circles() {
    // The run in one colour goes around the end: 8, 9, then 1.
    const std::pair<const char*, std::vector<std::string>> circles[] = {{"same-number", {"r_5_0", "b_5_0", "y_5_0"}},
        {"run", {"b_3_0", "r_4_0", "b_5_0"}}, {"one-colour", {"r_2_0", "r_9_0", "r_5_0"}},
        {"run-in-one-colour", {"g_1_0", "g_9_0", "g_8_0"}}, {"skill-hand", {"r_2_0", "b_4_0", "y_6_0"}}};
    // Belongs to `circles` entry by entry, so both lists must keep the same length. Place 0 comes
    // twice, and the four seconds after each circle leave time for the first to be over.
    const int places[] = {0, 3, 0, 4, 2};
    for (size_t i = 0; i < std::size(circles); ++i) {
        BattleStage::Lay(places[i], false, circles[i].second);
        Shoot(std::string("circle-") + circles[i].first, 0.3f);
        Wait(4);
    }
    BattleScene::Unit(2, false)->spGauge->AddVal(100);
    Shoot("full-gauge", 0.6f);
}

// Five units attack in turn, each before the chain has ended, until their combination strikes;
// then the opponent answers.
void BattleFilm::Chains() {
    for (int count = 1; count <= 5; ++count) {
        BattleStage::Lay(count - 1, false, {"r_4_0", "r_5_0", "r_6_0"});
        Shoot(Format("chain-of-{0}", count), 0.95f);
    }
    Shoot("combination-gathers", 0.9f);
    // Waits for the arrow itself rather than for a fixed time, so that the next two shots are
    // timed from its appearance.
    ASSERT_TRUE(StepUntil([] { return bool(Scenes::Find("lightarrow_collabo")); }));
    Shoot("combination-strikes", 0.15f);
    Shoot("combination-hits", 0.25f);
    Wait(2);
    // Plenty of HP, as a defeat by the four circles that follow would end the battle before it is
    // filmed.
    Battle()->UserHp->InitHpInfo(30000, 30000);
    for (int pos = 1; pos < 5; ++pos) BattleStage::Lay(pos, true, {"y_4_0", "y_5_0", "y_6_0"}), Wait(0.2f);
    Shoot("opponent-attacks", 0.3f);
}

void BattleFilm::SpecialCards() {
    // Completes a circle of three 3s whose middle card carries the special kind as the last part
    // of its name, then films the effect after `after` seconds.
    const auto set = [this](int pos, bool enemy, CardType type, const std::string& name, float after) {
        BattleStage::Lay(pos, enemy, {"b_3_0", Format("r_3_{0}", int(type)), "y_3_0"});
        Shoot(name, after);
        Wait(2.5f);
    };
    set(0, false, CardType::Bomb, "bomb-set", 1.3f);
    // The opponent keeps laying cards until the bomb has left the list for position 0. r_5 and b_1
    // share neither colour nor number.
    for (int i = 0; !SpecialCard::GetSpecialStateList(0, true)->empty(); ++i)
        BattleStage::Lay(1, true, {i % 2 ? "b_1_0" : "r_5_0"}), Wait(0.1f);
    Shoot("bomb-swells", 0.35f);
    Shoot("bomb-explodes", 0.4f);
    Wait(2);
    set(1, false, CardType::Poison, "poison-set", 1.3f);
    set(2, false, CardType::Wall, "wall-set", 1.3f);
    set(3, false, CardType::Trap, "trap-set", 1.3f);
    set(4, false, CardType::AttackDown, "attack-down-set", 1.3f);
    set(0, true, CardType::AttackUp, "attack-up", 1.3f);
    set(2, true, CardType::Wall, "opponent-strikes-a-wall", 0.15f);
    set(3, true, CardType::Poison, "trap-springs", 0.15f);
    set(1, true, CardType::Release, "release", 0.5f);
}

void BattleFilm::HandOfFour() {
    // Three cards in a row would complete a circle elsewhere; this unit waits for the 6 as its
    // fourth.
    BattleStage::Lay(1, false, {"b_3_0", "g_4_0", "y_5_0"});
    Shoot("three-of-four", 0.6f);
    BattleStage::Lay(1, false, {"r_6_0"});
    Shoot("circle-of-four", 0.3f);
    Wait(4);
}

void BattleFilm::SkillNames() {
    using enum SkillBase::SKILL_ID;
    int i = 0;
    for (SkillKind kind : {ACTIVE_HEAL1, ACTIVE_DRAIN1, ACTIVE_ATTACKUP1, ACTIVE_DAMAGE1, ACTIVE_COUNTER1,
             ACTIVE_DOUBLEATTACK, ACTIVE_ATTACKDOWN1, ACTIVE_DAMAGEDOWN, ACTIVE_DAMAGELIMIT, ACTIVE_DAMAGECUT,
             ACTIVE_PROBABILITYUP1, ACTIVE_PROBABILITYUP7, ACTIVE_PROBABILITYDOWN1, ACTIVE_PROBABILITYDOWN7,
             ACTIVE_SPECIALINVALID, ACTIVE_PREVENT1, ACTIVE_HANDPREVENT1, ACTIVE_HANDCHANGE1, ACTIVE_CHARGEUP1,
             ACTIVE_INVALIDHEAL, ACTIVE_REVERSEWALL}) {
        // The side alternates with i, so two names in a row appear on opposite sides and fit into
        // one picture.
        Typography::SetTypoItem(kind, i % 6, i % 2, nullptr);
        // Films after every second name. The number of kinds is odd, so the last one has no
        // partner and needs its own condition; a kind added behind it must take over that place.
        if (++i % 2 == 0 || kind == ACTIVE_REVERSEWALL) Shoot("skill-names", 0.35f), Wait(1);
    }
}

void BattleFilm::Cutins() {
    constexpr int skill = 10013; // fired once in a battle
    SkillBase::SkillFunc(1, 2, skill, {}, false, false);
    Shoot("cutin-sweeps-in", 0.12f);
    Shoot("cutin", 0.4f);
    Wait(2);
    SkillBase::SkillFunc(2, 3, skill, {}, false, true);
    Shoot("opponents-cutin", 0.5f);
    Wait(2);
}
} // namespace

TEST_F(BattleFilm, FromTheOpeningToTheVictory) {
    // Enter instead of Begin, which would step past the opening that the next shots are after.
    Enter(villagers, dream, 5);
    Shoot("line-of-light", 0.2f);
    Shoot("leaders-meet", 0.25f);
    Shoot("windows-open", 0.5f);
    Shoot("opening", 1);
    ASSERT_TRUE(StepUntil(BattleStage::IsPlaying));
    Shoot("field", 0.3f);
    Tap("UICanvas/ReturnMenu");
    Shoot("menu", 0.4f);
    Tap("ButtonNo");
    Dragging();
    Circles();
    Hurt(true, 1);
    Shoot("victory-falls-in", 1.15f);
    Shoot("victory", 1.2f);
}

TEST_F(BattleFilm, ChainsUpToADefeat) {
    Begin(fires, merchants, 1);
    Chains();
    Wait(7);
    // Back to a known 10,000: the hits below leave about 2,200, then about 800, then nothing.
    Battle()->UserHp->InitHpInfo(10000, 10000);
    Hurt(false, 0.78f);
    Shoot("few-hp", 0.5f);
    Hurt(false, 0.14f);
    Shoot("hardly-any-hp", 0.5f);
    Hurt(false, 1);
    Shoot("defeat", 2.4f);
}

TEST_F(BattleFilm, SkillsAndSpecialCardsUpToADraw) {
    Begin(heroes, merchants, 3);
    HandOfFour();
    SpecialCards();
    SkillNames();
    Cutins();
    // Jumps the clock ahead instead of playing nearly four minutes; only the rest down to 0:05 is
    // stepped through.
    Clock::SetNow(Clock::Now() + std::chrono::seconds(230));
    ASSERT_TRUE(StepUntil([this] { return Shows("0:05"); }));
    Shoot("last-seconds", 0.05f);
    // Called directly, so the picture of a draw doesn't depend on the HP that the scenes before
    // have left.
    Battle()->DispDrawDialog();
    Shoot("draw", 1.5f);
}

TEST_F(BattleFilm, WhatDecides) {
    const auto attack = [](int pos, bool enemy) { BattleStage::Lay(pos, enemy, {"r_4_0", "r_5_0", "r_6_0"}); };
    // Leaves hardly a second on the clock of a battle that Decide has just begun.
    const auto endTime = [] { Clock::SetNow(Clock::Now() + std::chrono::seconds(299)); };
    Decide("hit", 8000, 300, [&] { attack(1, false); });
    Decide("defeat", 300, 8000, [&] { attack(2, true); }); // who waits for no fourth card
    Decide("chain", 8000, 10000, [&] {
        for (int pos = 0; pos < 5; ++pos) attack(pos, false), Wait(0.2f);
        ASSERT_TRUE(StepUntil([] { return bool(Scenes::Find("lightarrow_collabo")); }));
        // Lowered only once the combination is on its way, so that the single hits before it can't
        // decide the battle.
        Battle()->EnemyHp->InitHpInfo(10000, 2000);
        attack(2, false); // hits a little later
    });
    // 250 damage against the 100 HP that are left.
    Decide("skill", 8000, 100, [] { Battle()->AddDamage(1, 250, false); });
    Decide("poison", 8000, 10000, [&] {
        BattleStage::Lay(1, false, {"b_3_0", Format("r_3_{0}", int(CardType::Poison)), "y_3_0"});
        Wait(2);
        // Set after the poisoned circle has had two seconds to strike, so that the poison, set off
        // by the next card at that place, takes the last 3 HP.
        Battle()->EnemyHp->InitHpInfo(10000, 3);
        BattleStage::Lay(1, true, {"b_1_0"});
    });
    Decide("bomb", 8000, 10000, [&] {
        BattleStage::Lay(0, false, {"b_3_0", Format("r_3_{0}", int(CardType::Bomb)), "y_3_0"});
        Wait(2);
        // Again lowered only after the circle itself has hit, which leaves the last 30 HP to the
        // bomb.
        Battle()->EnemyHp->InitHpInfo(10000, 30);
        for (int i = 0; !SpecialCard::GetSpecialStateList(0, true)->empty(); ++i)
            BattleStage::Lay(1, true, {i % 2 ? "b_1_0" : "r_5_0"}), Wait(0.1f);
    });
    Decide("time-won", 8000, 5000, endTime);
    Decide("time-drawn", 8000, 8000, [&] {
        endTime();
        Battle()->EnemyHp->InitHpInfo(10000, 8000); // some heal themselves
    });
}
