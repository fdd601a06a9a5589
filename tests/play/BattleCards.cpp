// Hand cards under a finger, and what is seen of special ones.
#include "BattleField.h"
#include "battle/rules/card/DummyLine.h"
#include "battle/rules/card/SpecialObject.h"
#include "engine/core/Screen.h"
#include "engine/draw/Image.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Scenes.h"
#include "framework/util/Util.h"

using namespace Game;

namespace {
struct BattleCards : BattleField {
    BattleCards() { Screen::SetSize({720, 1280}); } // its ways are pixels
    void SetUp() override {
        BattleField::SetUp();
        StartQuest(); // four units: the last place is empty
        // A failed ASSERT in SetUp keeps the test's body from running on a field that is not
        // ready.
        ASSERT_TRUE(StepUntil([] { return (*BattleScene::enemyLogic)->GetPlaying(); }));
        (*BattleScene::enemyLogic)->PlayEnd();
        // Starts the tests without skill states left over from the enemy's turn.
        BattleScene::user_skill_state->clear();
        BattleScene::enemy_skill_state->clear();
        Step(30);
    }

    static Ref<CardDeck> Hand(int slot) { return Battle()->deck_list.at(size_t(slot)); }
    static Vector2 PlaceOf(int slot) { return Hand(slot)->Object()->At(); }
    static size_t CardsIn(int pos) { return BattleScene::Unit(pos, false)->hand_list.size(); }
    static bool IsShown(const std::string& path) { return Kesh::Util::Find(Battle()->UICanvas, path)->IsActive(); }

    // Sends the touch without a step, so the first Pull comes before a frame has passed.
    void Take(int slot) {
        _from = ScreenPointOf(*Hand(slot)->Object());
        Send(PointerInput{PointerInput::Phase::down, 1, _from});
    }
    void Pull(Vector2 way) { // counted from where it was taken
        Send(PointerInput{PointerInput::Phase::move, 1, _from + way});
        Step();
        _at = _from + way;
    }
    // Lifts the finger where the last Pull left it.
    void LetGo() {
        Send(PointerInput{PointerInput::Phase::up, 1, _at});
        Step();
    }
    // Whether the card was played, and another one drawn in its place. One that was not is back soon.
    bool Drop(int slot, Vector2 way) {
        const auto card = Hand(slot)->cardData;
        const Vector2 place = PlaceOf(slot);
        Take(slot);
        Pull(way);
        LetGo();
        // The card in the slot is compared right after the release, so the next one has to be
        // drawn within that step. The 30 steps after it give the slot time to settle, and its
        // place must be the old one whether the card was played or not.
        const bool isPlayed = Hand(slot)->cardData != card;
        Step(30);
        EXPECT_EQ(PlaceOf(slot), place);
        return isPlayed;
    }

