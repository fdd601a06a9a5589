/*
 * Names the records nested in GameSocket, so that other headers can define them.
 */
#pragma once

namespace Game {

class GameSocket {
public:
    struct ClientDataBase;
    struct ItemTypeList;
    struct DeckFriendlyList;
    struct ClassResultData;
    struct CupResultData;
    struct RewardResultData;
};

} // namespace Game
