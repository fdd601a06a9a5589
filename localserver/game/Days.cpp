#include "game/Days.h"

#include "game/Seasons.h"

// The date goes back by so many days, and what happened moves with it: so it stays as long ago as it is. What belongs
// to a round moves only when a new one begins.
static void MoveDates(Database& database, int64_t days, int64_t daysOfRounds) {
    const std::string earlier = std::to_string(-days) + " days", rounds = std::to_string(-daysOfRounds) + " days";
    database.Run("UPDATE calendar SET latest_day = date(latest_day, ?)", earlier);
    database.Run("UPDATE account SET last_play_day = ifnull(date(last_play_day, ?1), ''),"
                 " last_stamp_day = ifnull(datetime(last_stamp_day, ?1), ''),"
                 " last_season_news = ifnull(datetime(last_season_news, ?2), ''), ap_full_at = ap_full_at - ?3 * 86400",
        earlier, rounds, days);
    for (const std::string text : {"battle_fee", "last_matching"})
        database.Run("UPDATE account SET " + text + " = json_set(" + text + ", '$.time', json_extract(" + text +
                         ", '$.time') - ? * 86400) WHERE " + text + " != ''",
            days);
    database.Run("UPDATE match SET last_day = ifnull(date(last_day, ?), '')", earlier);
    database.Run("UPDATE present SET updated_at = datetime(updated_at, ?)", earlier);
    database.Run("UPDATE purchase SET bought_at = ifnull(datetime(bought_at, ?), '')", earlier);
    const std::pair<std::string, std::string> marked[] = {{"counter", "name"}, {"goal", "kind"}};
    for (auto& [table, name] : marked) { // "quests@2019-05-20" and "quests@2019-05"
        const std::string at = "instr(" + name + ", '@')", date = "substr(" + name + ", " + at + " + 1)";
        database.Run("UPDATE OR REPLACE " + table + " SET " + name + " = substr(" + name + ", 1, " + at +
                         ") || CASE length(" + date + ") WHEN 10 THEN date(" + date + ", ?) ELSE substr(date(" + date +
                         " || '-01', ?), 1, 7) END WHERE " + at,
            earlier, rounds);
    }
}

// The date goes back when a new round begins, and when the clock does: by a day when the player travels west, by more
// when it was wrong until now.
void Days::Follow(World& world) {
    constexpr int64_t journey = 1; // day
    Database& database = world.database;
    Rules& rules = world.rules;
    // `back`: how far the date has gone back since the latest day. `passed`: the days of the rounds that have begun
    // since. Older files don't know these: when the date went back, it was by rounds of 28 days.
    const Json known = database.Row(
        "SELECT latest_day, back, ?1 - ifnull(days_before, ?1 - (max(back, 0) + 27) / 28 * 28) AS passed FROM"
        " (SELECT *, ifnull(CAST(julianday(latest_day) - julianday(?2) AS INTEGER), 0) AS back FROM calendar)",
        rules["days_before"], rules.Date());
    const int64_t back = known.at("back"), passed = known.at("passed");
    const bool wasWrong = back - passed > journey;
    // By the dates of the old round, today is a day that has begun there already. So the old round goes on until
    // midnight, with all that it has promised.
    if (passed && back >= passed && !wasWrong) {
        rules.Change({{"now", Rules::Later(Rules::Text(rules.Now()), passed)},
            {"days_before", rules["days_before"].get<int64_t>() - passed}});
        return Follow(world);
    }
    if (wasWrong)
        MoveDates(database, back, 0);
    else if (passed)
        MoveDates(database, passed, passed);
    if (passed) Seasons::BeginNewRound(world, passed);
    database.Run("UPDATE calendar SET days_before = ?1, latest_day = max(latest_day, ?2)"
                 " WHERE days_before IS NOT ?1 OR latest_day < ?2",
        rules["days_before"], rules.Date());
    rules.SetLatestDay(database.Row("SELECT latest_day FROM calendar").at("latest_day"));
}

void Days::Begin(Player& player) {
    const std::string today = player.world.rules.Today(), last = player.Text("last_play_day");
    if (today <= last) return;
    player.Set("last_play_day", today);
    player.Set("unheard", ""); // yesterday's answer is not repeated today
    player.Set("total_play_days", player.Get("total_play_days") + 1);
    player.Set(
        "continuation_play_days", player.world.rules.Today(-1) == last ? player.Get("continuation_play_days") + 1 : 1);
    player.Count("logins");
}