    void FollowTheFinger();
    void FallWhereTheyMay();
    void AskToBeTaken();
    void HaveAllTheirEffects();
    void ComeAnewWhileTheLastOneGoes();
    void StayWhenTheBattleEnds();

private:
    // Where the finger went down and where it was last pulled to, in screen pixels. Ways are added
    // to the first, so two Pulls in a row do not add up.
    Vector2 _from, _at;
};

void BattleCards::FollowTheFinger() {
    const Vector2 place = PlaceOf(1);
    Take(1);
    Pull({3, -4});
    EXPECT_EQ(PlaceOf(1), place + Vector2(3, -4)) << "in the same frame, from the first step on";
    // The guide above the card shows at 34 pixels up, but the one at the target needs 35. Slots
    // count from 0 and names from 1, so slot 1 is "CardDeckMat2", and straight above it stands
    // unit 2 with "guide3".
    Pull({0, -34});
    EXPECT_TRUE(IsShown("CardDeckMat2/Effect_guide"));
    EXPECT_FALSE(IsShown("CardGuide2/guide3"));
    Pull({0, -35});
    EXPECT_TRUE(IsShown("CardGuide2/guide3"));
    EXPECT_TRUE(IsShown("CardSetBase3/Guide_effect"));
    Pull({170, -200});
    EXPECT_FALSE(IsShown("CardGuide2/guide5")) << "nobody stands there";
    // Back at its start the card is let go without being played, so the same one must return to
    // its place.
    Pull({0, 0});
    LetGo();
    EXPECT_FALSE(IsShown("CardDeckMat2/Effect_guide"));
    Step(30);
    EXPECT_EQ(PlaceOf(1), place);
}

void BattleCards::FallWhereTheyMay() {
    const size_t before = CardsIn(2);
    // The limit for playing a card lies between 29 and 30 pixels up. Pulling down does not play
    // it, however far.
    EXPECT_FALSE(Drop(1, {0, -29}));
    EXPECT_EQ(CardsIn(2), before);
    EXPECT_TRUE(Drop(1, {0, -30}));
    EXPECT_EQ(CardsIn(2), before + 1);
    EXPECT_FALSE(Drop(1, {0, 150}));
    // Straight up, slots 0, 1 and 2 reach units 1, 2 and 3, and 110 pixels to the side is one
    // place further. From slot 2 that is place 4, which is empty, and from slot 0 to the left it
    // is unit 0.
    EXPECT_FALSE(Drop(2, {110, -220})) << "nobody stands there";

    EXPECT_TRUE(Drop(0, {-110, -220}));
    EXPECT_EQ(CardsIn(0), 1u);
    SpecialObject::LockCard(4, false, 0, nullptr);
    EXPECT_FALSE(Battle()->dummyLine->IsOpen(4)) << "an empty place never opens";

    const auto card = Hand(0)->cardData; // another window comes to the front
    Take(0);
    Pull({30, -220});
    // Losing the focus ends the drag as a release would: the card falls on unit 1, above slot 0.
    // The real release comes afterwards and must not play a second card, so the count stays at 1.
    Send(FocusInput{false});
    Step();
    EXPECT_NE(Hand(0)->cardData, card);
    EXPECT_EQ(CardsIn(1), 1u);
    LetGo();
    EXPECT_EQ(CardsIn(1), 1u);
}

void BattleCards::AskToBeTaken() {
    // A card asks by its running animator.
    const auto isAsking = [](int slot) { return Hand(slot)->Object()->Get<Animator>()->IsEnabled(); };
    EXPECT_FALSE(isAsking(0));
    // After 300 steps without a touch the cards ask. Taking one of them must quiet the others as
    // well.
    Step(5 * 60);
    EXPECT_TRUE(isAsking(0) && isAsking(2));
    Take(1);
    Step(2);
    EXPECT_FALSE(isAsking(0) || isAsking(1) || isAsking(2));
    // A held card is half as large again, and its size is back with the release, without waiting
    // for steps.
    EXPECT_EQ(Hand(1)->Object()->Scale().x, 1.5f);
    LetGo();
    EXPECT_EQ(Hand(1)->Object()->Scale().x, 1);
}

void BattleCards::StayWhenTheBattleEnds() {
    const auto card = Hand(1)->cardData;
    const Vector2 place = PlaceOf(1);
    Take(1);
    Pull({0, -200});
    // Puts the card back at once while the finger is still down. The release that follows must not
    // play it, and neither does a new drag, although a unit stands above slot 2.
    Battle()->EndCardDrag();
    EXPECT_EQ(PlaceOf(1), place);
    LetGo();
    EXPECT_EQ(Hand(1)->cardData, card);
    EXPECT_FALSE(Drop(2, {0, -200}));
}

// Each of these needs objects by their names, and fails without them.
void BattleCards::HaveAllTheirEffects() {
    // Runs through both sides and all five places, the empty one included. Most calls have no
    // check of their own: they pass by not failing.
    for (bool enemy : {false, true}) {
        for (int pos = 0; pos < 5; ++pos) {
            for (int step = 0; step < 5; ++step) {
                SpecialCard::BombSet(pos, enemy, step, nullptr);
                SpecialCard::AttackWall(pos, enemy, step, nullptr, true);
                SpecialCard::AttackTrap(pos, enemy, step, nullptr);
                SpecialCard::AttackRefresh(pos, enemy, step, nullptr);
                // The halving is done in whole numbers: steps 0 to 4 give 1, 1, 0.9, 0.9 and 0.8,
                // while the second argument alternates between 1 and 2.
                SpecialObject::SetAura(pos, 1 + step % 2, 1 - 0.1 * (step / 2), enemy, step == 3);
                SpecialObject::SetMagicCircleChange(pos, enemy, step + 1);
                SpecialObject::SetEmphasis({pos, step}, 1, enemy);
                Step(20);
            }
            SpecialObject::LockCharacter(pos, enemy, 1, nullptr);
            SpecialObject::LockCharacter(pos, enemy, 0, nullptr);
            SpecialObject::SetAmplification(pos, 1.5, 0.5, enemy);
            SpecialObject::SetSpGaugeEffect(pos, enemy);
        }
        const std::string hand = enemy ? "CardDeck_enemy" : "CardDeck";
        // With all six types on, the single signs give way to one common sign. Switching off type
        // 1 has to undo that: the common sign goes, the sign for the bomb stays away, and the one
        // for the wall comes back.
        for (int type = 1; type <= 6; ++type) SpecialObject::SetProbabilityEffect(enemy, type, true, true);
        EXPECT_TRUE(Scenes::Find(hand + "/SpecialCardOddsEffect/OddsUp_All"));
        EXPECT_FALSE(Scenes::Find(hand + "/SpecialCardOddsEffect/OddsUp_Wall")) << "one sign for all of them";
        SpecialObject::SetProbabilityEffect(enemy, 1, true, false);
        EXPECT_FALSE(Scenes::Find(hand + "/SpecialCardOddsEffect/OddsUp_All"));
        EXPECT_FALSE(Scenes::Find(hand + "/SpecialCardOddsEffect/OddsUp_Bomb"));
        EXPECT_TRUE(Scenes::Find(hand + "/SpecialCardOddsEffect/OddsUp_Wall"));
        for (int type = 0; type < 10; ++type) {
            const auto card = SpecialCard::SpecialCardType(type);
            SpecialObject::SetProbabilityEffect(enemy, type, false, true);
            SpecialObject::SetGaugeState(card, true, enemy, type);
            SpecialObject::SetGaugeState(card, false, enemy, 0);
            if (type >= 1 && type <= 7) SpecialCard::SpecialCardAnim(card, enemy, nullptr);
        }
        for (int type = 0; type < 3; ++type)
            for (int damage : {-50, 50}) SpecialObject::SetGaugeAnime(damage, enemy, nullptr, type);
        SpecialObject::SetEffectAttack(100, enemy);
    }
    // Long enough for the numbers that pop up to end and be removed.
    Step(200);
    EXPECT_FALSE(Scenes::Find("attackPoint")) << "what pops up goes again";
}

void BattleCards::ComeAnewWhileTheLastOneGoes() {
    const auto find = [](const char* effect) {
        return Kesh::Util::Find(BattleScene::Unit(1, false)->Object(), effect);
    };
    // The new wall comes at different moments of the old one's end: at once, after 10 steps and
    // after 25. Whatever the old one still had to fade or hide must not touch the new one, which
    // has to stand there fully opaque 120 steps later.
    for (int frames : {0, 10, 25}) { // the old wall is hit, and then it falls
        SpecialCard::AttackWall(1, false, 3, nullptr, true);
        Step(frames);
        SpecialCard::AttackWall(1, false, 1, nullptr, true);
        Step(120);
        EXPECT_TRUE(find("Skill_wall")->IsActive()) << frames;
        EXPECT_EQ(find("Skill_wall/Wall")->Get<Image>()->color->a, 1) << frames;
    }
    // The callback would go on to the next stage of the bomb. The bomb is taken away five steps
    // later, so a callback that is still due must not bring it back.
    SpecialCard::BombSet(1, false, 1, {this, [] { SpecialCard::BombSet(1, false, 2, nullptr); }});
    Step(5);
    SpecialCard::BombSet(1, false, 4, nullptr);
    Step(120);
    EXPECT_FALSE(find("Skill_bom")->IsActive()) << "a bomb that was taken away does not fly";
}
} // namespace

// The order counts. The second part expects exact numbers of cards on units 0 and 1, which nothing
// may have been dropped on before. The last part ends the dragging for good, so nothing that plays
// a card can follow it.
TEST_F(BattleCards, DoWhatTheyShould) { // on one field: it takes a while to get there
    FollowTheFinger();
    FallWhereTheyMay();
    AskToBeTaken();
    HaveAllTheirEffects();
    ComeAnewWhileTheLastOneGoes();
    StayWhenTheBattleEnds();
}
