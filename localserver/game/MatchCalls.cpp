/*
 * Answers the calls about class, cup and reward matches: lists, standings, rankings, history, and
 * the way into and out of a battle. The three kinds share most of the code and differ by their
 * MatchMode. A battle runs through Matching, which decides whether a computer plays, then Start,
 * which takes the fee and notes the match, and End, which books the result of what Start noted.
 * Between the calls the state lives in two texts of the player, "last_matching" and
 * "pending_match".
 */
#include "game/Call.h"
#include "game/Fees.h"
#include "game/Rivals.h"
#include "game/Seasons.h"
#include "game/Secrets.h"

#include <algorithm>

// Copies just the named fields. A name that the row lacks throws, so each list of names must fit
// its table.
static Json Pick(const Json& row, std::initializer_list<const char*> names) {
    Json picked = Json::object();
    for (const char* name : names) picked[name] = row.at(name);
    return picked;
}

static Json Running(Call& call, const MatchMode& mode, std::initializer_list<const char*> names) {
    Json rows = Json::array();
    for (const Json& match : call.world.content.Table(mode.table)) {
        if (!Seasons::IsListed(call.world, mode, match)) continue;
        Json& row = rows.emplace_back(Pick(match, names));
        // The names of the id and title fields differ by mode and therefore come from it.
        row.update(Pick(match, {mode.idName.c_str(), mode.nameName.c_str(), "banner_image_url", "banner_id"}));
        row["term_datetime"] = call.world.rules.End(match.at("term_datetime"));
        row["term_datetime_remain"] = call.world.rules.SecondsUntil(match.at("term_datetime"));
    }
    return {{mode.table + "_list", rows}};
}

static Json ClassList(Call& call) {
    Json reply = Running(call, classMode, {"start_datetime"});
    for (Json& row : reply["classmatch_list"]) row["status"] = 1;
    return reply;
}

// Those that can be fought stand first, and those that are over last.
static Json CupList(Call& call) {
    Json reply = Running(call, cupMode, {"cup_match_deliver_id"});
    Json& cups = reply["cupmatch_list"];
    for (Json& row : cups) {
        // The fields of the current stage overwrite those of the cup, its end among them, so the
        // two times set by Running have to be worked out again below.
        row.update(*Seasons::StageOf(call.world, call.world.content.At("cupmatch", row.at("cup_match_id"))));
        row["term_datetime"] = call.world.rules.End(row.at("term_datetime"));
        row["term_datetime_remain"] = call.world.rules.SecondsUntil(row.at("term_datetime"));
    }
    std::ranges::sort(cups.get_ref<Json::array_t&>(), {}, [](const Json& row) {
        // Indexed by open_kind, which must therefore lie between 0 and 4: kinds 0 to 2 come first,
        // then 4, then 3. Cups of equal standing are sorted by their id.
        static constexpr int order[] = {0, 0, 0, 2, 1};
        return std::pair(order[row.at("open_kind").get<size_t>()], row.at("cup_match_id").get<int>());
    });
    return reply;
}

static Json RewardList(Call& call) {
    return Running(call, rewardMode, {});
}

// The best players, and those around this one.
static Json Rankings(Call& call, const MatchMode& mode, const Json& match, const char* name, size_t most) {
    // The list is already sorted and numbered. A player in place 7 sees places 5 to 9 around him;
    // one without a place has 0 and gets an empty list. The key of the best list is passed in,
    // because the info and ranking calls name it differently.
    Json ranks = Matches::Ranks(call.player, mode, match), best = Json::array(), around = Json::array();
    int64_t place = Matches::Place(call.player, ranks);
    for (const Json& rank : ranks) {
        if (best.size() < most) best.push_back(rank);
        if (place && std::abs(rank.at("ranking").get<int64_t>() - place) <= 2) around.push_back(rank);
    }
    return {{"ranking", place}, {"ranking_total", ranks.size()}, {"own_ranking_list", around}, {name, best}};
}

