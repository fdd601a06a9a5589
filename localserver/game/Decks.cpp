/*
 * Keeps the player's decks and offers the units that others lend. A deck is one row in the deck
 * table plus its units in deck_unit, where assist_target 0 is the deck itself and 1 and 2 are its
 * two assist rows. Set writes these rows anew and DeckList joins them again for the client.
 */
#include "game/Call.h"

#include <set>

static std::string UnitName(int64_t slot) {
    return "user_character_card_id" + std::to_string(slot);
}

static Json DeckList(Call& call) {
    // All units are read with one query and sorted into arrays here, so that the decks below need
    // no query each. Slots count from 1, the arrays from 0.
    std::map<std::array<int64_t, 3>, std::array<int64_t, 5>> rows; // kind, number and row of the deck to its units
    for (const Json& place : call.world.database.Rows("SELECT * FROM deck_unit WHERE account_id = ?", call.player.id))
        rows[{place.at("deck_type"), place.at("deck_no"), place.at("assist_target")}]
            [place.at("slot").get<size_t>() - 1] = place.at("user_character_card_id");
    auto withUnits = [&](Json row, int64_t target) {
        // A deck without units has no entry yet; the map then makes one filled with zeros, so an
        // empty slot is sent as "0".
        std::array<int64_t, 5>& units = rows[{row.at("deck_type"), row.at("deck_no"), target}];
        for (int64_t slot = 1; slot <= 5; slot++) row[UnitName(slot)] = std::to_string(units[size_t(slot) - 1]);
        return row;
    };

    Json decks = Json::array(), assists = Json::array();
    for (const Json& deck : call.world.database.Rows("SELECT deck_type, deck_no, deck_name, leader_no, support_no"
                                                     " FROM deck WHERE account_id = ? ORDER BY deck_type, deck_no",
             call.player.id)) {
        decks.push_back(withUnits(deck, 0));
        // Two assist rows go with each deck, so assist_count is twice count.
        for (int64_t target : {1, 2})
            assists.push_back(withUnits(
                {{"deck_type", deck.at("deck_type")}, {"deck_no", deck.at("deck_no")}, {"assist_target", target}},
                target));
    }
    return {
        {"count", decks.size()}, {"deck_list", decks}, {"assist_count", assists.size()}, {"assist_deck_list", assists}};
}

static Json Set(Call& call) {
    const Query& query = call.query;
    int64_t kind = query.Number("deck_type", classDeck, questDeck), number = query.Number("deck_no", 1, 5);
    call.world.database.Run("UPDATE deck SET leader_no = ?, support_no = ?"
                            " WHERE account_id = ? AND deck_type = ? AND deck_no = ?",
        query.Number("leader_no", 0, 5), query.Number("support_no", 0, 5), call.player.id, kind, number);
    // The old units must go first: a slot sent as 0 is skipped below and would otherwise keep the
    // unit it had. When a later slot is refused, GameServer::Run never reaches Keep, so this
    // deletion is not kept either.
    call.world.database.Run(
        "DELETE FROM deck_unit WHERE account_id = ? AND deck_type = ? AND deck_no = ?", call.player.id, kind, number);
    // Shared by all three rows, so a unit can stand only once in the whole deck: unit 7 in slot 1
    // and again as an assist is refused.
    std::set<int64_t> used;
    for (int64_t target = 0; target <= 2; target++) {
        static constexpr const char* names[] = {
            "user_character_card_id", "user_character_card_id_assist_hp", "user_character_card_id_assist_atk"};
        for (int64_t slot = 1; slot <= 5; slot++) {
            int64_t unit = query.Number(names[target] + std::to_string(slot));
            if (!unit) continue;
            call.player.Unit(unit);
            if (!used.insert(unit).second) throw Refusal{};
            call.player.PutIntoDeck(kind, number, target, slot, unit);
        }
    }
    return Json::object();
}

static Json Rename(Call& call) {
    call.world.database.Run("UPDATE deck SET deck_name = ? WHERE account_id = ? AND deck_type = ? AND deck_no = ?",
        call.FreeText("deck_name", 1, 16), call.player.id, call.query.Number("deck_type", classDeck, questDeck),
        call.query.Number("deck_no", 1, 5));
    return Json::object();
}

// Other players who lend a unit for a quest. Those of high levels come when the player's own level has risen.
static Json Supporters(Call& call) {
    // A player of level 1 sees others up to level 28, one of level 10 up to level 100.
    const int64_t highest = 20 + 8 * call.player.Get("user_level");
    Json rows = Json::array();
    for (const Json& other : call.world.content.Table("player")) {
        if (other.at("user_level") > highest) continue;
        Json row = Json::object();
        for (const char* name : {"user_unique_name", "is_friend", "user_name", "user_comment", "user_level",
                 "user_title_id", "character_level"})
            row[name] = other.at(name);
        // The first card in the list is the one lent, so every player in the table needs at least
        // one; at(0) throws on an empty list.
        row["character_card_id"] = other.at("character_card_list").at(0);
        for (const char* name : {"skill1_level", "skill2_level", "skill3_level", "skill4_level"}) row[name] = 1;
        for (const char* name : {"character_card_experience", "friendly_level", "friendly_experience"}) row[name] = 0;
        row["friendly_experience_next"] = call.world.rules["friendship_steps"].at(0);
        rows.push_back(std::move(row));
    }
    return {{"count", rows.size()}, {"support_list", rows}};
}

const Paths deckPaths = {
    {"/deck/list", DeckList}, {"/deck/set", Set}, {"/deck/name", Rename}, {"/deck/support", Supporters}};
