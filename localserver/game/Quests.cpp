/*
 * Lists the quests, starts one and ends it. How far a player is in a section stands in a row of
 * its own; until there is one, it follows from walking the lists in order, as a cleared section
 * opens the next. Start takes the fee, stores the progress and notes the fight in pending_quest.
 * End takes section and deck from that note, and from the client only how the fight went, and
 * turns this into experience, gold, rewards and friendship.
 */
#include "game/Call.h"
#include "game/Fees.h"
#include "game/Growth.h"

// The main list must stay first, as ForEachSection knows it by its place. It compares the
// pointers, not the texts, so the names have to come from this array.
static constexpr const char* listNames[] = {"main_quest_list", "event_quest_list", "week_quest_list"};
static constexpr int64_t lastHiddenArea = 10000; // the tutorial's areas come first and are not shown

// Where a player stands: the sections follow each other, and in the main list so do the areas.
enum Status { closed, isNew, opened, cleared };

// Points into the content, which has to outlive it. The progress is a copy: a change to it lasts
// only once it is stored.
struct Place {
    const Json* area = nullptr;
    const Json* section = nullptr;
    Json progress; // status and the three conditions
};

// A stored row wins over isOpenFromStart, so a section once started stays open whatever comes
// before it. The row made up here is not written; Start does that.
static Json Progress(Call& call, const Json& area, const Json& section, bool isOpenFromStart) {
    Json row =
        call.world.database.Row("SELECT * FROM section WHERE account_id = ? AND quest_id = ? AND quest_section_id = ?",
            call.player.id, area.at("quest_id"), section.at("quest_section_id"));
    if (!row.is_null()) return row;
    return {{"account_id", call.player.id}, {"quest_id", area.at("quest_id")},
        {"quest_section_id", section.at("quest_section_id")}, {"status", isOpenFromStart ? isNew : closed},
        {"complete1_clear", 0}, {"complete2_clear", 0}, {"complete3_clear", 0}};
}

// Every section, with its list's name, in the order in which they open.
template <class Visit> static void ForEachSection(Call& call, Visit&& visit) {
    for (const char* listName : listNames) {
        bool isOpen = true; // so is the first section of a list, and each one after a cleared one
        bool isAfterHidden = false;
        for (const Json& area : call.world.content.Table("quest").at(listName)) {
            // In the main list the flag otherwise carries over from the last section of the area
            // before. After area 10000 it is set anew, so area 10001 is open even for somebody who
            // has not cleared the hidden ones.
            if (listName != listNames[0] || isAfterHidden) isOpen = true;
            isAfterHidden = area.at("quest_id") <= lastHiddenArea;
            for (const Json& section : area.at("section_list")) {
                Place place{&area, &section, Progress(call, area, section, isOpen)};
                isOpen = place.progress.at("status") == cleared;
                visit(listName, place);
            }
        }
    }
}

// The name under which End counts victories, such as "quest10001/2". QuestList looks for it with
// "@" and the day behind it, so both have to build it here.
static std::string VictoriesIn(const Place& place) {
    return "quest" + place.area->at("quest_id").dump() + "/" + place.section->at("quest_section_id").dump();
}

static Json QuestList(Call& call) {
    Json reply;
    // A list without any open term is still sent, as an empty one.
    for (const char* name : listNames) reply[name] = Json::array();
    ForEachSection(call, [&](const char* listName, const Place& place) {
        // Leaves out the section here only. ForEachSection has already taken its status into
        // account, so an area that is over still decides whether the next one opens.
        if (call.world.rules.IsOver(place.area->at("term_datetime"))) return;
        Json& areas = reply[listName];
        // The sections of an area come one after another, so a look at the last area is enough.
        // Its own section list is emptied and filled again below with what the client may see.
        if (areas.empty() || areas.back().at("quest_id") != place.area->at("quest_id")) {
            Json& area = areas.emplace_back(*place.area);
            area["section_list"] = Json::array();
            area["term_datetime_remain"] = call.world.rules.SecondsUntil(area.at("term_datetime"));
        }
        Json& section = areas.back()["section_list"].emplace_back(Content::Sent(*place.section));
        // Only the number of decks goes out here; the decks themselves come with Start.
        section["enemy_deck_count"] = place.section->at("server").at("enemy_deck_list").size();
        for (const char* name : {"status", "complete1_clear", "complete2_clear", "complete3_clear"})
            section[name] = place.progress.at(name);
        // Whoever has won there today comes for what it brings, and knows its stories. Tomorrow they are there again.
        if (call.player.Counted(VictoriesIn(place) + "@" + call.world.rules.Today()))
            for (auto& [name, value] : section.items())
                if (name.find("episode_id") != name.npos) value = 0;
    });
    reply["main_count"] = reply["main_quest_list"].size();
    reply["event_count"] = reply["event_quest_list"].size();
    reply["week_count"] = reply["week_quest_list"].size();
    return reply;
}

static Place Find(Call& call, int64_t area, int64_t section) {
    Place found;
    // Goes through everything even for one section, since its status depends on those before it.
    // Closed ones are found too, so the caller has to look at the status.
    ForEachSection(call, [&](const char*, const Place& place) {
        if (place.area->at("quest_id") == area && place.section->at("quest_section_id") == section) found = place;
    });
    if (!found.section) throw Refusal{};
    return found;
}

