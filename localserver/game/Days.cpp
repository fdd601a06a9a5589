#include "game/Days.h"

#include "game/Seasons.h"

// What happened stays as long ago as it is when the date goes back by so many days. What belongs to a round moves only
// with that.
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

// Only the calendar begins a round. The clock may also go back: by a day for who travels west, by more when it was
// wrong until now.
void Days::Follow(World& world) {
    constexpr int64_t journey = 1; // day
    Database& database = world.database;
    Rules& rules = world.rules;
    // How far the date has gone back since the latest day, and the days of the rounds that have begun since. Who played
    // before these were written down has come to a new round, of 28 days, when he comes earlier.
    const Json known = database.Row(
        "SELECT latest_day, back, ?1 - ifnull(days_before, ?1 - (max(back, 0) + 27) / 28 * 28) AS passed FROM"
        " (SELECT *, ifnull(CAST(julianday(latest_day) - julianday(?2) AS INTEGER), 0) AS back FROM calendar)",
        rules["days_before"], rules.Date());
    const int64_t back = known.at("back"), passed = known.at("passed");
    const bool wasWrong = back - passed > journey;
    // That day has begun in another round, and stays there: the last evening of a round comes again before the first
    // day of the next, and who has played past midnight on it still has what he was promised until the next one.
    if (passed && back >= passed && !wasWrong) {
        rules.Change({{"now", Rules::Later(Rules::Text(rules.Now()), passed)},
            {"days_before", rules["days_before"].get<int64_t>() - passed}});
        return Follow(world);
    }
    if (wasWrong)
        MoveDates(database, back, 0);
    else if (passed)
        MoveDates(database, passed, passed);
    if (passed)
        Seasons::BeginNewRound(world, Rules::Time(known.at("latest_day").get<std::string>() + " 23:59:59"), passed);
    database.Run("UPDATE calendar SET days_before = ?1, latest_day = max(latest_day, ?2)"
                 " WHERE days_before IS NOT ?1 OR latest_day < ?2",
        rules["days_before"], rules.Date());
    rules.SetLatestDay(database.Row("SELECT latest_day FROM calendar").at("latest_day"));
}

void Days::Begin(Player& player) {
    const std::string today = player.world.rules.Today(), last = player.Text("last_play_day");
    if (today <= last) return;
    player.Set("last_play_day", today);
    player.Set("unheard", ""); // today has its own greeting
    player.Set("total_play_days", player.Get("total_play_days") + 1);
    player.Set(
        "continuation_play_days", player.world.rules.Today(-1) == last ? player.Get("continuation_play_days") + 1 : 1);
    player.Count("logins");
}
