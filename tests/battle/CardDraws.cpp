// Cards as they are drawn, named and shown.
#include "battle/scene/BattleScene.h"
#include "engine/data/EnumNames.h"
#include "engine/motion/Animator.h"
#include "engine/time/Random.h"
#include "harness/TestGame.h"

#include <fmt/format.h>

using namespace Game;

namespace {
// Skill states as kind:parameter:uses.
SkillBase::StateList StatesOf(const std::string& text) {
    SkillBase::StateList states;
    std::istringstream words(text);
    char colon;
    // The loop ends when no further number can be read, so an empty text gives no states; the
    // character read in between swallows the colon.
    for (int kind; words >> kind;) {
        auto& state = states.emplace_back(std::make_shared<SkillBase::SkillState>());
        state->skill_kind = SkillBase::SKILL_ID(kind);
        words >> colon >> state->param0 >> colon >> state->count;
    }
    return states;
}
// Writes the same form that StatesOf reads, so what is left of the states can be compared as text.
std::string TextOf(const SkillBase::StateList& states) {
    std::string text;
    for (auto& state : states)
        text += fmt::format("{}{}:{}:{}", text.empty() ? "" : " ", int(state->skill_kind), state->param0, state->count);
    return text;
}
} // namespace

using CardDraws = TestGame;

// Each row sets the states of a side, draws with a fixed roll and compares both the type and the
// uses that remain. A state whose last use is spent disappears from the list.
TEST_F(CardDraws, SkillsChangeTheOdds) {
    // Without skills the rolls below 12000 give a special card. With 2001 and 500 the bomb reaches
    // up to 2499 and poison begins at 2500. With 2007 and 250 the limit rises to 12300, as 250 is
    // dealt out in three steps of 100.
    struct {
        const char* states;
        int roll;
        const char *drawn, *left;
    } const cases[] = {
        {"", 0, "Bomb", ""},
        {"", 11999, "AttackDown", ""},
        {"", 12000, "None", ""},
        // less of one type moves the others down, and costs a use whatever is drawn
        {"2017:2500:1", 4000, "Trap", ""},
        {"2017:2500:2", 10000, "None", "2017:2500:1"},
        // more of one type: only a draw of that type costs a use
        {"2001:500:2", 2499, "Bomb", "2001:500:1"},
        {"2001:500:2", 2500, "Poison", "2001:500:2"},
        // what is meant for all is dealt out in steps of 100
        {"2007:250:3", 2099, "Bomb", "2007:250:2"},
        {"2007:250:3", 12299, "AttackDown", "2007:250:2"},
        {"2007:250:3", 12300, "None", "2007:250:3"},
        {"2107:700:9", 2199, "Bomb", "2107:700:8"},
        {"2114:600:9", 11400, "None", "2114:600:8"},
        // a roll of its own comes first, and the usual one goes on with the same number
        {"2009:1000:1", 4999, "Poison", ""},
        {"2009:1000:2", 5000, "Wall", "2009:1000:1"},
        {"2009:1000:1 2009:500:1 2002:400:1", 5499, "Poison", ""},
        // one type for certain, one skill after the other
        {"6101:4:1 6101:2:1", 99999, "Trap", "6101:2:1"},
        {"6101:4:1 2009:1000:3", 0, "Trap", "2009:1000:2"},
        {"1001:200:3", 0, "Bomb", "1001:200:3"},
    };
    for (auto& [states, roll, drawn, left] : cases) {
        SCOPED_TRACE(fmt::format("{} with {}", states, roll));
        // The same roll must give the same card on both sides.
        for (bool enemy : {false, true}) {
            auto& side = BattleScene::GetSkillState(enemy);
            side = StatesOf(states);
            EXPECT_EQ(NameOf(CardDeck::SpecialCardDrawCheck(roll, enemy, false)), drawn);
            EXPECT_EQ(TextOf(side), left);
            // The draw above has spent uses, so the states are built anew before the draw that
            // must leave them alone.
            side = StatesOf(states);
            CardDeck::SpecialCardDrawCheck(roll, enemy, true);
            EXPECT_EQ(TextOf(side), states) << "the first hands cost no uses";
        }
    }
}