static Json Start(Call& call) {
    Place place = Find(call, call.query.Number("quest_id"), call.query.Number("quest_section_id"));
    int64_t deck = call.query.Number("deck_no", 1, 5);
    if (place.area->at("quest_deliver_id") != call.query.Number("quest_deliver_id")) throw Refusal{};
    if (place.progress.at("status") == closed) throw Refusal{};
    if (call.world.rules.IsOver(place.area->at("term_datetime"))) throw Refusal{"400"};
    call.player.NeedDeck(questDeck, deck);
    const Json &kind = place.section->at("cost_item_type"), &item = place.section->at("item_id");
    // Read before Pay, because the reply shows the amount before and after.
    const int64_t before = Fees::Held(call.player, kind, item);
    Fees::Pay(call.player, kind, item, place.section->at("item_num"));

    // A cleared section stays cleared when it is played again. Set back to opened, it would bring
    // its first reward once more and could close the section after it.
    if (place.progress["status"] == isNew) place.progress["status"] = opened;
    call.world.database.Store("section", place.progress);
    // All that End needs to know, kept here so that the client cannot name another section or deck
    // after the fight.
    call.player.Set("pending_quest", Json{{"quest_id", place.area->at("quest_id")},
                                         {"quest_section_id", place.section->at("quest_section_id")}, {"deck_no", deck}}
                                         .dump());
    return {{"cost_item_type", kind}, {"item_id", item}, {"item_num", Fees::Held(call.player, kind, item)},
        {"item_num_before", before}, {"enemy_deck_list", place.section->at("server").at("enemy_deck_list")}};
}

static Json Drops(Call& call, const Json& chances) {
    Json drops = Json::array();
    // Each chance is rolled by itself, so one victory can bring several things or none. A
    // per_mille of 250 hits with 0 to 249 out of 0 to 999.
    for (const Json& chance : chances)
        if (call.world.rules.Roll(1000) < chance.at("per_mille"))
            drops.push_back({{"item_type", chance.at("item_type")}, {"item_id", chance.at("item_id")},
                {"item_num", chance.at("item_num")}});
    return drops;
}

static Json End(Call& call) {
    Player& player = call.player;
    std::string pendingText = player.Text("pending_quest");
    if (pendingText.empty()) throw Refusal{};
    Fees::Settle(player);
    const Json pending = Json::parse(pendingText);
    // Neither status nor term is checked again, so a quest that runs out during the fight can
    // still be ended.
    Place place = Find(call, pending.at("quest_id"), pending.at("quest_section_id"));
    const Json& section = *place.section;
    const Json& hidden = section.at("server");
    bool isWon = call.query.Number("is_clear", 0, 1) == 1;

    // After a defeat these stay empty and the sums are 0, but the reply keeps its form.
    Json first = Json::array(), complete = Json::array(), drops = Json::array();
    int64_t gold = isWon ? section.at("quest_reward_gold").get<int64_t>() : 0;
    const std::string title = place.area->at("quest_name");
    Json reply = player.Earn(isWon ? hidden.at("experience").get<int64_t>() : 0, gold, title);
    if (isWon) {
        // Has to be asked before the status is set below, or the first reward would never come.
        if (place.progress["status"] != cleared)
            first.push_back({{"item_type", section.at("first_reward_item_type")},
                {"item_id", section.at("first_reward_item_id")}, {"item_num", section.at("first_reward_item_num")}});
        place.progress["status"] = cleared;
        // Conditions add up over several victories, and one that is met stays met. With two stored
        // and the third reported now, metBefore is 2 and met is 3, which brings the complete
        // reward. At the next victory both are 3, and it does not come again.
        int met = 0, metBefore = 0;
        for (std::string name : {"complete1_clear", "complete2_clear", "complete3_clear"}) {
            Json& isMet = place.progress[name];
            metBefore += isMet.get<int>();
            if (call.query.Number(name, 0, 1)) isMet = 1;
            met += isMet.get<int>();
        }
        if (met == 3 && metBefore < 3) complete = section.at("complete_item_list");
        drops = Drops(call, hidden.at("drop_list"));
        call.world.database.Store("section", place.progress);
        player.Count("quests");
        player.Count(VictoriesIn(place));
    }
    for (const Json* rewards : {&first, &complete, &drops})
        for (const Json& reward : *rewards) player.Grant(reward, title);
    reply.update({{"first_reward_list", first}, {"complete_reward_list", complete}, {"clear_reward_list", drops}});
    // Also called after a defeat, with 0, so that the list is in every reply.
    reply["deck_friendly_list"] = Growth::RaiseFriendship(
        player, questDeck, pending.at("deck_no"), isWon ? hidden.at("friendship").get<int64_t>() : 0);
    reply["quest_reward_gold"] = gold;
    // Read last, as the rewards granted above can hold gold too.
    reply["user_gold"] = player.Get("user_gold");
    return reply;
}

const Paths questPaths = {{"/quest/list", QuestList}, {"/quest/start", Start}, {"/quest/end", End}};
