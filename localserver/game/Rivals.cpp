#include "game/Rivals.h"

#include "game/Growth.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace {
enum Row { members, hpAssist, attackAssist };

struct Side {
    double hp = 0, attack = 0;
    int64_t levels = 0, units = 0;

    void Add(const Json& kind, int64_t level) {
        const Growth::Strength strength = Growth::At(kind, level);
        hp += double(strength.hp), attack += double(strength.attack);
        levels += level, units++;
    }
    // How long a side stands counts as much as how hard it strikes.
    double Force() const { return std::sqrt(hp * attack); }
};

Side OwnRow(const Player& player, const MatchMode& mode, int64_t deck, Row row) {
    Side side;
    for (const Json& unit : player.DeckUnits(mode.deck, deck, row)) {
        const Json& kind = player.world.content.At("charactercard", unit.at("character_card_id"));
        side.Add(kind, Growth::LevelOf(unit.at("total_experience"), kind.at("character_level_max")));
    }
    return side;
}

using Kinds = std::vector<const Json*>;

int64_t Reached(const Json& kind, int64_t level) {
    return std::min(level, kind.at("character_level_max").get<int64_t>());
}

double ForceAt(const Kinds& kinds, int64_t level) {
    Side side;
    for (const Json* kind : kinds) side.Add(*kind, Reached(*kind, level));
    return side.Force();
}

struct Choice {
    const Json* player;
    Kinds kinds;
    int64_t level;   // of his units, as far as they get
    double distance; // from the player's own level, and from the force that is wanted
};

// At the level that gives his five units this force.
Choice Trained(const Content& content, const Json& player, double force, int64_t ownLevel) {
    Choice choice{&player, {}, 0, 0};
    for (const Json& id : player.at("character_card_list")) choice.kinds.push_back(&content.At("charactercard", id));
    const auto levels = std::views::iota(int64_t(1), Growth::highestLevel);
    choice.level =
        *std::ranges::lower_bound(levels, force, {}, [&](int64_t level) { return ForceAt(choice.kinds, level); });
    choice.distance =
        double(std::abs(choice.level - ownLevel)) + 100 * std::abs(1 - ForceAt(choice.kinds, choice.level) / force);
    return choice;
}

bool IsAdmitted(const Choice& choice, const Json& match) {
    return match.value("rule_type", 0) != 1 || std::ranges::all_of(choice.kinds, [&](const Json* kind) {
        return kind->at("character_rarity") <= match.at("rule_param");
    });
}

Json Cards(const Choice& choice) {
    Json cards = Json::array();
    for (const Json* kind : choice.kinds) {
        const int64_t level = Reached(*kind, choice.level), skill = std::min<int64_t>(5, 1 + level / 12);
        const Growth::Strength strength = Growth::At(*kind, level);
        cards.push_back({{"character_card_id", kind->at("character_card_id")}, {"character_level", level},
            {"character_hp", strength.hp}, {"character_atk", strength.attack}, {"skill1_level", skill},
            {"skill2_level", skill}, {"skill3_level", skill}, {"skill4_level", skill}});
    }
    return cards;
}

// In percent of the player.
int64_t Strength(const Player& player, const MatchMode& mode, const Json& match) {
    if (mode.hasClasses) {
        const Json progress = Matches::Progress(player, mode, match.at(mode.idName));
        const int64_t rank = progress.at("class_rank");
        if (rank > 1 && progress.at("class_group") == 0)
            return player.world.rules["promotion_strength"].at(size_t(rank - 2));
    }
    return player.Get("rival_strength");
}
} // namespace

Rivals::Rival Rivals::Find(Call& call, const MatchMode& mode, const Json& match, int64_t deck) {
    constexpr size_t circle = 8;
    const Content& content = call.world.content;
    const Side own = OwnRow(call.player, mode, deck, members);
    const double part = double(Strength(call.player, mode, match)) / 100;

    std::vector<Choice> choices;
    for (const Json& other : content.Table("player"))
        choices.push_back(Trained(content, other, own.Force() * part, own.levels / own.units));
    if (const auto rest = std::ranges::partition(choices, [&](auto& choice) { return IsAdmitted(choice, match); });
        rest.begin() != choices.begin())
        choices.erase(rest.begin(), rest.end());
    std::ranges::sort(choices, {}, &Choice::distance);
    const Choice& choice = choices.at(size_t(call.world.rules.Roll(int64_t(std::min(circle, choices.size())))));

    const auto assist = [&](Row row, double Side::* value, const char* rate) {
        return int64_t(part * OwnRow(call.player, mode, deck, row).*value *
                       content.Table("setting").at(rate).get<double>() / 1000);
    };
    // Whoever has just begun takes longer for a card. So does the computer.
    const int64_t wait = call.world.rules["computer_speed"].get<int64_t>() + 6000 / (call.player.Get("user_level") + 4);
    return {
        *choice.player, {{"cpu_speed", wait}, {"assist_hp", assist(hpAssist, &Side::hp, "assist_hp_rate")},
                            {"assist_atk", assist(attackAssist, &Side::attack, "assist_atk_rate")}, {"leader_id", 1},
                            {"quest_deck_name", choice.player->at("user_name")}, {"enemy_card_list", Cards(choice)}}};
}

void Rivals::Learn(Player& player, Matches::Result result) {
    const int64_t change = result == Matches::won ? 2 : result == Matches::lost ? -4 : 0;
    player.Set("rival_strength", std::clamp<int64_t>(player.Get("rival_strength") + change, 40, 160));
}
