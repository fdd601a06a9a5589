/*
 * Compares what a player has counted with the goals in the content tables and hands out the
 * rewards. No status is stored: Shown works it out from the counter and from the goal table, where
 * a row means that the reward was taken. Goals that are renewed carry a mark with their date in
 * both tables, so a new day starts from zero by itself. BeginAnew later sends what was left
 * untaken and clears the old marks.
 */
#include "game/Goals.h"

#include "game/Call.h"

#include <algorithm>

// Missions and achievements: something is counted, and at the goal a reward waits.
struct GoalKind {
    // The names in which the two kinds differ, so that the same functions serve both. AllEarned
    // knows missions by their address: hand these objects on by reference, never as copies.
    const char *table, *idName, *countName, *mostName, *termName;
};
static constexpr GoalKind mission = {
    "mission", "user_mission_id", "mission_count", "mission_count_max", "transmission_term_datetime"};
static constexpr GoalKind achievement = {"achievement", "user_achievements_id", "achievement_count",
    "achievement_count_max", "achievement_transmission_term"};

// The client gets these as the numbers 1 to 3.
enum GoalStatus { begun = 1, ready, taken };

// Some missions begin anew each day or month. What was done and taken since then has a mark: "quests@2019-05".
static std::string Mark(const Rules& rules, const Json& goal) {
    // On 2019-05-20 the mark is "@2019-05-20" for a daily goal, "@2019-05" for a monthly one and
    // empty for all others.
    const std::string renewed = goal.at("server").value("renewed", "");
    return renewed == "day" ? "@" + rules.Today() : renewed == "month" ? "@" + rules.Today().substr(0, 7) : "";
}

static std::string End(const Rules& rules, const Json& goal) {
    const std::string renewed = goal.at("server").value("renewed", ""), midnight = " 00:00:00";
    if (renewed == "day") return rules.Today(1) + midnight;
    const std::string end = rules.End(goal.at(mission.termName));
    if (renewed != "month") return end;
    // The first of a month plus 31 days always falls into the next month: 2019-02-01 gives
    // 2019-03-04, which is cut to "2019-03" and becomes March 1. The earlier of this and the
    // goal's own end counts; as texts of one format they compare like dates.
    const std::string next = Rules::Later(rules.Today().substr(0, 7) + "-01", 31); // a day in the next month
    return std::min(next.substr(0, 7) + "-01" + midnight, end);
}

static std::string Counter(const Json& goal) {
    return goal.at("server").at("counter");
}

// A renewed goal is stored under a kind such as "mission@2019-05-20", so taking it on one day says
// nothing about the next.
static bool IsTaken(const Player& player, const GoalKind& kind, const Json& goal, const std::string& mark) {
    return player.world.database.Number("SELECT count(*) FROM goal WHERE account_id = ? AND kind = ? AND goal_id = ?",
        player.id, kind.table + mark, goal.at(kind.idName));
}

static Json Shown(Call& call, const GoalKind& kind, const Json& goal) {
    const std::string mark = Mark(call.world.rules, goal);
    int64_t most = goal.at(kind.mostName);
    int64_t count = call.player.Counted(Counter(goal) + mark);
    Json row = Content::Sent(goal);
    row[kind.countName] = std::min(count, most);
    row["status"] = IsTaken(call.player, kind, goal, mark) ? taken : count >= most ? ready : begun;
    row[kind.idName] = std::to_string(goal.at(kind.idName).get<int64_t>());
    return row;
}

// A goal that was reached, and the mark below which the database has it.
struct Earned {
    // Points into the content tables and owns nothing.
    const Json* goal;
    std::string mark;
};

// What was reached on a day or in a month that is over, and not taken.
static std::vector<Earned> EarnedBefore(const Player& player) {
    World& world = player.world;
    const std::string today = "@" + world.rules.Today(), month = today.substr(0, 8);
    std::vector<Earned> earned;
    for (const Json& counter :
        world.database.Rows("SELECT name, value FROM counter WHERE account_id = ? AND name LIKE '%@%'", player.id)) {
        const std::string name = counter.at("name"), mark = name.substr(name.find('@'));
        // Marks compare as texts: "@2019-05-19" and "@2019-04" come before "@2019-05-20" and are
        // over. The running month "@2019-05" comes before it too, as a shorter text, and so has to
        // be left out by name.
        if (mark >= today || mark == month) continue;
        for (const Json& goal : world.content.Table(mission.table)) {
            // Daily and monthly goals may share a counter name. The length of the mark keeps them
            // apart: 11 characters for a day, 8 for a month. A goal that is not renewed has an
            // empty mark and never matches.
            const bool isOver = mark.size() == Mark(world.rules, goal).size() && name == Counter(goal) + mark;
            if (isOver && counter.at("value") >= goal.at(mission.mostName) && !IsTaken(player, mission, goal, mark))
                earned.push_back({&goal, mark});
        }
    }
    return earned;
}

