/*
 * Turns experience into levels, levels into hit points and attack, and battles into friendship.
 * Levels come from a closed formula, strength from a straight line between a card's first and last
 * values. Friendship is stored as one running total for each player and character, and its level
 * is worked out anew from the rules at each reading, so changed steps take effect at once.
 */
#include "game/Growth.h"

// Up to level 40 each step costs 20 more than the one before (level 2 at 20, level 3 at 60, level
// 40 at 15600), after that 45 more: level 41 at 16425, level 42 at 17295.
int64_t Growth::ExperienceAt(int64_t level) {
    return level <= 40 ? 10 * level * (level - 1) : 15600 + 780 * (level - 40) + 45 * (level - 40) * (level - 39) / 2;
}

int64_t Growth::LevelOf(int64_t experience, int64_t highest) {
    int64_t level = 1;
    while (level < std::min(highest, highestLevel) && experience >= ExperienceAt(level + 1)) level++;
    return level;
}

static int64_t Between(int64_t lowest, int64_t highest, int64_t levels, int64_t level) {
    // A card with a single level would divide by zero below.
    if (levels <= 1) return highest;
    float step = float(highest - lowest) / float(levels - 1);
    return int64_t(float(lowest) + float(level - 1) * step);
}

Growth::Strength Growth::At(const Json& kind, int64_t level) {
    int64_t levels = kind.at("character_level_max");
    return {Between(kind.at("character_hp_init"), kind.at("character_hp_max"), levels, level),
        Between(kind.at("character_atk_init"), kind.at("character_atk_max"), levels, level)};
}

Json Growth::Friendship(const Player& player, int64_t character) {
    // The total is used up step by step: 25 points with steps of 10 and 20 give level 1, 15 points
    // within it and 5 still missing. Past the last step both numbers are 0.
    int64_t points = player.world.database.Number(
        "SELECT experience FROM friendship WHERE account_id = ? AND character_personal_id = ?", player.id, character);
    int64_t level = 0;
    for (int64_t step : player.world.rules["friendship_steps"]) {
        if (points < step)
            return {{"friendly_level", level}, {"friendly_experience", points},
                {"friendly_experience_next", step - points}};
        points -= step;
        level++;
    }
    return {{"friendly_level", level}, {"friendly_experience", 0}, {"friendly_experience_next", 0}};
}

Json Growth::RaiseFriendship(Player& player, int64_t deckKind, int64_t deckNumber, int64_t points) {
    World& world = player.world;
    Json rows = Json::array();
    for (const Json& unit : player.DeckUnits(deckKind, deckNumber)) {
        const Json& kind = world.content.At("charactercard", unit.at("character_card_id"));
        int64_t character = kind.at("character_personal_id");
        // Read before the points are added, as the reward hangs on the difference. Two units of
        // one character each add their points to the same total.
        Json before = Friendship(player, character);
        world.database.Run(
            "INSERT INTO friendship VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET experience = experience + ?3",
            player.id, character, points);
        Json after = Friendship(player, character);
        Json reward = {{"item_type", 0}, {"item_id", 0}, {"item_num", 0}};
        if (after["friendly_level"] > before["friendly_level"]) {
            reward = world.rules["friendship_reward"];
            player.Grant(reward, kind.at("character_name"));
        }
        Json& row = rows.emplace_back(std::move(reward));
        row["user_character_card_id"] = std::to_string(unit.at("user_character_card_id").get<int64_t>());
        row["character_personal_id"] = character;
        for (const char* name : {"friendly_level", "friendly_experience"}) {
            row[name] = after[name];
            row[name + std::string("_before")] = before[name];
        }
    }
    return rows;
}
