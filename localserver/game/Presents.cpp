#include "game/Call.h"

static constexpr const char* columns = "SELECT CAST(user_present_box_id AS TEXT) AS user_present_box_id, present_title,"
                                       " item_type, item_id, item_num, updated_at FROM present ";

static Json Select(Call& call, const std::string& condition) {
    return call.world.database.Rows(columns + condition, call.player.id);
}

static Json Waiting(Call& call) {
    return Select(call, "WHERE account_id = ? AND is_taken = 0 ORDER BY present.user_present_box_id");
}

static Json PresentList(Call& call) {
    return call.Page("present_list", Waiting(call));
}

static Json Get(Call& call) {
    Json presents = Waiting(call);
    if (!call.query.Number("present_get_all", 0, 1)) {
        int64_t wanted = call.query.Number("user_present_box_id");
        std::erase_if(presents.get_ref<Json::array_t&>(),
            [&](const Json& present) { return present.at("user_present_box_id") != std::to_string(wanted); });
        if (presents.empty()) throw Refusal{};
    }
    Json taken = Json::array(), refused = Json::array();
    for (Json& present : presents) {
        const bool hasRoom = call.player.GrantWhole(present);
        if (hasRoom)
            call.world.database.Run("UPDATE present SET is_taken = 1, updated_at = ? WHERE user_present_box_id = ?",
                Rules::Text(call.world.rules.Now()), present.at("user_present_box_id"));
        (hasRoom ? taken : refused).push_back(std::move(present));
    }
    return {{"get_count", taken.size()}, {"get_present_list", taken}, {"rest_count", refused.size()},
        {"rest_present_list", refused}};
}

static Json History(Call& call) {
    Json rows = Select(
        call, "WHERE account_id = ? AND is_taken = 1 ORDER BY updated_at DESC, present.user_present_box_id DESC");
    return call.Page("present_list", rows, call.query.Number("count", 1, 200));
}

const Paths presentPaths = {{"/present/list", PresentList}, {"/present/get", Get}, {"/present/history", History}};