void Goals::BeginAnew(Player& player) {
    Database& database = player.world.database;
    const std::string today = "@" + player.world.rules.Today(), month = today.substr(0, 8);
    // Must come before both deletions, as EarnedBefore reads the counters and the goals taken.
    // Once the counters are gone, a second call finds nothing to send again.
    for (auto& [goal, mark] : EarnedBefore(player)) player.Send(*goal, "ミッション報酬");
    database.Run("DELETE FROM counter WHERE account_id = ? AND name LIKE '%@%'"
                 " AND substr(name, instr(name, '@')) < ? AND substr(name, instr(name, '@')) != ?",
        player.id, today, month);
    database.Run("DELETE FROM goal WHERE account_id = ? AND kind LIKE '%@%' AND kind < ? AND kind != ?", player.id,
        mission.table + today, mission.table + month);
}

// All rewards that the player can take. After midnight his screen may still show the missions of yesterday: he can take
// those, too, until he comes home, where they begin anew.
static std::vector<Earned> AllEarned(Call& call, const GoalKind& kind) {
    std::vector<Earned> earned;
    for (const Json& goal : call.world.content.Table(kind.table))
        if (Shown(call, kind, goal).at("status") == ready) earned.push_back({&goal, Mark(call.world.rules, goal)});
    // The current missions stand first in the list, those of earlier days after them.
    if (&kind == &mission) std::ranges::move(EarnedBefore(call.player), std::back_inserter(earned));
    return earned;
}

// When the reward can't be granted whole, no row is written and the goal stays ready. The row gets
// the mark under which the goal was earned, not that of today.
static bool Take(Call& call, const GoalKind& kind, const Earned& earned) {
    if (!call.player.GrantWhole(*earned.goal)) return false;
    call.world.database.Run(
        "INSERT INTO goal VALUES (?, ?, ?)", call.player.id, kind.table + earned.mark, earned.goal->at(kind.idName));
    return true;
}

static Json TakeOne(Call& call, const GoalKind& kind, int64_t id) {
    // A daily mission can be in the list twice, for today and for yesterday. One call takes only
    // the first, today's; the next call takes the other.
    for (const Earned& earned : AllEarned(call, kind)) {
        if (earned.goal->at(kind.idName) != id) continue;
        if (!Take(call, kind, earned)) throw Refusal{"302"};
        return Json::object();
    }
    throw Refusal{};
}

template <class Wanted> static Json TakeAll(Call& call, const GoalKind& kind, Wanted&& isWanted) {
    int64_t number = 0;
    bool isFull = false;
    // A reward that does not fit doesn't stop the others: with three ready and one too many,
    // reward_num is 2. The call is refused only when something was ready and nothing fitted; with
    // nothing ready it answers 0.
    for (const Earned& earned : AllEarned(call, kind)) {
        if (!isWanted(*earned.goal)) continue;
        Take(call, kind, earned) ? void(number++) : void(isFull = true);
    }
    if (isFull && number == 0) throw Refusal{"302"};
    return {{"reward_num", number}};
}

static Json Missions(Call& call) {
    Json rows = Json::array();
    for (const Json& goal : call.world.content.Table("mission")) {
        const std::string end = End(call.world.rules, goal);
        if (call.world.rules.IsOver(end)) continue;
        Json& row = rows.emplace_back(Shown(call, mission, goal));
        // Replaces the term from the table, so that a daily mission shows the coming midnight as
        // its end.
        row[mission.termName] = end;
        row["transmission_term_remain"] = call.world.rules.SecondsUntil(end);
    }
    return {{"mission_list", rows}};
}

static Json Achievements(Call& call) {
    call.MarkAsHeard();
    Json rows = Json::array();
    for (const Json& goal : call.world.content.Table("achievement")) rows.push_back(Shown(call, achievement, goal));
    return {{"achievement_list", rows}};
}

static Json MissionReward(Call& call) {
    return TakeOne(call, mission, call.query.Number("user_mission_id"));
}

static Json AchievementReward(Call& call) {
    // The client's field has no "s" here, while the column in the table is "user_achievements_id".
    return TakeOne(call, achievement, call.query.Number("user_achievement_id"));
}

static Json AllMissionRewards(Call& call) {
    int64_t tab = call.query.Number("mission_type", 1, 2);
    // Rewards left from earlier days are taken as well, if they belong to this tab.
    return TakeAll(call, mission, [&](const Json& goal) { return goal.at("mission_type") == tab; });
}

static Json AllAchievementRewards(Call& call) {
    return call.GiveOnce([](Call& call) { return TakeAll(call, achievement, [](const Json&) { return true; }); });
}

const Paths goalPaths = {{"/mission/list", Missions}, {"/mission/reward", MissionReward},
    {"/mission/allreward", AllMissionRewards}, {"/achievement/list", Achievements},
    {"/achievement/reward", AchievementReward}, {"/achievement/allreward", AllAchievementRewards}};
