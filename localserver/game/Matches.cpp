/*
 * Keeps the standing of players in the three kinds of matches and works out rankings. Progress is
 * the way to a player's row: it creates the row when there is none and lets a class catch up with
 * its points. Book is the centre: it counts a result, moves the class or adds points, stores the
 * row, then hands out rewards, experience and friendship. Ranks mixes the neighbours from the
 * content, whose points follow from the time passed, with the players in the database. Changes to
 * a progress object last only when it is stored.
 */
#include "game/Matches.h"

#include "game/Growth.h"
#include "game/Seasons.h"

#include <algorithm>

const MatchMode classMode = {.table = "classmatch",
    .idName = "class_match_id",
    .nameName = "class_match_name",
    .deck = classDeck,
    .unknown = 450,
    .hasClasses = true};
// A cup match that is not won still brings 20 percent of the points.
const MatchMode cupMode = {.table = "cupmatch",
    .idName = "cup_match_id",
    .nameName = "cup_match_name",
    .deck = cupDeck,
    .unknown = 460,
    .hasStages = true,
    .consolation = 20};
const MatchMode rewardMode = {.table = "rewardmatch",
    .idName = "reward_match_id",
    .nameName = "reward_match_name",
    .deck = classDeck,
    .unknown = 470,
    .hasRanking = false};

// Groups count downwards: from 4 to 1 by points, and in 0 the matches for the next class are
// fought.
static constexpr int64_t promotionGroup = 0, lowestGroup = 4;

const Json& Matches::Running(const World& world, const MatchMode& mode, int64_t id) {
    const Json* match = world.content.Find(mode.table, id);
    // Two codes for each mode: for classes 450 if there is no such match, 451 if there is one that
    // is not listed now.
    if (!match) throw Refusal{std::to_string(mode.unknown)};
    if (!Seasons::IsListed(world, mode, *match)) throw Refusal{std::to_string(mode.unknown + 1)};
    return *match;
}

static const Json& ClassRow(const World& world, const Json& progress) {
    int64_t rank = progress.at("class_rank"), group = progress.at("class_group");
    // Class 1 has a single row, every other class five. Class 2 takes rows 2 to 6, class 3 begins
    // at 7, and class 6 with group 4 is row 2 + 20 + 4 = 26.
    return world.content.At("classsetting", rank == 1 ? 1 : 2 + 5 * (rank - 2) + group);
}

// Each move begins with no points and no promotion results. Class 1 has no groups, so its group is
// 0 whatever is asked for.
static void MoveTo(Json& progress, int64_t rank, int64_t group) {
    progress["class_rank"] = rank;
    progress["class_group"] = rank == 1 ? 0 : group;
    progress["user_point"] = 0;
    progress["classup_match_state"] = "";
}

// A class may ask for fewer points than in an earlier version of the game. A player who has more rises at once, and
// keeps the rest.
static Json Advanced(const World& world, Json progress) {
    // With 250 points and 100 asked for in each group, group 4 becomes 3 with 150 left, then 2
    // with 50. The rest is lost on reaching the promotion group, where points do not count. Class
    // 1 also has group 0 and is left alone. The result is not stored here, so it is worked out at
    // each reading until a caller stores the row.
    while (progress.at("class_group") != promotionGroup) {
        const int64_t rest =
            progress.at("user_point").get<int64_t>() - ClassRow(world, progress).at("class_point").get<int64_t>();
        if (rest < 0) break;
        MoveTo(progress, progress.at("class_rank"), progress.at("class_group").get<int64_t>() - 1);
        if (progress.at("class_group") != promotionGroup) progress["user_point"] = rest;
    }
    return progress;
}

Json Matches::Progress(const Player& player, const MatchMode& mode, int64_t id) {
    Database& database = player.world.database;
    // No row is the usual case at the first look at a match. It is then inserted, and the call at
    // the end reads it back with the defaults of the table. A player without an earlier season
    // begins in class 6, group 4.
    Json row = database.Row(
        "SELECT * FROM match WHERE account_id = ? AND mode = ? AND match_id = ?", player.id, mode.table, id);
    if (!row.is_null()) return mode.hasClasses ? Advanced(player.world, std::move(row)) : row;
    // A new season begins in the class that the last one ended in.
    database.Run("WITH last AS (SELECT class_rank, class_group FROM match"
                 " WHERE account_id = ?1 AND mode = ?2 AND match_id < ?3 ORDER BY match_id DESC LIMIT 1)"
                 " INSERT INTO match (account_id, mode, match_id, class_rank, class_group) VALUES (?1, ?2, ?3,"
                 " ifnull((SELECT class_rank FROM last), 6), ifnull((SELECT class_group FROM last), 4))",
        player.id, mode.table, id);
    return Progress(player, mode, id);
}

int64_t Matches::FoughtToday(const World& world, const Json& progress) {
    // A number from another day counts as 0, so nothing has to be reset at midnight.
    return progress.at("last_day") == world.rules.Today() ? progress.at("match_num_oneday").get<int64_t>() : 0;
}

