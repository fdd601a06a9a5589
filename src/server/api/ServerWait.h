#pragma once
#include <memory>

namespace Game {

// As long as there is one, the player waits for the server: he can't tap anything or go back, and when it is long in
// coming, the screen darkens. A routine has one around all that he waits for. When the last one ends, the screen is
// free.
//
//     const ServerWait wait;
//     co_await player->RequestUserCharacterListData(nullptr);
//     co_await player->RequestUserInfo(nullptr);
class ServerWait {
public:
    ServerWait();
    ~ServerWait();
    ServerWait(const ServerWait&) = delete;

private:
    std::shared_ptr<struct ScreenHold> _hold; // all waits of a screen share one
};

} // namespace Game