static Json ClassInfo(Call& call) {
    const Json& match = Matches::Running(call.world, classMode, call.query.Number("class_match_id"));
    // Progress adds a row for a player who has none yet, so a mere look at the season is enough to
    // create one. Whether somebody fought is therefore asked of TookPart, not of the row.
    Json reply = Matches::Standing(
        call.player, classMode, Matches::Progress(call.player, classMode, match.at("class_match_id")));
    reply.update(Pick(match, {"rule_url", "reaching_reward_list", "ranking_reward_list", "terminal_reward_list"}));
    reply.update(Rankings(call, classMode, match, "top_ranking_list", 10));
    return reply;
}

static const Json& RunningCup(Call& call) {
    const Json& match = Matches::Running(call.world, cupMode, call.query.Number("cup_match_id"));
    // The cup has to match in both ids. A wrong second one is refused with the same code as an
    // unknown cup.
    if (match.at("cup_match_deliver_id") != call.query.Number("cup_match_deliver_id")) throw Refusal{"460"};
    return match;
}

static Json CupInfo(Call& call) {
    const Json& match = RunningCup(call);
    Json progress = Matches::Progress(call.player, cupMode, match.at("cup_match_id"));
    Json reply = Matches::Standing(call.player, cupMode, progress);
    reply["open_kind"] = Seasons::StageOf(call.world, match)->at("open_kind");
    reply.update(Pick(match, {"limit_battle_num", "rule_type", "rule_range", "rule_param", "rule_url", "rule_text",
                                 "reaching_reward_list", "ranking_reward_list"}));
    // Goes through FoughtToday, since the stored number may belong to an earlier day and then
    // counts as 0.
    reply["match_num_oneday"] = Matches::FoughtToday(call.world, progress);
    reply.update(Rankings(call, cupMode, match, "top_ranking_list", 10));
    return reply;
}

static Json RewardInfo(Call& call) {
    const Json& match = Matches::Running(call.world, rewardMode, call.query.Number("reward_match_id"));
    return {{"total_win", Matches::Progress(call.player, rewardMode, match.at("reward_match_id")).at("total_win")},
        {"reaching_reward_list", match.at("reaching_reward_list")}};
}

static const Json& AnyMatch(Call& call, const MatchMode& mode) {
    // Unlike Matches::Running this does not ask whether the match is still listed, so that the
    // ranking of a past season can be opened.
    const Json* match = call.world.content.Find(mode.table, call.query.Number(mode.idName));
    return match ? *match : throw Refusal{};
}

static Json ClassRanking(Call& call) {
    const Json& match = AnyMatch(call, classMode);
    Json reply = Rankings(call, classMode, match, "ranking_list", 100);
    const int64_t id = match.at("class_match_id");
    reply.update({{"class_rank", 0}, {"class_group", 0}}); // for a player who did not fight there
    // TookPart comes first because Progress would otherwise add a row for a season that the player
    // had no part in, and that row could pass on its class to a later season.
    if (Matches::TookPart(call.player, classMode, id))
        reply.update(Pick(Matches::Progress(call.player, classMode, id), {"class_rank", "class_group"}));
    reply.update(Pick(
        match, {"reaching_reward_list", "ranking_reward_list", "terminal_reward_list", "result_banner_image_url"}));
    return reply;
}

static Json CupRanking(Call& call) {
    const Json& match = AnyMatch(call, cupMode);
    Json reply = Rankings(call, cupMode, match, "ranking_list", 100);
    reply.update(Pick(match, {"reaching_reward_list", "ranking_reward_list", "result_banner_image_url"}));
    return reply;
}

static Json History(Call& call, const MatchMode& mode) {
    Seasons::Close(call.player); // one may have ended while the player was here
    return {{mode.table + "_history_list", Seasons::History(call.player, mode)}};
}

// A cup may allow only so many matches a day, and only units up to a rarity. Between its stages it has no matches.
static void CheckCup(Call& call, const Json& match, int64_t deck) {
    const Json& stage = Seasons::StageOf(call.world, match)->at("open_kind");
    if (stage != Seasons::qualifier && stage != Seasons::finals) throw Refusal{"461"};
    // 0 stands for no limit. With a limit of 5, the sixth match of the day is refused.
    int64_t most = match.at("limit_battle_num");
    if (most &&
        Matches::FoughtToday(call.world, Matches::Progress(call.player, cupMode, match.at("cup_match_id"))) >= most)
        throw Refusal{"462"};
    // Only rule type 1 looks at the deck; there rule_param is the highest rarity allowed.
    if (match.at("rule_type") != 1) return;
    for (const Json& unit : call.player.DeckUnits(cupDeck, deck))
        if (call.world.content.At("charactercard", unit.at("character_card_id")).at("character_rarity") >
            match.at("rule_param"))
            throw Refusal{"463"};
}

