/*
 * Plays the opponent's cards on a timer. Init deals three card names and must run before the hand
 * is read, and PlayStart then starts the clock. PlayAuto lets the wait run out, has
 * SetGroundCardOnAutoPlay pick and send a card, and refills the slot it returns through DrawCard.
 */
#include "battle/rules/unit/EnemyLogic.h"
#include "battle/scene/BattleScene.h"
#include "engine/time/Random.h"

namespace Game {

static constexpr int deckCardNum = 3, groundCardNum = 5, CARD_MAX_NUM = 9;

EnemyLogic::EnemyLogic(Shared<GameSocket> socket) : clientSocket(std::move(socket)), progress_time(Clock::Now()) {}

void EnemyLogic::SetWaitTime(int wtime) {
    wait_time = wait_min = wait_max = wtime;
}

void EnemyLogic::Init() {
    isPlaying = false;
    wait_time = Random::Range(wait_min, wait_max);
    deckCard.assign(deckCardNum, "");
    for (int slot = 0; slot < deckCardNum; ++slot) DrawCard(slot);
    groundID = {0, 1, 2, 3, 4};
}

void EnemyLogic::PlayStart() {
    isPlaying = true;
    progress_time = BattleScene::dateTimeNow;
}

void EnemyLogic::PlayAuto(bool effect_flag) {
    const Clock::Time now = BattleScene::dateTimeNow;
    // A running effect skips the move but still moves progress_time to now, so the full wait
    // begins again once the effect is over.
    if (!effect_flag) {
        if (!isPlaying || now - progress_time < std::chrono::milliseconds(wait_time)) return;
        if (int slot = SetGroundCardOnAutoPlay(); slot >= 0) DrawCard(slot);
        wait_time = Random::Range(wait_min, wait_max);
    }
    progress_time = now;
}

// ---- its hand
std::string EnemyLogic::GetNextCard() {
    CardData card;
    // The upper bound of Range is exclusive, hence the + 1: numbers run from 1 to 9.
    card.suit = Random::Range(1, int(CardDeck::color_pre.size()) + 1);
    card.no = Random::Range(1, CARD_MAX_NUM + 1);
    card.specialCardParam = std::make_shared<SpecialCard::SpecialCardParam>();
    card.specialCardParam->type = CardDeck::SpecialCardDrawCheck(Random::Range(0, 100000), true, false);
    return CardDeck::GetCardName(card);
}

void EnemyLogic::DrawCard(int slot) {
    deckCard[size_t(slot)] = GetNextCard();
    clientSocket->SendDeckCard(slot, deckCard[size_t(slot)], -1);
}

Shared<CardData> EnemyLogic::GetCardData(int pos) const {
    return CardDeck::GetCardData(deckCard.at(size_t(pos)));
}

void EnemyLogic::SetCardData(int pos, const CardData& card) {
    deckCard.at(size_t(pos)) = CardDeck::GetCardName(card);
}

// ---- its moves
int EnemyLogic::SetGroundCardOnAutoPlay() {
    for (auto& place : groundID) std::swap(place, groundID[size_t(Random::Range(0, groundCardNum))]);

    // A score must be above -3 to count at all. Ties keep the earlier find, so the lower slot
    // wins, and within a slot the place that the shuffle put first.
    int best = -3, bestPlace = 0, bestSlot = -1;
    for (int slot = 0; slot < deckCardNum; ++slot) {
        const auto card = GetCardData(slot);
        for (int place : groundID) {
            auto unit = BattleScene::enemy_list->at(size_t(place));
            if (!unit || SkillBase::SkillSealCardCheck(place, true, false)) continue;
            const int score = unit->CheckHandPoint(*card);
            if (score <= best) continue;
            best = score;
            bestPlace = place;
            bestSlot = slot;
        }
    }
    // The packet takes the card's name now, because PlayAuto overwrites this slot right after the
    // return.
    if (bestSlot >= 0)
        clientSocket->SetRecvData(GameSocket::CreatePacketGroundCard(bestPlace, deckCard[size_t(bestSlot)], -1));
    return bestSlot;
}

} // namespace Game
