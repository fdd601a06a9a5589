/*
 * Works out from the rules' clock which stage a cup is in and whether a match is listed or
 * decided, and settles the matches when they end. Closing a match sends its rewards, marks the
 * player's progress with the final place and writes a record. A new round closes the matches of
 * all players, deletes their progress and carries over the class alone. History reads only the
 * records, which outlive the progress.
 */
#include "game/Seasons.h"

// Relies on the stages being in order of time: the first that is not over is the current one, even
// if its own start is still to come. The pointer leads into the cup, so it lives no longer than
// that.
const Json* Seasons::StageOf(const World& world, const Json& cup) {
    if (!world.rules.IsOver(cup.at("start_datetime"))) return nullptr;
    for (const Json& stage : cup.at("stage_list"))
        if (!world.rules.IsOver(stage.at("term_datetime"))) return &stage;
    return nullptr;
}

bool Seasons::AreFinals(const World& world, const Json& cup) {
    for (const Json& stage : cup.at("stage_list")) {
        // This comes before the question whether the stage is over, so the answer stays true
        // during the results that follow the finals.
        if (stage.at("open_kind") == finals) return true;
        if (!world.rules.IsOver(stage.at("term_datetime"))) return false;
    }
    return true;
}

bool Seasons::IsListed(const World& world, const MatchMode& mode, const Json& match) {
    return mode.hasStages ? StageOf(world, match) != nullptr : world.rules.IsRunning(match);
}

bool Seasons::IsDecided(const World& world, const MatchMode& mode, const Json& match) {
    const Json* stage = mode.hasStages ? StageOf(world, match) : nullptr;
    // A null stage can mean that the cup has not begun or that all its stages are over. The first
    // test tells these apart.
    return world.rules.IsOver(match.at("term_datetime")) && (!stage || stage->at("open_kind") == results);
}

static void SendRewards(Player& player, const MatchMode& mode, const Json& match, const Json& progress, int64_t place) {
    const std::string title = match.at(mode.nameName).get<std::string>() + " 最終報酬";
    const auto send = [&](const Json& rewards) {
        for (const Json& reward : rewards) player.Send(reward, title);
    };
    for (const Json& band : match.at("ranking_reward_list")) {
        // "ranking_upper" is the better place and so the smaller number: a band from 11 to 100
        // takes place 11 and place 100. Place 0 gets nothing from any band.
        const int64_t last = band.at("ranking_lower"); // 0: all the rest
        if (place && place >= band.at("ranking_upper") && (!last || place <= last)) send(band.at("item_list"));
    }
    if (!mode.hasClasses) return;
    const Json standing = Matches::Standing(player, mode, progress);
    for (const Json& end : match.at("terminal_reward_list"))
        if (end.at("class_id") == standing.at("class_id")) send(end.at("item_list"));
}

static void Close(Player& player, bool isRoundOver) {
    for (const MatchMode* mode : {&classMode, &cupMode})
        for (const Json& match : player.world.content.Table(mode->table)) {
            const int64_t id = match.at(mode->idName);
            if (!(isRoundOver || Seasons::IsDecided(player.world, *mode, match)) ||
                !Matches::TookPart(player, *mode, id))
                continue;
            Json progress = Matches::Progress(player, *mode, id);
            // A final ranking marks a match as closed. Without this test each further call would
            // send the rewards again.
            if (!progress.at("final_ranking").is_null()) continue;
            const int64_t place = Matches::Place(player, Matches::Ranks(player, *mode, match, true));
            SendRewards(player, *mode, match, progress, place);
            progress["final_ranking"] = place;
            player.world.database.Store("match", progress);
            player.world.database.Store(
                "record", {{"account_id", player.id}, {"mode", mode->table}, {"match_id", id}, {"ranking", place},
                              {"class_rank", progress.at("class_rank")}, {"class_group", progress.at("class_group")}});
        }
}

// The "::" is needed: a plain Close would mean this function itself, not the one above with two
// parameters.
void Seasons::Close(Player& player) {
    ::Close(player, false);
}

// The player begins the new round in the class that he has reached.
static void Reopen(Player& player) {
    World& world = player.world;
    // This must be read before the rows are deleted. The class match with the highest id counts as
    // the latest.
    const Json reached =
        world.database.Row("SELECT class_rank, class_group FROM match WHERE account_id = ? AND mode = ?"
                           " ORDER BY match_id DESC LIMIT 1",
            player.id, classMode.table);
    // The rows of every mode go, cups too. Therefore Progress below starts from nothing, and only
    // the two class columns are put back.
    world.database.Run("DELETE FROM match WHERE account_id = ?", player.id);
    if (reached.is_null()) return;
    for (const Json& match : world.content.Table(classMode.table)) {
        if (!world.rules.IsRunning(match)) continue;
        Json progress = Matches::Progress(player, classMode, match.at(classMode.idName));
        progress.update(reached);
        world.database.Store("match", progress);
    }
}

// The matches end for all players before they begin anew for any of them: so each one keeps his place in the ranking.
void Seasons::BeginNewRound(World& world, int64_t days) {
    std::vector<Player> players;
    for (const Json& row : world.database.Rows("SELECT DISTINCT account_id FROM match"))
        players.emplace_back(world, row.at("account_id"));
    for (Player& player : players) ::Close(player, true);
    for (Player& player : players) Reopen(player);
    // This runs after the closing, so the new records move as well: with 28 days they go from 0 to
    // 28, and those of the round before from 28 to 56.
    world.database.Run("UPDATE record SET days_ago = days_ago + ?", days); // below 0 while a clock is wrong
}

Json Seasons::History(const Player& player, const MatchMode& mode) {
    const std::string end = player.world.rules["round_end"];
    // Both ends count, which makes 28 days: a round that ends on 2019-05-31 began on 2019-05-04.
    const std::string first = Rules::Later(end.substr(0, 10), -27) + " 00:00:00"; // when the round began
    Json rows = Json::array();
    for (const Json& record :
        player.world.database.Rows("SELECT match_id, class_rank, class_group, ranking, days_ago FROM record"
                                   " WHERE account_id = ? AND mode = ? ORDER BY days_ago, match_id DESC",
            player.id, mode.table)) {
        const Json* match = player.world.content.Find(mode.table, record.at("match_id"));
        if (!match) continue; // a later version of the game does not know it any more
        const int64_t daysAgo = std::max<int64_t>(record.at("days_ago").get<int64_t>(), 0);
        // Dates as text compare correctly because they are written from the year down. A match
        // that is older than the round shows the round's first day.
        const std::string start = std::max<std::string>(match->at("start_datetime"), first);
        Json& row = rows.emplace_back(Json{{mode.idName, record.at("match_id")},
            {mode.nameName, match->at(mode.nameName)}, {"start_date", Rules::Later(start, -daysAgo)},
            {"term_date", Rules::Later(match->at("term_datetime"), -daysAgo)}, {"ranking", record.at("ranking")}});
        if (mode.hasClasses) row.update(Matches::Class(player.world, record));
    }
    return rows;
}
