/*
 * Turns match types, server codes and end times into the texts shown around a match. Refusal knows
 * a fixed set of codes and returns an empty string for others, which callers use to tell a known
 * refusal from any other answer.
 */
#include "match/entrance/MatchTexts.h"
#include "engine/data/Format.h"
#include "server/player/SecondsSince.h"

namespace Game {

std::string MatchTexts::Name(MATCH_TYPE matchType) {
    switch (matchType) {
    case MATCH_TYPE::CLASS_MATCH: return "ランク戦";
    case MATCH_TYPE::CUP_MATCH: return "カップ戦";
    case MATCH_TYPE::REWARD_MATCH: return "報酬戦";
    case MATCH_TYPE::NONE: break;
    }
    return {};
}

std::string MatchTexts::Over(MATCH_TYPE matchType) {
    return Format("この{0}は開催期間外の為\n対戦できません", Name(matchType));
}

std::string MatchTexts::Refusal(MATCH_TYPE matchType, std::string_view clientCode) {
    if (clientCode == "462") return "該当カップ戦は対戦回数の上限に達しました";
    if (clientCode == "463") return "カップ戦のルール条件に適合しませんでした";
    if (clientCode == "451" || clientCode == "461" || clientCode == "471") return Over(matchType);
    if (clientCode == "450" || clientCode == "460" || clientCode == "470")
        return Name(matchType) + "は有効ではありません";
    return {};
}

std::string MatchTexts::NoEntry(MATCH_TYPE matchType, std::string_view clientCode) {
    const std::string refusal = Refusal(matchType, clientCode);
    const bool isForOthers = clientCode == "462" || clientCode == "463"; // only this player is not admitted
    if (isForOthers) return refusal;
    return refusal.empty() && clientCode != "0" ? Refusal(matchType, "450") : Over(matchType);
}

std::string MatchTexts::Until(Clock::Time end) {
    // Whole minutes are split by division, and leftover seconds are dropped: 1,053,200 seconds
    // make 17,553 minutes and 292 hours, shown as 12 days, 4 hours and 33 minutes.
    const int64_t minutes = SecondsUntil(end) / 60, hours = minutes / 60;
    return Format("{0}日{1}時間{2}分", hours / 24, hours % 24, minutes % 60);
}

} // namespace Game
