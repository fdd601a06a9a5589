#include "game/Seasons.h"

#include <ranges>

const Json* Seasons::StageOf(const World& world, const Json& cup) {
    if (!world.rules.IsOver(cup.at("start_datetime"))) return nullptr;
    for (const Json& stage : cup.at("stage_list"))
        if (!world.rules.IsOver(stage.at("term_datetime"))) return &stage;
    return nullptr;
}

bool Seasons::AreFinals(const World& world, const Json& cup) {
    for (const Json& stage : cup.at("stage_list")) {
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
    return world.rules.IsOver(match.at("term_datetime")) && (!stage || stage->at("open_kind") == results);
}

static void SendRewards(Player& player, const MatchMode& mode, const Json& match, const Json& progress, int64_t place) {
    const std::string title = match.at(mode.nameName).get<std::string>() + " 最終報酬";
    const auto send = [&](const Json& rewards) {
        for (const Json& reward : rewards) player.Send(reward, title);
    };
    for (const Json& band : match.at("ranking_reward_list")) {
        const int64_t last = band.at("ranking_lower"); // 0: all the rest
        if (place && place >= band.at("ranking_upper") && (!last || place <= last)) send(band.at("item_list"));
    }
    if (!mode.hasClasses) return;
    const Json standing = Matches::Standing(player, mode, progress);
    for (const Json& end : match.at("terminal_reward_list"))
        if (end.at("class_id") == standing.at("class_id")) send(end.at("item_list"));
}

void Seasons::Close(Player& player, std::optional<time_t> cut) {
    const Rules& rules = player.world.rules;
    for (const MatchMode* mode : {&classMode, &cupMode})
        for (const Json& match : player.world.content.Table(mode->table)) {
            const int64_t id = match.at(mode->idName);
            const bool isCut = cut && !rules.IsOver(match.at("term_datetime"));
            if (!(isCut || IsDecided(player.world, *mode, match)) || !Matches::TookPart(player, *mode, id)) continue;
            Json progress = Matches::Progress(player, *mode, id);
            if (!progress.at("final_ranking").is_null()) continue;
            const int64_t place = Matches::Place(player, Matches::Ranks(player, *mode, match, cut));
            SendRewards(player, *mode, match, progress, place);
            progress["final_ranking"] = place;
            player.world.database.Store("match", progress);
        }
}

Json Seasons::History(const Player& player, const MatchMode& mode) {
    Json rows = Json::array();
    const auto& matches = player.world.content.Table(mode.table).get_ref<const Json::array_t&>();
    for (const Json& match : matches | std::views::reverse) {
        const int64_t id = match.at(mode.idName);
        if (!IsDecided(player.world, mode, match) || !Matches::TookPart(player, mode, id)) continue;
        const Json progress = Matches::Progress(player, mode, id);
        Json& row = rows.emplace_back(Json{{mode.idName, id}, {mode.nameName, match.at(mode.nameName)},
            {"start_date", match.at("start_datetime")}, {"term_date", match.at("term_datetime")},
            {"ranking", progress.at("final_ranking")}});
        if (!mode.hasClasses) continue;
        const Json standing = Matches::Standing(player, mode, progress);
        for (const char* name : {"class_id", "class_rank", "class_group", "class_name"}) row[name] = standing.at(name);
    }
    return rows;
}