void Matches::CountToday(Player& player, const MatchMode& mode, int64_t id) {
    if (!mode.hasStages) return;
    Json progress = Progress(player, mode, id);
    // Must come before the new day is written: FoughtToday compares the old one, and would
    // otherwise carry yesterday's number on.
    progress["match_num_oneday"] = FoughtToday(player.world, progress) + 1;
    progress["last_day"] = player.world.rules.Today();
    player.world.database.Store("match", progress);
}

Json Matches::Class(const World& world, const Json& progress) {
    const Json& row = ClassRow(world, progress);
    return {{"class_id", row.at("class_id")}, {"class_rank", progress.at("class_rank")},
        {"class_group", progress.at("class_group")}, {"class_name", row.at("class_name")}};
}

static Json ClassStanding(const World& world, const Json& progress) {
    Json standing = Matches::Class(world, progress);
    standing.update(
        {{"user_point", progress.at("user_point")}, {"class_point", ClassRow(world, progress).at("class_point")},
            {"classup_match_state", progress.at("classup_match_state")}});
    return standing;
}

Json Matches::Standing(const Player& player, const MatchMode& mode, const Json& progress) {
    // Cups keep two sets of counters. The columns without a prefix are those of the qualifier, and
    // the reply names them so.
    if (!mode.hasStages) {
        Json standing = mode.hasClasses ? ClassStanding(player.world, progress) : Json::object();
        standing["total_win"] = progress.at("total_win");
        standing["continuation_win"] = progress.at("continuation_win");
        return standing;
    }
    Json standing = {{"user_point", progress.at("user_point")}};
    for (std::string name : {"total_win", "total_lose", "total_draw", "continuation_win"}) {
        standing["qualifier_" + name] = progress.at(name);
        standing["finals_" + name] = progress.at("finals_" + name);
    }
    return standing;
}

// A row alone proves nothing, since Progress creates one for whoever looks. At least one result
// must have been counted.
static const std::string tookPart =
    "total_win + total_lose + total_draw + finals_total_win + finals_total_lose + finals_total_draw > 0";

bool Matches::TookPart(const Player& player, const MatchMode& mode, int64_t id) {
    return player.world.database.Number(
        "SELECT count(*) FROM match WHERE account_id = ? AND mode = ? AND match_id = ? AND " + tookPart, player.id,
        mode.table, id);
}

int64_t Matches::Place(const Player& player, const Json& ranks) {
    const std::string name = player.Text("user_unique_name");
    for (const Json& rank : ranks)
        if (rank.at("user_unique_name") == name) return rank.at("ranking");
    // Not in the list, as with a player below class 1 in a class season.
    return 0;
}

static void CountClass(const World& world, Json& progress, int64_t points, bool isWon) {
    int64_t rank = progress["class_rank"], group = progress["class_group"];
    // Promotion is best of five, and a draw counts as a loss. "1101" has three wins and leads to
    // group 4 of the next class; "0100" has three losses and leads back to group 1 of the same
    // class.
    if (rank > 1 && group == promotionGroup) {
        std::string state = progress["classup_match_state"].get<std::string>() + (isWon ? "1" : "0");
        progress["classup_match_state"] = state;
        // Counted on the local copy, as MoveTo empties the stored text. Each third equal result
        // ends the series, so both lines cannot apply at once.
        if (std::ranges::count(state, '1') == 3) MoveTo(progress, rank - 1, lowestGroup);
        if (std::ranges::count(state, '0') == 3) MoveTo(progress, rank, 1);
        return;
    }
    progress["user_point"] = progress["user_point"].get<int64_t>() + points;
    // Here the points beyond the limit are dropped, as MoveTo sets them to 0. Class 1 has nowhere
    // to rise to and goes on collecting.
    if (rank > 1 && progress["user_point"] >= ClassRow(world, progress).at("class_point"))
        MoveTo(progress, rank, group - 1);
}

static void CountResult(Json& progress, const std::string& stage, Matches::Result result) {
    // In the order of the enum's numbers, 0 to 2. A draw ends a row of wins just as a loss does.
    static constexpr const char* names[] = {"total_lose", "total_win", "total_draw"};
    Json& number = progress[stage + names[result]];
    Json& inARow = progress[stage + "continuation_win"];
    number = number.get<int64_t>() + 1;
    inARow = result == Matches::won ? inARow.get<int64_t>() + 1 : 0;
}