TEST_F(CardDraws, ACardOfTheOtherPlayerCostsItsSkillsTheSameUses) {
    // The type on the card tells which skills pay: a card of type 2 costs 2002 and 2007 a use and
    // leaves 2001 alone, and a card of type 4 uses up the first 6101 but not the second.
    struct {
        const char *states, *card, *left;
    } const cases[] = {
        {"2017:2500:2 2108:100:1 2009:1000:1 2101:300:2", "r_5_0", "2017:2500:1 2101:300:1"},
        {"2001:500:1 2002:500:1 2007:100:2", "r_5_2", "2001:500:1 2007:100:1"},
        {"2001:500:1 6101:4:1 6101:2:1", "r_5_4", "2001:500:1 6101:2:1"},
    };
    for (auto& [states, card, left] : cases) {
        auto& side = BattleScene::GetSkillState(true);
        side = StatesOf(states);
        const auto drawn = CardDeck::GetCardData(card);
        // With true as the last argument the card is looked at without any cost, so the second
        // call can start from the same states and spend them.
        EXPECT_EQ(CardDeck::SpecialCardMarkCheck(*drawn, true, true), drawn->SpecialType());
        EXPECT_EQ(TextOf(side), states);
        EXPECT_EQ(CardDeck::SpecialCardMarkCheck(*drawn, true, false), drawn->SpecialType());
        EXPECT_EQ(TextOf(side), left) << states;
    }
}

TEST_F(CardDraws, ACardIsDrawnFromThreeNumbers) {
    const auto hand = SceneObject::Make("Hand");
    hand->Add<Animator>();
    const auto card = hand->Add<CardDeck>();
    // The first two numbers choose colour and number, the third the special type. Two halves hit
    // the middle, yellow and 5, while 0.05 gives type 3 and 0.99 no type at all.
    struct {
        std::vector<double> draws;
        const char* name;
    } const cases[] = {{{0, 0, 0}, "r_1_1"}, {{0.99, 0.99, 0.99}, "p_9_0"}, {{0.5, 0.5, 0.05}, "y_5_3"}};
    for (auto& [draws, name] : cases) {
        // The numbers must be laid out before SetCard, which draws them.
        Random::Script(draws);
        card->SetCard(true);
        EXPECT_EQ(CardDeck::GetCardName(*card->cardData), name);
    }
}

TEST_F(CardDraws, NamesMayComeFromAnywhere) {
    // A name that cannot be read gives zeros instead of an error: an unknown letter or two letters
    // make suit 0, and a number that is too large becomes 0. A negative type is kept as it is.
    struct {
        const char* name;
        int suit, no, type;
        bool isSpecial = true;
    } const cases[] = {{"b_1_0", 2, 1, 0}, {"p_9_6", 5, 9, 6}, {"g_7", 4, 7, 0, false}, {"x_5_3", 0, 5, 3},
        {"", 0, 0, 0, false}, {"r", 1, 0, 0, false}, {"rb_?_", 0, 0, 0}, {"r_99999999999_-1_5", 1, 0, -1}};
    for (auto& [name, suit, no, type, isSpecial] : cases) {
        SCOPED_TRACE(name);
        const auto card = CardDeck::GetCardData(name);
        EXPECT_EQ(card->suit, suit);
        EXPECT_EQ(card->no, no);
        EXPECT_EQ(int(card->SpecialType()), type);
        // The parameter exists as soon as the name has a third part, even one that is 0 or empty.
        // SpecialType gives 0 in either case, so this has to be checked on its own.
        EXPECT_EQ(bool(card->specialCardParam), isSpecial);
        EXPECT_FALSE(CardDeck::GetSpecialCardImage(card.get()));
    }
    // An untouched card and a missing one are answered with nothing, so callers need not ask
    // first.
    EXPECT_EQ(CardDeck::GetCardName(CardData()), "");
    EXPECT_FALSE(CardDeck::GetCardImage(nullptr));
}
