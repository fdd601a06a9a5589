/*
 * Lists a player's presents, hands them out and shows those already taken. A present is one row
 * whose is_taken goes from 0 to 1 once it is granted, so the waiting list and the history are one
 * query with another flag, order and page size. What GrantWhole turns down keeps its 0 and can be
 * asked for again.
 */
#include "game/Call.h"

static constexpr const char* columns = "SELECT CAST(user_present_box_id AS TEXT) AS user_present_box_id, present_title,"
                                       " item_type, item_id, item_num, updated_at FROM present ";

// Only what is asked for is read: somebody may have thousands.
static Json Page(Call& call, int64_t isTaken, const std::string& order, int64_t mostRows) {
    Database& database = call.world.database;
    // The order is pasted into the statement, since a placeholder cannot stand for columns. So it
    // must be constant text, as both callers pass; values are bound.
    Json rows =
        database.Rows(columns + ("WHERE account_id = ? AND is_taken = ? ORDER BY " + order) + " LIMIT ? OFFSET ?",
            call.player.id, isTaken, mostRows, call.query.Number("offset", 0, INT32_MAX));
    // Counted without the limit: of 120 presents, a page of 50 from offset 100 has total 120 and
    // count 20.
    const int64_t total =
        database.Number("SELECT count(*) FROM present WHERE account_id = ? AND is_taken = ?", call.player.id, isTaken);
    return {{"total", total}, {"count", rows.size()}, {"present_list", std::move(rows)}};
}

static Json PresentList(Call& call) {
    // The table's name is needed in the order: the bare name would mean the selected text, where
    // "10" comes before "9".
    return Page(call, 0, "present.user_present_box_id", call.world.rules["page_size"]);
}

static Json Get(Call& call) {
    const std::string waiting = std::string(columns) + "WHERE account_id = ? AND is_taken = 0";
    Json presents;
    if (call.query.Number("present_get_all", 0, 1)) {
        presents = call.world.database.Rows(waiting + " ORDER BY present.user_present_box_id", call.player.id);
    } else {
        presents = call.world.database.Rows(
            waiting + " AND present.user_present_box_id = ?", call.player.id, call.query.Number("user_present_box_id"));
        // Another player's present or one already taken ends here too. Asking for all when none
        // waits is no error and gives empty lists.
        if (presents.empty()) throw Refusal{};
    }
    Json taken = Json::array(), refused = Json::array();
    for (Json& present : presents) {
        const bool hasRoom = call.player.GrantWhole(present);
        // Must run before the present is moved into its list below. The new updated_at is what the
        // history sorts by.
        if (hasRoom)
            call.world.database.Run("UPDATE present SET is_taken = 1, updated_at = ? WHERE user_present_box_id = ?",
                Rules::Text(call.world.rules.Now()), present.at("user_present_box_id"));
        (hasRoom ? taken : refused).push_back(std::move(present));
    }
    return {{"get_count", taken.size()}, {"get_present_list", taken}, {"rest_count", refused.size()},
        {"rest_present_list", refused}};
}

static Json History(Call& call) {
    return Page(call, 1, "updated_at DESC, present.user_present_box_id DESC", call.query.Number("count", 1, 200));
}

const Paths presentPaths = {{"/present/list", PresentList}, {"/present/get", Get}, {"/present/history", History}};
