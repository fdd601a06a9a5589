#include "game/Days.h"

#include "game/Seasons.h"

// What happened stays as long ago as it is: so no day comes twice, and the last one of a round is the day before the
// first one of the next.
static void MoveDates(Database& database, int64_t days) {
    const std::string earlier = std::to_string(-days) + " days";
    database.Run("UPDATE account SET last_play_day = ifnull(date(last_play_day, ?1), ''),"
                 " last_stamp_day = ifnull(datetime(last_stamp_day, ?1), ''),"
                 " last_season_news = ifnull(datetime(last_season_news, ?1), ''), ap_full_at = ap_full_at - ?2 * 86400",
        earlier, days);
    database.Run("UPDATE present SET updated_at = datetime(updated_at, ?)", earlier);
    database.Run("UPDATE purchase SET bought_at = ifnull(datetime(bought_at, ?), '')", earlier);
    const std::pair<std::string, std::string> marked[] = {{"counter", "name"}, {"goal", "kind"}};
    for (auto& [table, name] : marked) { // "quests@2019-05-20" and "quests@2019-05"
        const std::string at = "instr(" + name + ", '@')", date = "substr(" + name + ", " + at + " + 1)";
        database.Run("UPDATE OR REPLACE " + table + " SET " + name + " = substr(" + name + ", 1, " + at +
                         ") || substr(date(substr(" + date + " || '-01', 1, 10), ?), 1, length(" + date + ")) WHERE " +
                         at,
            earlier);
    }
}

// ./play begins its four weeks anew, or somebody sets the clock back. Who travels west only has a day twice.
static void BeginNewRound(World& world) {
    constexpr int64_t round = 28;
    const Json& daysBefore = world.rules["days_before"];
    int64_t days = world.database.Number("SELECT ?1 - ifnull(days_before, ?1) FROM calendar", daysBefore);
    world.database.Run("UPDATE calendar SET days_before = ?", daysBefore);
    const std::string lastDay = world.database.Row("SELECT max(last_play_day) AS day FROM account").at("day");
    if (lastDay.empty()) return;
    while (Rules::Later(lastDay, -days) > world.rules.Today(1)) days += round;
    if (days == 0) return;
    MoveDates(world.database, days);
    Seasons::BeginNewRound(world, Rules::Time(lastDay + " 23:59:59"), days);
}

void Days::Begin(Player& player) {
    BeginNewRound(player.world);
    const std::string today = player.world.rules.Today(), last = player.Text("last_play_day");
    if (today <= last) return;
    player.Set("last_play_day", today);
    player.Set("unheard", ""); // today has its own greeting
    player.Set("total_play_days", player.Get("total_play_days") + 1);
    player.Set(
        "continuation_play_days", player.world.rules.Today(-1) == last ? player.Get("continuation_play_days") + 1 : 1);
    player.Count("logins");
}
