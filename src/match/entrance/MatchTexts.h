#pragma once
#include "engine/time/Clock.h"
#include "server/records/match/MatchType.h"

#include <string>
#include <string_view>

namespace Game {

// What the screens before a match have to say.
struct MatchTexts {
    static std::string Name(MATCH_TYPE matchType); // "ランク戦"
    static std::string Over(MATCH_TYPE matchType); // it is not held any more
    // Why the server admits nobody, or not this player; empty when its code says something else.
    static std::string Refusal(MATCH_TYPE matchType, std::string_view clientCode);
    static std::string NoEntry(MATCH_TYPE matchType, std::string_view clientCode); // at the entrance, for any code
    static std::string Until(Clock::Time end);                                     // "12日4時間33分"
};

} // namespace Game
