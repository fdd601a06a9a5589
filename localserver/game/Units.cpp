/*
 * Shows a player's units and album, and lets the player mark a favorite, lock a unit or sell some.
 * The lists go through Call::Page first, and only the rows of the resulting page are then filled
 * with levels and friendship. The favorite is one value of the player, while the lock is a column
 * of each unit's row; Shown brings both together for the client.
 */
#include "game/Call.h"
#include "game/Growth.h"

static Json Shown(const Player& player, const Json& unit) {
    int64_t id = unit.at("user_character_card_id"), experience = unit.at("total_experience");
    const Json& kind = player.world.content.At("charactercard", unit.at("character_card_id"));
    int64_t level = Growth::LevelOf(experience, kind.at("character_level_max"));
    // Friendship comes first, then the unit's columns, which win where names are equal. The
    // changes below must follow the update, or it would put the stored values back.
    Json shown = Growth::Friendship(player, kind.at("character_personal_id"));
    shown.update(unit);
    shown.erase("account_id");
    shown["user_character_card_id"] = std::to_string(id);
    shown["is_favorite"] = int(player.Get("favorite_character_card_id") == id);
    shown["character_card_level"] = level;
    // Experience counted from the start of the present level: with 250 in total and a level that
    // begins at 200, it is 50.
    shown["character_card_experience"] = experience - Growth::ExperienceAt(level);
    return shown;
}

static Json UnitList(Call& call) {
    // The fixed order keeps a unit's place in the list the same from one call to the next, as long
    // as none come or go.
    Json page = call.Page("charcard_list",
        call.world.database.Rows(
            "SELECT * FROM unit WHERE account_id = ? ORDER BY user_character_card_id", call.player.id));
    for (Json& unit : page["charcard_list"]) unit = Shown(call.player, unit);
    return page;
}

static Json Album(Call& call) {
    Json page = call.Page("charcard_album_list",
        call.world.database.Rows(
            "SELECT character_card_id FROM album WHERE account_id = ? ORDER BY character_card_id", call.player.id));
    for (Json& row : page["charcard_album_list"])
        row.update(Growth::Friendship(call.player,
            call.world.content.At("charactercard", row.at("character_card_id")).at("character_personal_id")));
    return page;
}

// No unit has episodes of its own, and no screen asks for them.
static Json Episodes(Call& call) {
    return call.Page("charcard_episode_list", Json::array());
}

static Json Favorite(Call& call) {
    // Read before Set replaces it, since the reply names the old favorite as well.
    int64_t before = call.player.Get("favorite_character_card_id");
    int64_t unit = call.player.Unit(call.query.Number("user_character_card_id")).at("user_character_card_id");
    call.player.Set("favorite_character_card_id", unit);
    return {
        {"user_character_card_id", std::to_string(unit)}, {"user_character_card_id_before", std::to_string(before)}};
}

static Json Lock(Call& call) {
    int64_t unit = call.player.Unit(call.query.Number("user_character_card_id")).at("user_character_card_id");
    int64_t isLocked = call.query.Number("is_lock", 0, 1);
    call.world.database.Run("UPDATE unit SET is_lock = ? WHERE user_character_card_id = ?", isLocked, unit);
    return {{"user_character_card_id", std::to_string(unit)}, {"is_lock", isLocked}};
}

static Json Sell(Call& call) {
    int64_t before = call.player.Get("user_gold"), price = 0;
    Json units = call.TakeUnits();
    if (units.empty()) throw Refusal{};
    for (const Json& unit : units) {
        const Json& kind = call.world.content.At("charactercard", unit.at("character_card_id"));
        int64_t level = Growth::LevelOf(unit.at("total_experience"), kind.at("character_level_max"));
        int64_t fixed = kind.at("sell_gold"), byLevel = kind.at("base_sell_gold");
        // A fixed price other than 0 holds at any level; otherwise the level counts. With a base
        // of 50, a unit at level 12 brings 600, but with a fixed price of 1,000 it brings just
        // that.
        price += fixed ? fixed : byLevel * level;
    }
    call.player.GrantGold(price, "契約者の売却");
    Json reply = Call::Gone(units);
    reply.update({{"user_gold", call.player.Get("user_gold")}, {"user_gold_before", before}});
    return reply;
}

const Paths unitPaths = {{"/charcard/list", UnitList}, {"/charcard/album", Album}, {"/charcard/episode", Episodes},
    {"/charcard/favorite", Favorite}, {"/charcard/lock", Lock}, {"/charcard/sell", Sell}};
