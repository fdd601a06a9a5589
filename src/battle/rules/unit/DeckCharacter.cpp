/*
 * Runs the rules of a unit's circle: a card comes in through SetCard, and CheckHand decides
 * whether it starts, joins, extends or completes the circle, or makes it begin anew. hand_list is
 * the shared state; Put adds a card to it, and the display follows from there. Decisions are made
 * on a copy that already holds the new card, so CheckHand must be called before the card is in
 * hand_list. A complete circle goes on to SetMagicalCircle, which strikes and empties it.
 */
#include "battle/rules/unit/SkillGauge.h"
#include "battle/scene/BattleScene.h"
#include "server/masters/MasterDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {

// ---- a unit takes its place
void DeckCharacter::SetDeckCard(Shared<GameSocket::UserCardData> data, int pos, bool isLeader, int assist_atk) {
    // Set before the test below, because ShowEmptyPlace finds the place by it.
    set_pos = pos;
    leader = isLeader;
    spec = data ? data->GetMasterCharacterData() : nullptr;
    if (!spec) { // also a unit that the tables lack
        ShowEmptyPlace();
        Object()->SetActive(false);
        return;
    }
    unitData = data;
    status = data->GetStatus();
    attack = assist_atk + status.atk;
    SetSkills();
    SetLook();
}

// Ids that the tables lack are skipped, so skill_list can be shorter than skillId. skillLv is read
// at the same index and needs as many entries. The leader's skill comes last, at level 1.
void DeckCharacter::SetSkills() {
    auto add = [this](int id, int level) {
        if (!MasterDataManager::GetSkillData(id)) return;
        auto skill = std::make_shared<SkillBase::SkillData>();
        skill->SkillIdSet(id, level);
        skill_list.push_back(skill);
    };
    skill_list.clear();
    for (size_t i = 0; i < spec->skillId.size(); ++i) add(spec->skillId[i], unitData->skillLv[i]);
    if (leader) add(spec->leaderSkillId, 1);
}

// ---- numbers on the ring of nine
int DeckCharacter::CardDist(int c1, int c2, int dir) {
    // From 8 to 2 the straight way is -6 and the way around 3: `dir` 0 or above gives 3, below 0
    // gives -6. The two lengths add up to nine, so they can't be equal.
    const int straight = c2 - c1, around = straight >= 0 ? straight - 9 : straight + 9;
    if (dir > 0) return straight >= 0 ? straight : around;
    if (dir < 0) return straight <= 0 ? straight : around;
    return std::abs(straight) < std::abs(around) ? straight : around;
}

int DeckCharacter::DistCard(int c, int dist) {
    // It wraps once, which is enough for up to nine steps either way: 9 and 1 give 1, 1 and -1
    // give 9.
    const int number = c + dist;
    return number <= 0 ? number + 9 : number > 9 ? number - 9 : number;
}

// A single card leaves everything open.
DeckCharacter::Pattern DeckCharacter::PatternOf(const CardList& cards) {
    Pattern pattern;
    bool rises = true, falls = true;
    for (int i = 0; i < int(cards.size()); ++i) {
        const CardData &first = *cards[0], &card = *cards[size_t(i)];
        // Measured from the first card, so order counts: 8, 9, 1 gives 0, 1, 2 and is a run, while
        // 1, 3, 2 gives 0, 2, 1 and is none.
        const int step = CardDist(first.no, card.no, 0);
        pattern.flash &= card.suit == first.suit;
        pattern.same &= step == 0;
        rises &= step == i;
        falls &= step == -i;
    }
    pattern.straight = rises || falls;
    return pattern;
}

// ---- the circle
CardList DeckCharacter::Cards() const {
    CardList cards;
    for (auto& [slot, card] : hand_list) cards.push_back(card);
    return cards;
}

int DeckCharacter::CheckSkill(Shared<CardData> card) const {
    CardList cards = Cards();
    cards.push_back(card);
    return SkillBase::SkillHandCheck(skill_list, cards);
}

CardList DeckCharacter::CheckSkillHint() const {
    return SkillBase::SkillHandHint(skill_list, Cards());
}

void DeckCharacter::CheckSpecialCard() {
    specialParamList.clear();
    for (auto& [slot, card] : hand_list)
        if (card->SpecialType() != SpecialCard::SpecialCardType::None)
            specialParamList.push_back(card->specialCardParam);
}

int DeckCharacter::CheckHandPoint(const CardData& card) const {
    const auto added = std::make_shared<CardData>(card);
    CardList cards = Cards();
    cards.push_back(added);
    const bool goesOn = CheckSkill(added) > 0;
    const Pattern pattern = PatternOf(cards);
    // Sizes include the tried card. A third card that fits nothing costs less when it at least
    // belongs with the second: -1 instead of -2. A fourth card gives 0.
    if (cards.size() == 1) return goesOn ? 2 : 1;
    if (cards.size() == 2) return goesOn ? 3 : pattern.flash ? 2 : pattern.IsAny() ? 1 : -1;
    if (cards.size() == 3) return goesOn ? 4 : pattern.IsAny() ? 2 : PatternOf({cards[1], added}).IsAny() ? -1 : -2;
    return 0;
}

