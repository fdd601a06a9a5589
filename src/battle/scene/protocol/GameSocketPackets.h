#pragma once
#include "battle/scene/protocol/GameSocket.h"
#include "engine/data/Fields.h"

namespace Game {

// What every packet of a battle begins with.
struct GameSocket::ClientDataBase {
    std::string command;
    FIELDS(NoBase, command)
};

} // namespace Game
