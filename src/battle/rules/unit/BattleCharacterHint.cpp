/*
 * Tells the player what would go on with a unit's circle: how many ways are open, and which
 * numbers and colour would fit. ShowHints reads the circle through Cards(), so the new card must
 * already be in hand_list. It keeps the chosen object in `hint`, on which the other display
 * methods work until ClearHint lets it go.
 */
#include "battle/rules/unit/BattleCharacter.h"
#include "engine/draw/Image.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {

// ---- what would go on with the circle
// As many lights twinkle as there are ways to complete it.
void BattleCharacter::ShowHints(const Pattern& pattern) {
    const CardList cards = Cards();
    const CardData& card = *cards.back();
    hint = Part(Format("{0}Hint{1:00}", now_type, cards.size()));
    Show("MagicCircleMatDeco", cards.size() > 1); // the numbers take the places of the next cards
    if (cards.size() > 2) return SetHintNext(NextOfSkill(), ColourOfSkill(card));

    SetHintAnime(pattern.same + pattern.straight + pattern.flash);
    // One card leaves its own number and both neighbours open: 9 gives 8, 9 and 1. Two cards
    // repeat their own step: 8 and 9 give 1.
    std::vector<int> nexts;
    if (cards.size() == 1)
        nexts = {DistCard(card.no, -1), card.no, DistCard(card.no, 1)};
    else if (pattern.same || pattern.straight)
        nexts = {DistCard(card.no, CardDist(cards[0]->no, card.no, 0))};
    SetHintNext(nexts, pattern.flash ? card.suit : 0);
}

// The numbers that complete a hand of four; none when any does.
std::vector<int> BattleCharacter::NextOfSkill() const {
    std::vector<int> nexts;
    for (int no = 1; no <= 9; ++no) {
        bool completes = false;
        for (int suit = 1; suit <= 5; ++suit) completes |= CheckSkill(std::make_shared<CardData>(suit, no)) == 4;
        if (completes) nexts.push_back(no);
    }
    return nexts.size() < 9 ? nexts : std::vector<int>();
}

// Of several hinted cards, the last with a suit from 1 to 6 decides; without one it stays 0.
int BattleCharacter::ColourOfSkill(const CardData& card) const {
    constexpr int sameAsFirst = 6;
    int colour = 0;
    for (auto& next : CheckSkillHint())
        if (next->suit >= 1 && next->suit <= sameAsFirst) colour = next->suit == sameAsFirst ? card.suit : next->suit;
    return colour;
}

// ---- what is seen of it
void BattleCharacter::SetHintAnime(int num) {
    Play(hint, num < 1 ? "Start" : Format("Hint_{0:00}", num), nullptr);
}

void BattleCharacter::SetHintNext(const std::vector<int>& nexts, int cc) {
    if (!hint) return;
    const size_t count = nexts.size();
    const auto panel = Util::Find(hint, "NextHint");
    for (int colour = 1; colour <= 5; ++colour)
        Util::Find(panel, Format("Next_color/{0}", colour))->SetActive(colour == cc);
    for (size_t row = 1; row <= 4; ++row) Util::Find(panel, Format("Next_{0}", row))->SetActive(row == count);
    // With five numbers or more no row is on, so nothing is painted.
    for (size_t i = 0; i < count && count <= 4; ++i)
        Util::FindAndGetComponent<Image>(panel, Format("Next_{0}/Next_num{1}", count, i + 1))->sprite =
            AtOrNone(pictures->mc_hint_list, nexts[i]);
}

void BattleCharacter::ClearHint() {
    if (!hint) return;
    // Both calls work on `hint`, so it is dropped only after them.
    SetHintAnime(0);
    SetHintNext({}, 0);
    Show("MagicCircleMatDeco", true);
    hint = nullptr;
}

} // namespace Game