// The match that the call names, if this player may fight in it with the deck.
static const Json& Entered(Call& call, const MatchMode& mode) {
    const Json& match =
        mode.hasStages ? RunningCup(call) : Matches::Running(call.world, mode, call.query.Number(mode.idName));
    int64_t deck = call.query.Number("deck_no", 1, 5);
    // The deck is checked before CheckCup goes through its units.
    call.player.NeedDeck(mode.deck, deck);
    if (mode.hasStages) CheckCup(call, match, deck);
    return match;
}

constexpr int64_t search = 30; // seconds, by the client's countdown

// When nobody else is there. Also when the player has searched until the time was up, and tries again within a minute.
static bool PlaysComputer(const Call& call) {
    // In seconds: another player counts as present for five minutes, and a former search for 30 +
    // 60 = 90, reckoned from its beginning.
    constexpr int64_t present = 300, patience = search + 60;
    const int64_t now = call.world.rules.Now();
    // Somebody else's presence alone does not decide it: the code goes on to the player's own last
    // search.
    if (call.world.rules["waits_for_players"] == false &&
        !call.world.sessions.IsAnybodyElse(call.player.id, now - present))
        return true;
    const std::string text = call.player.Text("last_matching");
    if (text.empty()) return false;
    const Json last = Json::parse(text);
    const int64_t ago = now - last.at("time").get<int64_t>();
    // A search begun 45 seconds ago leads to the computer, one begun 95 seconds ago to a new wait.
    // Start marks its entry with "computer", so a battle just fought against the computer does not
    // count as a vain search.
    return !last.value("computer", false) && ago >= 0 && ago < patience; // the clock may have been set back
}

// Somebody else has just begun to wait for an opponent in the same match.
static bool IsAwaited(const Call& call, const MatchMode& mode, int64_t match) {
    const int64_t now = call.world.rules.Now();
    // Matching writes no "computer" field, so IS NULL finds those who search and leaves out those
    // whom Start has sent into a battle. Empty texts are ruled out because they are not JSON. The
    // count serves as a yes or no.
    return call.world.database.Number("SELECT count(*) FROM account WHERE account_id != ? AND last_matching != ''"
                                      " AND json_extract(last_matching, '$.computer') IS NULL"
                                      " AND json_extract(last_matching, '$.mode') = ?"
                                      " AND json_extract(last_matching, '$.match_id') = ?"
                                      " AND json_extract(last_matching, '$.time') BETWEEN ? AND ?",
        call.player.id, mode.table, match, now - search, now);
}

static Json Matching(Call& call, const MatchMode& mode) {
    const Json& match = Entered(call, mode);
    const std::string address = call.world.rules["battle_server"];
    // Without a battle server only the computer is left. Otherwise a waiting opponent outweighs
    // all reasons for the computer. This must be settled before "last_matching" is written below:
    // PlaysComputer reads the former search from it, and would find the present one instead.
    const bool playsComputer =
        address.empty() || (PlaysComputer(call) && !IsAwaited(call, mode, match.at(mode.idName)));
    const std::string id = Secrets::RandomText(16);
    // From here on IsAwaited can find this player, by mode, match and time, when others ask for
    // the same match.
    call.player.Set(
        "last_matching", Json{{"battle_matching_id", id}, {"mode", mode.table}, {"match_id", match.at(mode.idName)},
                             {"deck_no", call.query.Number("deck_no")}, {"time", call.world.rules.Now()}}
                             .dump());
    return {{"battle_matching_id", id}, {"global_host_name", ""}, {"port_no", 0}, {"path_name", address},
        {"cpu_flag", int(playsComputer)}};
}

