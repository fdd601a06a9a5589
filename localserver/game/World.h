/*
 * Holds the state that the game's handlers reach through call.world and player.world.
 */
#pragma once
#include "game/Content.h"
#include "game/Database.h"
#include "game/Rules.h"
#include "game/Sessions.h"

struct World {
    Rules rules;
    Content content;
    Database database;
    std::string assetAddress; // where the game's downloads are
    Sessions sessions = {};
};