Json Matches::Book(Player& player, const MatchMode& mode, int64_t id, int64_t deck, Result result) {
    World& world = player.world;
    const Json& match = world.content.At(mode.table, id);
    Json progress = Progress(player, mode, id);
    const bool isWon = result == won;
    const std::string stage = mode.hasStages && Seasons::AreFinals(world, match) ? "finals_" : "";
    // Once the final place is set, a late result changes neither the row nor the points and brings
    // no reward for wins. Experience, gold and friendship are still given.
    const bool counts = progress["final_ranking"].is_null(); // else he went on with it when his place stood already
    int64_t points = counts ? world.content.Table("setting").at("user_battle_point_base").get<int64_t>() : 0;
    // Whole numbers: a base of 100 gives 20 in a cup, and 99 gives 19.
    if (!isWon) points = points * mode.consolation / 100;

    if (counts) {
        CountResult(progress, stage, result);
        if (mode.hasClasses) {
            const int64_t rank = progress["class_rank"];
            CountClass(world, progress, points, isWon);
            // Only a change of class counts as a promotion, not a step from group to group.
            if (progress["class_rank"] != rank) player.Count("promotions");
        } else {
            progress["user_point"] = progress["user_point"].get<int64_t>() + points;
        }
        // Stored before the place is worked out at the end, because Ranks reads the points from
        // the database.
        world.database.Store("match", progress);
    }
    player.Set("total_matchings", player.Get("total_matchings") + 1);
    player.Set("total_matching_win", player.Get("total_matching_win") + isWon);
    player.Count("matches");

    Json reached = Json::array();
    int64_t wins = progress["total_win"].get<int64_t>() + progress["finals_total_win"].get<int64_t>();
    // The wins of both stages are added up, this one included. They rise by one with each win, so
    // an exact match hits each reward once; without isWon, a loss right after it would bring the
    // reward again.
    for (const Json& reward : match.at("reaching_reward_list"))
        if (counts && isWon && reward.at("win_num") == wins) {
            player.Send(reward, match.at(mode.nameName));
            reached.push_back(reward);
        }

    // Each of these rules holds two values: the first for a loss or a draw, the second for a win.
    int64_t gold = world.rules["match_gold"].at(isWon);
    Json reply = player.Earn(world.rules["match_experience"].at(isWon), gold, match.at(mode.nameName));
    reply["deck_friendly_list"] =
        Growth::RaiseFriendship(player, mode.deck, deck, world.rules["match_friendship"].at(isWon));
    reply.update({{"user_gold", player.Get("user_gold")}, {"reward_gold", gold}, {"reaching_reward_list", reached},
        {"get_point", points}});
    reply.update(Standing(player, mode, progress));
    if (mode.hasRanking) reply["ranking"] = Place(player, Ranks(player, mode, match));
    return reply;
}

// The neighbours fight in each match, and win their points in its first thirty days. In each cup others of them are
// lucky.
static std::vector<Json> Neighbours(const World& world, const MatchMode& mode, const Json& match, time_t now) {
    constexpr int64_t month = 30 * 86400;
    const int64_t passed = now - Rules::Time(match.at("start_datetime"));
    const Json& others = world.content.Table("player");
    // Outside cups each neighbour gets his own points. In cup 2 the first gets those of row 14,
    // the second those of row 15, wrapping round at the end of the table.
    size_t luck = mode.hasStages ? 7 * match.at(mode.idName).get<size_t>() : 0;
    std::vector<Json> rows;
    for (const Json& other : others) {
        Json& row = rows.emplace_back();
        for (const char* name :
            {"user_unique_name", "user_name", "user_region", "user_level", "user_title_id", "character_level"})
            row[name] = other.at(name);
        row["character_card_id"] = other.at("character_card_list").at(0);
        const int64_t most = others.at(luck++ % others.size()).at("point");
        // Grows evenly and is cut down to tens: of 1000 points, 333 are reached after ten days and
        // 330 shown. The clamp gives 0 before the start and the full number after thirty days.
        row["point"] = most * std::clamp<int64_t>(passed, 0, month) / month / 10 * 10;
    }
    return rows;
}

Json Matches::Ranks(const Player& player, const MatchMode& mode, const Json& match, bool atItsEnd) {
    const World& world = player.world;
    const time_t end = Rules::Time(world.rules.End(match.at("term_datetime")));
    // Time stops at the end of the match, so the neighbours win nothing after it. With atItsEnd
    // the final state is worked out whatever the time is now.
    std::vector<Json> rows = Neighbours(world, mode, match, atItsEnd ? end : std::min(world.rules.Now(), end));
    // In class seasons only players of class 1 are ranked. The join with the favourite unit also
    // leaves out an account whose favourite is not found.
    for (Json& row : player.world.database.Rows(
             "SELECT user_unique_name, user_name, user_region, user_level, user_title_id, character_card_id,"
             " total_experience, user_point AS point FROM match JOIN account USING (account_id)"
             " JOIN unit ON user_character_card_id = favorite_character_card_id"
             " WHERE mode = ? AND match_id = ? AND (mode != 'classmatch' OR class_rank = 1)"
             " AND " +
                 tookPart,
             mode.table, match.at(mode.idName))) {
        const Json& kind = world.content.At("charactercard", row.at("character_card_id"));
        // The database holds experience, while the neighbours' rows carry a level. After this both
        // have the same fields.
        row["character_level"] = Growth::LevelOf(row.at("total_experience"), kind.at("character_level_max"));
        row.erase("total_experience");
        rows.push_back(row);
    }
    std::ranges::sort(rows, {}, [](const Json& row) {
        // Most points first, hence the minus. The unique name settles ties, so equal points still
        // give different places, and the same ones at each call.
        return std::pair(-row.at("point").get<int64_t>(), row.at("user_unique_name").get<std::string>());
    });
    for (size_t i = 0; i < rows.size(); i++) rows[i]["ranking"] = i + 1;
    return rows;
}