static Json Start(Call& call, const MatchMode& mode) {
    // Checked again, since time may have passed since Matching, and before the fee, so that a
    // refused call costs nothing.
    const Json& match = Entered(call, mode);
    Fees::Pay(call.player, Fees::ap, 0, call.world.content.Table("setting").at("user_battle_cost"));
    // Counted at the start and not at the end, so a battle that is broken off still uses up one of
    // the day's matches.
    Matches::CountToday(call.player, mode, match.at(mode.idName));
    // Replaces the search, so that nobody is sent to wait for a player who is already fighting the
    // computer.
    call.player.Set("last_matching",
        Json{{"battle_matching_id", ""}, {"mode", mode.table}, {"time", call.world.rules.Now()}, {"computer", true}}
            .dump());
    // The only record of which match and deck the battle belongs to: End takes nothing but the
    // result from its own call.
    call.player.Set("pending_match",
        Json{{"mode", mode.table}, {"match_id", match.at(mode.idName)}, {"deck_no", call.query.Number("deck_no")}}
            .dump());

    const Rivals::Rival rival = Rivals::Find(call, mode, match, call.query.Number("deck_no"));
    return {{"battle_matching_id", Secrets::RandomText(16)}, {"enemy_deck_list", Json::array({rival.deck})},
        {"user_title_id", rival.player.at("user_title_id")}, {"bgm_region", call.world.rules.Roll(5) + 1},
        {"background_region", rival.player.at("user_region")}};
}

// Never refused: the client cannot leave the battle without it.
static Json End(Call& call, const MatchMode& mode) {
    const std::string text = call.player.Text("pending_match");
    const Json pending = text.empty() ? Json::object() : Json::parse(text);
    // The mode is compared first. An empty object yields "" there, which is no table name, and so
    // "match_id" is not asked of an object that lacks it.
    const bool isKnown =
        pending.value("mode", "") == mode.table &&
        call.world.content.Find(mode.table, pending.at("match_id")); // an update may have taken it away
    if (!isKnown) {
        // Nothing is booked, but the reply still carries the reward fields, with zeros and empty
        // lists.
        Json nothing = call.player.Earn(0, 0, "");
        nothing.update({{"reward_gold", 0}, {"get_point", 0}, {"deck_friendly_list", Json::array()},
            {"reaching_reward_list", Json::array()}});
        return nothing;
    }
    Fees::Settle(call.player);
    // The number becomes the enum as it is: 0 lost, 1 won, 2 drawn. CountResult uses it as an
    // index, hence the bounds.
    auto result = Matches::Result(call.query.Number("is_win", 0, 2));
    Rivals::Learn(call.player, mode, pending.at("match_id"), result);
    return Matches::Book(call.player, mode, pending.at("match_id"), pending.at("deck_no"), result);
}

// Binds a mode at compile time, which gives plain functions for the table of paths. The leading ::
// is needed, since the members hide the free functions of the same name.
template <const MatchMode& mode> struct Calls {
    static Json Matching(Call& call) { return ::Matching(call, mode); }
    static Json History(Call& call) { return ::History(call, mode); }
    static Json Start(Call& call) { return ::Start(call, mode); }
    static Json End(Call& call) { return ::End(call, mode); }
};

// Reward matches have neither a ranking nor a history here.
const Paths matchPaths = {{"/classmatch/list", ClassList}, {"/classmatch/info", ClassInfo},
    {"/classmatch/ranking", ClassRanking}, {"/classmatch/history", Calls<classMode>::History},
    {"/classmatch/matching", Calls<classMode>::Matching}, {"/classmatch/cpu/start", Calls<classMode>::Start},
    {"/classmatch/cpu/end", Calls<classMode>::End}, {"/cupmatch/list", CupList}, {"/cupmatch/info", CupInfo},
    {"/cupmatch/ranking", CupRanking}, {"/cupmatch/history", Calls<cupMode>::History},
    {"/cupmatch/matching", Calls<cupMode>::Matching}, {"/cupmatch/cpu/start", Calls<cupMode>::Start},
    {"/cupmatch/cpu/end", Calls<cupMode>::End}, {"/rewardmatch/list", RewardList}, {"/rewardmatch/info", RewardInfo},
    {"/rewardmatch/matching", Calls<rewardMode>::Matching}, {"/rewardmatch/cpu/start", Calls<rewardMode>::Start},
    {"/rewardmatch/cpu/end", Calls<rewardMode>::End}};
