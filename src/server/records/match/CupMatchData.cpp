/*
 * Builds the cup match records from server replies, finds them in their lists, and answers two
 * questions about a cup: how many matches are left today and whether a deck may enter. The
 * constructors leave the copying to TakeFields; the info record also notes when it was built,
 * which the count of matches depends on.
 */
#include "server/records/match/CupMatchData.h"
#include "engine/data/FirstWhere.h"
#include "engine/data/TakeFields.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/player/UserCharacterCardData.h"
#include "server/records/units/DeckData.h"

#include <algorithm>

namespace Game {

CupMatchData::CupMatchData(const CupMatchDataResponse& reply) {
    TakeFields(reply, *this);
}

CupMatchInfoData::CupMatchInfoData(const CupMatchInfoResponse& reply) : _lastUpdateTime(Clock::Now()) {
    TakeFields(reply, *this);
}

std::optional<int> CupMatchInfoData::MatchesLeft() const {
    if (limitBattleNum < 1) return std::nullopt;
    // The number played holds for the day of the reply only, so it is dropped once the local day
    // of the year differs. With a limit of 5 and 3 played, 2 are left that day and 5 on the next.
    const bool isSameDay = Clock::Local(_lastUpdateTime).tm_yday == Clock::Local(Clock::Now()).tm_yday;
    return std::max(0, limitBattleNum - (isSameDay ? matchNumOneDay : 0));
}

bool CupMatchInfoData::Admits(const DeckData& deck) const {
    constexpr int highestRarity = 1; // the one rule that there is
    // Any other rule type admits every deck. Empty slots and units without master data pass too;
    // with a ruleParam of 3, a single unit of rarity 4 refuses the deck.
    return ruleType != highestRarity || std::ranges::none_of(deck.GetAllMembersUserCharacterData(), [this](auto& unit) {
        const auto* master = unit ? unit->GetMasterCharacterData() : nullptr;
        return master && int(master->rarity) > ruleParam;
    });
}

CupMatchRankingData::CupMatchRankingData(const CupMatchRankingResponse& reply) {
    TakeFields(reply, *this);
}

CupMatchHistoryData::CupMatchHistoryData(const CupMatchHistoryDataResponse& reply) {
    TakeFields(reply, *this);
}

CupMatchMatchingCpuEndData::CupMatchMatchingCpuEndData(const CupMatchMatchingCpuEndResponse& reply) {
    TakeFields(reply, *this);
}

Shared<CupMatchData> CupMatchListData::GetCupMatchData(int cupMatchId, int cupMatchDeliverId) const {
    return FirstWhere(cupMatchList, [&](const CupMatchData& match) {
        return match.cupMatchId == cupMatchId && match.cupMatchDeliverId == cupMatchDeliverId;
    });
}

Shared<CupMatchHistoryData> CupMatchHistoryListData::GetCupMatchHistoryData(int cupMatchId) const {
    return FirstWhere(
        cupMatchHistoryList, [&](const CupMatchHistoryData& history) { return history.cupMatchId == cupMatchId; });
}

} // namespace Game
