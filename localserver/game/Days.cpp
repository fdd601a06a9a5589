#include "game/Days.h"

#include "game/Seasons.h"

// What was done and taken in a day or a month that is over bears its date: "quests@2019-05-20".
static void ForgetOldMarks(Player& player, const std::string& today) {
    const std::pair<const char*, const char*> tables[] = {{"counter", "name"}, {"goal", "kind"}};
    for (auto& [table, column] : tables)
        player.world.database.Run("DELETE FROM " + std::string(table) + " WHERE account_id = ? AND " + column +
                                      " LIKE '%@%' AND substr(" + column + ", instr(" + column +
                                      ", '@') + 1) NOT IN (?, ?)",
            player.id, today, today.substr(0, 7));
}

// The seasons that come again begin anew, in the class that the player has reached.
static void ReopenMatches(Player& player) {
    World& world = player.world;
    const Json reached =
        world.database.Row("SELECT class_rank, class_group FROM match WHERE account_id = ? AND mode = ?"
                           " ORDER BY match_id DESC LIMIT 1",
            player.id, classMode.table);
    for (const MatchMode* mode : {&classMode, &cupMode, &rewardMode})
        for (const Json& match : world.content.Table(mode->table)) {
            if (world.rules.IsOver(match.at("term_datetime"))) continue;
            const int64_t id = match.at(mode->idName);
            world.database.Run(
                "DELETE FROM match WHERE account_id = ? AND mode = ? AND match_id = ?", player.id, mode->table, id);
            if (!mode->hasClasses || reached.is_null() || !world.rules.IsRunning(match)) continue;
            Json progress = Matches::Progress(player, *mode, id);
            progress.update(reached);
            world.database.Store("match", progress);
        }
}

// The last round ends for everybody before the next one begins for anybody: so each keeps his place among the others.
static void RepeatMatches(World& world, const std::string& today) {
    const std::string lastDay = world.database.Row("SELECT max(last_play_day) AS day FROM account").at("day");
    std::vector<Player> players;
    for (const Json& account : world.database.Rows("SELECT account_id FROM account WHERE last_play_day > ?", today))
        players.emplace_back(world, account.at("account_id"));
    for (Player& player : players) Seasons::Close(player, Rules::Time(lastDay + " 23:59:59"));
    for (Player& player : players) ReopenMatches(player);
}

// The clock was set back: ./play repeats the four weeks that the events are made for. What a player owns stays.
static void BeginNewRound(Player& player, const std::string& today) {
    Database& database = player.world.database;
    RepeatMatches(player.world, today);
    ForgetOldMarks(player, "");
    player.Set("last_season_news", "");
    database.Run("DELETE FROM present WHERE account_id = ? AND is_taken = 1", player.id);
    database.Run("UPDATE purchase SET bought_at = '' WHERE account_id = ?", player.id); // of no month
}

void Days::Begin(Player& player) {
    const std::string today = player.world.rules.Today(), last = player.Text("last_play_day");
    if (today == last) return;
    const bool isNewRound = today < last;
    if (isNewRound) BeginNewRound(player, today);
    ForgetOldMarks(player, today);
    const bool isNext = !last.empty() && (isNewRound || player.world.rules.Today(-1) == last);
    player.Set("last_play_day", today);
    player.Set("unheard", ""); // today has its own greeting
    player.Set("total_play_days", player.Get("total_play_days") + 1);
    player.Set("continuation_play_days", isNext ? player.Get("continuation_play_days") + 1 : 1);
    player.Count("logins");
}
