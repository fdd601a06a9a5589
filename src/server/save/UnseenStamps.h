#pragma once
#include "server/records/home/HomeInfoData.h"

namespace Game {

// The server tells of each new stamp once. The device keeps them until the player has seen them, whatever comes in
// between.
struct UnseenStamps {
    static void AddTo(std::vector<StampBookList>& books); // just come from the server; new ones among them are kept
    static void Forget();
};

} // namespace Game
