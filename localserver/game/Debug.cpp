/*
 * Gives a test direct control over one account: each handler passes Allow first, checks the ids or
 * ranges it was sent, writes at once and answers with an empty object.
 */
#include "game/Call.h"

// Calls that give a player units, gold and more, so that a test need not play for them. The rule "debug_paths" allows
// them.

static void Allow(const Call& call) {
    if (call.world.rules["debug_paths"] != true) throw Refusal{};
}

static Json AddUnit(Call& call) {
    Allow(call);
    int64_t kind = call.query.Number("character_card_id");
    if (!call.world.content.Find("charactercard", kind)) throw Refusal{};
    call.player.AddUnit(kind);
    return Json::object();
}

static Json SetGold(Call& call) {
    Allow(call);
    call.player.Set("user_gold", call.query.Number("user_gold", 0, call.world.rules["gold_max"]));
    return Json::object();
}

// Only the free stones are set; the charged ones stay as they were.
static Json SetStones(Call& call) {
    Allow(call);
    call.player.Set("user_stone_free", call.query.Number("user_stone", 0, INT32_MAX));
    return Json::object();
}

static Json SetItem(Call& call) {
    Allow(call);
    int64_t item = call.query.Number("item_id");
    if (!call.world.content.Find("item", item)) throw Refusal{};
    // REPLACE sets the number held instead of adding to it: 5 sent twice leaves 5, not 10.
    call.world.database.Run("REPLACE INTO item VALUES (?, ?, ?)", call.player.id, item,
        call.query.Number("item_num", 0, call.world.rules["item_max"]));
    return Json::object();
}

const Paths debugPaths = {
    {"/debug/charactercard", AddUnit}, {"/debug/gold", SetGold}, {"/debug/stone", SetStones}, {"/debug/item", SetItem}};
