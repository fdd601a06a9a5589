#pragma once
#include "game/GameServer.h"

// Where two players fight: it lets in whom the game server has matched, finds each an opponent, and referees.
class BattleServer {
public:
    explicit BattleServer(GameServer& game); // on any free port, with a thread of its own
    ~BattleServer();

    std::string Address() const; // "ws://127.0.0.1:8391/battle"

private:
    struct Hall;
    std::unique_ptr<Hall> _hall;
};
