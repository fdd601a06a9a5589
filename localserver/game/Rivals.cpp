#include "game/Rivals.h"

#include "game/Growth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <ranges>

namespace {
struct Side {
    double hp = 0, attack = 0, attackSquares = 0;
    int64_t levels = 0;

    void Add(const Json& kind, int64_t level) {
        const Growth::Strength strength = Growth::At(kind, level);
        hp += double(strength.hp), attack += double(strength.attack);
        attackSquares += double(strength.attack * strength.attack);
        levels += level;
    }
    // How long a side stands counts as much as how hard it strikes. One unit strikes at a time, and more often a strong
    // one.
    double Force() const { return std::sqrt(hp * attackSquares / attack); }
};

Side OwnRow(const Player& player, const MatchMode& mode, int64_t deck, DeckRow row) {
    Side side;
    for (const Json& unit : player.DeckUnits(mode.deck, deck, row)) {
        const Json& kind = player.world.content.At("charactercard", unit.at("character_card_id"));
        side.Add(kind, Growth::LevelOf(unit.at("total_experience"), kind.at("character_level_max")));
    }
    return side;
}

using Kinds = std::vector<const Json*>;

// The neighbours' units evolve as soon as they can. After that their levels rise without an end, so that no player
// outgrows them. The client works out their strength from the level, which no screen shows.
Kinds KindsAt(const Content& content, const Json& player, int64_t level) {
    Kinds kinds;
    for (const Json& id : player.at("character_card_list")) {
        const Json* kind = &content.At("charactercard", id);
        while (level > kind->at("character_level_max") && kind->value("character_card_id_evolution", 0))
            kind = &content.At("charactercard", kind->at("character_card_id_evolution"));
        kinds.push_back(kind);
    }
    return kinds;
}

// What a unit's skills add when the computer plays it, in percent of the side: measured in 12,000 fights of the same
// players against each neighbour. Rare hands keep the computer from attacks, and it makes nothing of special cards.
// `./measure skills` finds some 3 more for most hands, as it fights any units. So run it before and after a change to
// skills, and add only the difference here: its own figures would make promotions easier.
int64_t Skills(const Content& content, const Json& kind) {
    enum { passive = 2 };
    struct Worth {
        int64_t lasting, common, rare; // at work from the start; for any three cards in a row or alike; for others
    };
    static constexpr std::array<Worth, 6> worths{
        {{8, 3, -4}, {0, -3, -3}, {0, 0, 0}, {10, 3, 0}, {2, 3, -5}, {3, 0, 3}}};
    int64_t sum = 0;
    for (const char* id : {"skill_id1", "skill_id2", "skill_id3", "skill_id4"}) {
        const Json* skill = content.Find("skill", kind.at(id));
        if (!skill) continue;
        // Its first digit: attacks, special cards, seals, HP, protection and others.
        const Worth& worth = worths.at(skill->at("skill_kind").get<size_t>() / 1000 - 1);
        const std::string& cards = skill->at("skill_activate_card").get_ref<const std::string&>();
        const bool isCommon = cards.size() == 1 && cards != "0" && skill->at("skill_activate_color") == 0;
        sum += skill->at("skill_type") == passive ? worth.lasting : isCommon ? worth.common : worth.rare;
    }
    return sum;
}

double ForceAt(const Content& content, const Kinds& kinds, int64_t level) {
    Side side;
    int64_t skills = 0;
    for (const Json* kind : kinds) side.Add(*kind, level), skills += Skills(content, *kind);
    return side.Force() * std::exp(double(skills) / 100);
}

// What the computer's side shall be like.
struct Wanted {
    double force;
    int64_t wait;                     // milliseconds between two cards
    std::optional<int64_t> unitLevel; // about so high; none: that of the neighbour's own units
    double hpAssist = 0, attackAssist = 0;
};

struct Choice {
    const Json* player;
    Kinds kinds;
    int64_t level;   // of the neighbour's units
    double distance; // from what is wanted
};

// The neighbour's five units at the level that gives them the wanted force.
Choice Trained(const Content& content, const Json& player, const Wanted& wanted) {
    constexpr int64_t highest = 4 * Growth::highestLevel; // where the weakest units are as good as the strongest
    const auto forceAt = [&](int64_t level) { return ForceAt(content, KindsAt(content, player, level), level); };
    const auto levels = std::views::iota(int64_t(1), highest);
    const auto found = std::ranges::lower_bound(levels, wanted.force, {}, forceAt);
    const int64_t level = found == levels.end() ? highest : *found;
    const int64_t usual = wanted.unitLevel.value_or(player.at("character_level").get<int64_t>());
    return {&player, KindsAt(content, player, level), level,
        double(std::abs(level - usual)) + 100 * std::abs(1 - forceAt(level) / wanted.force)};
}

bool IsAdmitted(const Choice& choice, const Json& match) {
    return match.value("rule_type", 0) != 1 || std::ranges::all_of(choice.kinds, [&](const Json* kind) {
        return kind->at("character_rarity") <= match.at("rule_param");
    });
}

Json Cards(const Choice& choice) {
    Json cards = Json::array();
    for (const Json* kind : choice.kinds) {
        const int64_t level = choice.level, skill = std::min<int64_t>(5, 1 + level / 12);
        const Growth::Strength strength = Growth::At(*kind, level);
        cards.push_back({{"character_card_id", kind->at("character_card_id")}, {"character_level", level},
            {"character_hp", strength.hp}, {"character_atk", strength.attack}, {"skill1_level", skill},
            {"skill2_level", skill}, {"skill3_level", skill}, {"skill4_level", skill}});
    }
    return cards;
}

// The rank that the player gets when he wins his next match; 0 when it is no promotion.
int64_t Promotion(const Player& player, const MatchMode& mode, int64_t id) {
    if (!mode.hasClasses) return 0;
    const Json progress = Matches::Progress(player, mode, id);
    return progress.at("class_group") == 0 ? progress.at("class_rank").get<int64_t>() - 1 : 0;
}

// As strong as this player can just beat, with as much help from assist decks as he has.
Wanted ForUsualMatch(const Player& player, const MatchMode& mode, int64_t deck) {
    constexpr int64_t places = 5;
    const World& world = player.world;
    const double part = double(player.Get("rival_strength")) / 100;
    const auto assist = [&](DeckRow row, double Side::* value, const char* rate) {
        return part * OwnRow(player, mode, deck, row).*value * world.content.Table("setting").at(rate).get<double>() /
               1000;
    };
    const Side own = OwnRow(player, mode, deck, members);
    // A new player needs longer for a card. So does the computer.
    const int64_t wait = world.rules["computer_speed"].get<int64_t>() + 6000 / (player.Get("user_level") + 4);
    return {part * own.Force(), wait, own.levels / places, assist(hpAssist, &Side::hp, "assist_hp_rate"),
        assist(attackAssist, &Side::attack, "assist_atk_rate")};
}

// The same for everybody, and without assist decks: so a rank tells how good a player is.
Wanted ForPromotion(const Rules& rules, int64_t rank) {
    return {.force = rules["promotion_force"].at(size_t(rank - 1)), .wait = rules["computer_speed"]};
}
} // namespace