void DeckCharacter::SetCard(Shared<CardData> card) {
    SoundUISE::PlaySe("ID_SE_008");
    // Added before CheckHand, so these points already count if this card completes the circle and
    // fires a skill.
    spGauge->AddVal(4);
    CheckHand(card);
    SpecialCard::SpecialStateMoveCheck(this);
    SpecialCard::SpecialStateRemoveCheck(set_enemy);
    SkillBase::SkillHandChangeCheck(set_pos, set_enemy);
    SkillBase::SkillSealInvokeCheck(!set_enemy);
}

void DeckCharacter::CheckHand(Shared<CardData> card) {
    if (Combinations4Base) Combinations4Base->SetActive(true);
    CardList cards = Cards();
    cards.push_back(card);
    const Pattern pattern = PatternOf(cards);
    const int skillHand = CheckSkill(card);
    const bool fits = pattern.IsAny() || skillHand > 0;

    // The order of the branches matters: three cards that also begin a skill's hand of four must
    // reach BeginFour before the test that would complete them.
    if (cards.size() == 1) {
        now_type = 3;
        Put(card, 1);
        SetEffectCircle(true);
        ShowHints(pattern);
    } else if (cards.size() == 2 && fits)
        Join(card, pattern, skillHand);
    else if (cards.size() == 3 && skillHand == 4)
        BeginFour(card, pattern);
    else if ((cards.size() == 3 && fits) || (cards.size() == 4 && skillHand == 4))
        Complete(card, skillHand > 0);
    else
        Restart(card);
}

void DeckCharacter::Put(Shared<CardData> card, int anime, Action<> end) {
    const int slot = int(hand_list.size()) + 1;
    SetParts(slot, *card);
    SetPartsAnime(anime, std::move(end));
    hand_list[slot] = card;
    CheckSpecialCard();
    // This ends the hint for the circle as it was, so callers show the new one only after Put.
    ClearHint();
}

void DeckCharacter::Join(Shared<CardData> card, const Pattern& pattern, int skillHand) {
    Put(card, 2);
    // One more card must be enough to complete the circle. If only a skill's hand of four goes on,
    // two are still wanted and nothing glows.
    const bool isReach = pattern.IsAny() || skillHand == 3;
    SetEffectAnime(2, isReach ? ReachOf(pattern) : nullptr);
    SetEffectCircle(true);
    ShowHints(pattern);
}

// Shown as soon as the card has arrived, unless more have come meanwhile.
Action<> DeckCharacter::ReachOf(const Pattern& pattern) {
    return {this, [this, pattern, count = hand_list.size()] {
                if (hand_list.size() == count) SetReachAnime(pattern.Reach());
            }};
}

// The three cards begin a skill's hand of four, even if they belong together by themselves.
void DeckCharacter::BeginFour(Shared<CardData> card, const Pattern& pattern) {
    ClearHint();
    // ShowHints chooses its object by this, so it is set first.
    now_type = 4;
    Put(card, 7);
    SetMagicCircleMatAnime(4);
    SetEffectAnime(4, ReachOf(pattern));
    ShowHints(pattern);
}

void DeckCharacter::Complete(Shared<CardData> card, bool skill) {
    // Read before Put, which makes the three cards four.
    const bool isFour = hand_list.size() == 3;
    Put(card, isFour ? 12 : 3, {this, [this] {
                                    if (hand_list.empty()) SetPartsAnime(0, nullptr);
                                    if (hand_list.size() <= 1) SetReachAnime(0);
                                }});
    SetReachAnime(0);
    CardList cards = Cards();
    const bool isOneColour = PatternOf(cards).flash;
    // One colour is asked of all the cards, kind and label of the first three.
    cards.resize(3);
    const Pattern pattern = PatternOf(cards);
    SetMagicalCircle(isOneColour ? card->suit : 0, pattern.Kind(), skill);
    SetHandAnime(isFour ? 4 : pattern.Label(), nullptr);
}

// The card fits nothing: it begins anew, with the last one before it when the two are close.
void DeckCharacter::Restart(Shared<CardData> card) {
    // A copy of the pointer, since the circle that holds the card is emptied below.
    const auto last = hand_list.rbegin()->second;
    if (hand_list.size() == 1) {
        hand_list.clear();
    } else {
        ClearHand();
        // A card of another colour two steps away joins only through a skill; otherwise the second
        // CheckHand comes back here with one card and drops it, which ends the recursion.
        if (last->suit == card->suit || std::abs(CardDist(last->no, card->no, 0)) <= 2) CheckHand(last);
    }
    CheckHand(card);
}

void DeckCharacter::ClearHand() {
    // Three cards stay in the circle only when they have begun a hand of four, so only then does
    // the floor have to change back.
    const bool wasFour = hand_list.size() == 3;
    hand_list.clear();
    ClearHint();
    SetPartsAnime(0, nullptr);
    SetEffectCircle(false);
    if (wasFour) SetMagicCircleMatAnime(3);
    SetReachAnime(0);
    CheckSpecialCard();
}

} // namespace Game
