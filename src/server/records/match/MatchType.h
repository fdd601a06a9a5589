#pragma once

namespace Game {

enum class MATCH_TYPE : int { CLASS_MATCH = 0, CUP_MATCH = 1, REWARD_MATCH = 2, NONE = -1 };

enum class CUP_MATCH_KIND : int {
    NONE = 0,
    PRE = 1,
    MAIN = 2,
    RESULT = 3,  // the results are posted
    INTERVAL = 4 // between two stages; CUP_MATCH_PARAM tells which
};

enum class CUP_MATCH_PARAM : int {
    NONE = 0,
    PRE = 1,        // the preliminary stage is prepared
    MAIN = 2,       // the main stage is prepared
    AGGREGATING = 3 // the results are counted
};

} // namespace Game