Rivals::Rival Rivals::Find(Call& call, const MatchMode& mode, const Json& match, int64_t deck) {
    constexpr size_t circle = 8;
    const int64_t rank = Promotion(call.player, mode, match.at(mode.idName));
    const Wanted wanted = rank ? ForPromotion(call.world.rules, rank) : ForUsualMatch(call.player, mode, deck);

    std::vector<Choice> choices;
    for (const Json& other : call.world.content.Table("player"))
        choices.push_back(Trained(call.world.content, other, wanted));
    if (const auto rest = std::ranges::partition(choices, [&](auto& choice) { return IsAdmitted(choice, match); });
        rest.begin() != choices.begin())
        choices.erase(rest.begin(), rest.end());
    std::ranges::sort(choices, {}, &Choice::distance);
    const Choice& choice = choices.at(size_t(call.world.rules.Roll(int64_t(std::min(circle, choices.size())))));
    return {
        *choice.player, {{"cpu_speed", wanted.wait}, {"assist_hp", int64_t(wanted.hpAssist)},
                            {"assist_atk", int64_t(wanted.attackAssist)}, {"leader_id", 1},
                            {"quest_deck_name", choice.player->at("user_name")}, {"enemy_card_list", Cards(choice)}}};
}

void Rivals::Learn(Player& player, const MatchMode& mode, int64_t id, Matches::Result result) {
    if (Promotion(player, mode, id)) return; // as hard for everybody: it tells nothing of this player's other matches
    const int64_t change = result == Matches::won ? 3 : result == Matches::lost ? -6 : 0;
    player.Set("rival_strength", std::clamp<int64_t>(player.Get("rival_strength") + change, 40, 160));
}
