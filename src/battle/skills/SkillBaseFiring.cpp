/*
 * Decides when played cards fire a skill, sends it out, and carries out a skill that was sent.
 * Hands are strings that HandsOf writes and CardOf reads; HandCheck tests a single card against
 * one, and the checks and hints build on it. For a complete hand, SkillCheck has Fired make a
 * copy, and Send lets the kind choose its values before the socket gets them. SkillFunc is the
 * other half: it finds the skill by its id, shows it and calls the kind's apply function with
 * those values.
 */
#include "battle/rules/unit/DeckCharacter.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/Typography.h"
#include "battle/skills/SkillSide.h"
#include "engine/motion/Animator.h"
#include "framework/util/Util.h"

namespace Game {

namespace {
// A hand is written with two letters a card: its colour, by its place in here, and its number. `m` is the colour of the
// first card. With a first number of 0, the others tell how they follow it: 1 the same, 2 rising, 3 falling.
constexpr std::string_view color_pre = "nrbygpm";
// The place of `m` in color_pre; the two have to change together.
constexpr int sameColour = 6;
constexpr int onceInBattle = 100; // the activate type of skills with a cut-in

struct HandCard {
    int colour, number;
};
HandCard CardOf(const std::string& skill_hand, size_t idx) {
    // `b3` reads as colour 2, number 3. The caller keeps idx below CountCards.
    return {int(color_pre.find(skill_hand[2 * idx])), skill_hand[2 * idx + 1] - '0'};
}

size_t CountCards(const std::string& skill_hand) {
    return skill_hand.size() / 2;
}

// The cards are this hand, or its beginning.
bool Begins(const std::string& skill_hand, const CardList& cards) {
    // Without cards the loop does not run, so any hand counts as begun and cards[0] is not
    // touched.
    for (size_t i = 0; i < cards.size(); ++i)
        if (!SkillBase::HandCheck(skill_hand, int(i), *cards[i], *cards[0])) return false;
    return true;
}

// Gives 0 for mixed suits and for no cards. all_of is true for an empty list, hence the second
// test before cards[0] is read.
int CommonSuit(const CardList& cards) {
    const bool isOne = std::ranges::all_of(cards, [&](const auto& card) { return card->suit == cards[0]->suit; });
    return isOne && !cards.empty() ? cards[0]->suit : 0;
}
} // namespace

// A single digit from 0 to 3 picks a relation for three cards: colour 1 and "2" give "r0r2r2". A
// higher digit gives one hand for each of the relations 011, 022 and 033. Longer digits are taken
// as the numbers themselves.
std::vector<std::string> SkillBase::HandsOf(int colour, const std::string& digits) {
    static const std::vector<std::string> relations{"000", "011", "022", "033"};
    std::vector<std::string> hands{digits};
    if (digits.size() == 1) {
        const auto relation = size_t(digits[0] - '0');
        if (relation < relations.size())
            hands = {relations[relation]};
        else
            hands.assign(relations.begin() + 1, relations.end()); // any that has one
    }
    // A colour out of range is pulled to the nearest end, `n` or `m`.
    const char letter = color_pre[size_t(std::clamp(colour, 0, sameColour))];
    for (auto& hand : hands) {
        std::string written;
        for (char digit : hand) written += {letter, digit};
        hand = written;
    }
    return hands;
}

bool SkillBase::HandCheck(const std::string& skill_hand, int idx, const CardData& card, const CardData& card0) {
    if (size_t(idx) >= CountCards(skill_hand)) return false;
    auto [colour, number] = CardOf(skill_hand, size_t(idx));
    if (idx > 0 && colour == sameColour) colour = card0.suit;
    // Colour 0 takes any suit, and so does `m` on the first card, which then sets the suit for the
    // rest.
    if (colour >= 1 && colour <= 5 && colour != card.suit) return false;
    // Only after a first number of 0 are 1 to 3 relations; otherwise they are plain numbers.
    // Distances run from the first card, so the third card of a rising hand is asked for two steps
    // from card0.
    if (idx > 0 && CardOf(skill_hand, 0).number == 0) {
        if (number == 1)
            number = card0.no;
        else if (number == 2)
            number = DeckCharacter::DistCard(card0.no, idx);
        else if (number == 3)
            number = DeckCharacter::DistCard(card0.no, -idx);
    }
    return number == 0 || number == card.no;
}

// A hand that has only been begun counts as well, and the result is its full length: two cards
// that begin a hand of three give 3.
int SkillBase::SkillHandCheck(const SkillData& skill, const CardList& card_list) {
    for (auto& hand : skill.skill_hand)
        if (Begins(hand, card_list)) return int(CountCards(hand));
    return 0;
}

int SkillBase::SkillHandCheck(const SkillList& skill_list, const CardList& card_list) {
    for (auto& skill : skill_list)
        if (const int count = SkillHandCheck(*skill, card_list); count > 0) return count;
    return 0;
}

CardList SkillBase::SkillHandHint(const SkillData& skill, const CardList& card_list) {
    CardList hints;
    for (auto& hand : skill.skill_hand) {
        // A hand that is already as long as the cards has no next card, and reading one would run
        // past its string.
        if (card_list.size() >= CountCards(hand) || !Begins(hand, card_list)) continue;
        const auto next = CardOf(hand, card_list.size());
        hints.push_back(std::make_shared<CardData>(next.colour, next.number));
    }
    return hints;
}

CardList SkillBase::SkillHandHint(const SkillList& skill_list, const CardList& card_list) {
    CardList hints;
    for (auto& skill : skill_list)
        for (auto& hint : SkillHandHint(*skill, card_list))
            if (std::ranges::none_of(hints, [&](const auto& known) { return known->no == hint->no; }))
                hints.push_back(hint);
    return hints;
}

// ---- firing

bool SkillBase::SkillCheck(Ref<DeckCharacter> character, const CardList& card_list, bool skill_up) {
    // Stops at the first skill that fires, so the cards send one skill at most, and the order of
    // skill_list decides which.
    return std::ranges::any_of(character->skill_list, [&](const auto& skill) {
        return SkillCheck(*skill, card_list, skill_up, character->set_pos, character->set_enemy);
    });
}

bool SkillBase::SkillCheck(SkillData& skill, const CardList& card_list, bool skill_up, int pos, bool enemy) {
    // Unlike in SkillHandCheck, a beginning is not enough: the hand must have exactly as many
    // cards as were played.
    const bool isComplete = std::ranges::any_of(skill.skill_hand,
        [&](const std::string& hand) { return CountCards(hand) == card_list.size() && Begins(hand, card_list); });
    if (!isComplete) return false;
    auto data = Fired(skill, CommonSuit(card_list), {}, skill_up);
    Send(data, data.skill_suit, pos, enemy);
    return true;
}

void SkillBase::PassiveSkill() {
    // Has to be filled before the units are gone through, because PrePassiveDeckSpecial takes the
    // slots it draws out of this list.
    if (auto scene = BattleScene::GetScene()) scene->deck_special_list = {0, 1, 2};
    for (bool enemy : {false, true})
        for (auto& unit : SkillSide(enemy).Units()) PassiveSkillCheck(unit);
}

void SkillBase::PassiveSkillCheck(Ref<DeckCharacter> dc) {
    // Skills of type 2 need no cards; they go out with their activate colour as the suit.
    for (auto& skill : dc->skill_list)
        if (skill->skill_type == 2) Send(*skill, skill->skill_activate_color, dc->set_pos, dc->set_enemy);
}

// Works on a copy, so the unit's own record keeps its hands and can fire again.
SkillBase::SkillData SkillBase::Fired(const SkillData& record, int suit, std::vector<int> values, bool skill_up) {
    auto data = record;
    data.skill_hand.clear();
    data.skill_suit = suit;
    data.val_param = std::move(values);
    data.skill_up = skill_up;
    return data;
}

// choose has to run before SendSkill, because what it puts into val_param travels with the
// message. apply can then use the chosen values without drawing again.
void SkillBase::Send(SkillData& data, int suit, int pos, bool enemy) {
    if (auto* choose = KindOf(data.skill_kind).choose) choose(data, pos, enemy);
    (*BattleScene::clientSocket)->SendSkill(pos, suit, data.skill_id, data.val_param, data.skill_up, enemy ? -1 : 0);
}

// ---- applying

void SkillBase::SkillFunc(int pos, int suit, int skill_no, std::vector<int> skill_param, bool skill_up, bool enemy) {
    auto unit = SkillSide(enemy).Unit(pos);
    if (!unit) return;
    auto skill = std::ranges::find(unit->skill_list, skill_no, [](const auto& known) { return known->skill_id; });
    if (skill == unit->skill_list.end()) return;
    // A reference to the unit's own skill, so clearing the hand below lasts, while the data made
    // by Fired is a copy.
    auto& record = **skill;
    // Only type 1 is shown on screen; the apply function further down runs for the other types as
    // well.
    if (record.skill_type == 1) {
        Typography::SetTypoItem(record.skill_kind, suit, enemy, nullptr);
        SkillEffect(pos, enemy);
        if (record.skill_activate_type == onceInBattle) {
            if (auto scene = BattleScene::GetScene()) scene->CutinSkillAnime(pos, suit, enemy, nullptr);
            record.skill_hand.clear(); // no cards fire it any more
            unit->ShowSkillHand();
        }
    }
    auto data = Fired(record, suit, std::move(skill_param), skill_up);
    if (auto* apply = KindOf(record.skill_kind).apply) apply(data, pos, enemy);
}

void SkillBase::SkillEffect(int pos, bool enemy) {
    auto scene = BattleScene::GetScene();
    if (!scene) return;
    auto unit = BattleScene::Unit(pos, enemy);
    auto flash = [&](std::string_view holder, std::string_view name) {
        auto object = Kesh::Util::Find(unit->Object(), holder);
        object->SetActive(true);
        auto animator =
            Kesh::Util::FindAndGetComponent<Animator>(object, fmt::format("{}{}", name, int(unit->spec->attribute)));
        animator->Object()->SetActive(true);
        // The object is switched on before the wait and off again in the callback, which holds its
        // own copy of the animator.
        scene->WaitAnime(animator, {animator, [animator] { animator->Object()->SetActive(false); }});
    };
    flash("Effect_skill_country", "skill_country0");
    if (enemy) flash("Effect_aura_country", "Chara_aura0");
}

} // namespace Game
