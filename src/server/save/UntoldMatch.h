#pragma once
#include "engine/scene/Routine.h"
#include "server/records/match/MatchType.h"

namespace Game {

// How a match against the computer ended, as long as the server has not taken it. The device keeps that when the game
// is started anew: a victory stays one, and a player who closes the game in the middle has lost.
struct UntoldMatch {
    enum Result { lost, won, drawn };
    enum Reason { byHp = 1, byTime = 3 };

    static void Keep(MATCH_TYPE matchType, Result is_win, Reason win_reason, bool isLeft = false);
    static void Forget();
    static bool WasLeft(); // in the middle
    static Routine Tell(); // the first call after a login: any other one means that there is nothing to tell
};

} // namespace Game
