/*
 * Handles three ways to strengthen a unit: using up others for experience, raising its skills with
 * copies of its own card and with books, and turning it into its next card. Each handler reads the
 * player's unit and its content row, notes the gold before paying, takes what the call uses up,
 * changes the unit's row and replies with the new values beside the old gold. A call that breaks
 * one of the checked rules ends in Refusal. For skills, RaiseSkills gathers a Practice, from which
 * Chance works out a percentage for each skill that can still rise.
 */
#include "game/Call.h"
#include "game/Growth.h"

// Units grow by using others up.

static const Json& KindOf(const Call& call, const Json& unit) {
    return call.world.content.At("charactercard", unit.at("character_card_id"));
}

static Json Compose(Call& call) {
    Player& player = call.player;
    Json unit = player.Unit(call.query.Number("user_character_card_id"));
    const Json& kind = KindOf(call, unit);
    Json materials = call.TakeUnits(unit.at("user_character_card_id"));
    if (materials.empty() || materials.size() > 10) throw Refusal{};

    int64_t highest = kind.at("character_level_max"), before = player.Get("user_gold");
    int64_t price = call.world.content.Table("setting").at("composition_cost_base");
    // The price grows with the unit's level before the training: at level 10, with a base of 100
    // and 3 materials, it is 3,000.
    player.PayGold(Growth::LevelOf(unit.at("total_experience"), highest) * price * int64_t(materials.size()));

    int64_t gained = 0;
    for (const Json& material : materials) {
        const Json& materialKind = KindOf(call, material);
        int64_t given = materialKind.at("composition_experience");
        bool isSameColor = materialKind.at("character_region") == kind.at("character_region");
        // A material of another region gives 80 percent of its card's experience, and each gives a
        // third of what it had gained itself, both rounded down. With 100 from the card and 50 of
        // its own, another region's material gives 80 + 16 = 96.
        gained += (isSameColor ? given : given * 8 / 10) + material.at("total_experience").get<int64_t>() / 3;
    }
    int64_t luck = call.world.rules.Roll(100), success = luck < 80 ? 1 : luck < 95 ? 2 : 3;
    // The success types 1, 2 and 3 multiply the gain by 1, 1.5 and 2. Multiplying before halving
    // keeps this in integers: 96 at type 2 becomes 96 * 3 / 2 = 144.
    gained = gained * (success + 1) / 2;

    // Experience stops at what the card's highest level needs. The reply's composition_experience
    // is still the whole gain, even where part of it no longer counted.
    int64_t experience = std::min(unit.at("total_experience").get<int64_t>() + gained, Growth::ExperienceAt(highest));
    call.world.database.Run("UPDATE unit SET total_experience = ? WHERE user_character_card_id = ?", experience,
        unit.at("user_character_card_id"));
    player.Count("trainings");

    int64_t level = Growth::LevelOf(experience, highest);
    Json reply = Call::Gone(materials);
    reply.update({{"user_character_card_id", call.query.Text("user_character_card_id")}, {"success_type", success},
        {"composition_experience", gained}, {"character_level", level},
        {"character_card_experience", experience - Growth::ExperienceAt(level)}, {"total_experience", experience},
        {"user_gold", player.Get("user_gold")}, {"user_gold_before", before}});
    return reply;
}

// What a skill's rise costs and gets: the client shows the same chance beforehand, so it is in single precision, too.
struct Practice {
    // How many copies of the unit's own card are used up; a float, as it goes straight into
    // Chance's sum.
    float units = 0;
    std::vector<std::pair<float, float>> books; // of each: what the best single piece adds, and what every piece adds
};

// Gives a whole percentage, rounded down, which may exceed 100. Every piece adds its ordinary
// share, and one piece alone, the one with the largest extra, adds its best share instead. With a
// denominator of 2000 and rates of 200 and 50, a copy adds 100, or 400 as the best: two copies
// make (200 + 300) * 100 / 2000 = 25.
static int64_t Chance(const Json& kind, int64_t denominator, const Practice& practice) {
    float each = float(denominator * kind.at("character_skillup_rate2").get<int64_t>()) / 1000, sum = 0;
    std::vector<float> extras;
    if (practice.units > 0)
        extras.push_back(float(denominator * kind.at("character_skillup_rate1").get<int64_t>()) / 1000 - each);
    for (auto& [best, every] : practice.books) {
        // Only the difference is kept, because the ordinary share of this piece is already in the
        // sum.
        extras.push_back(best - every);
        sum += every;
    }
    // Without any piece there is no largest element to read, so the extra is 0.
    float extra = extras.empty() ? 0 : *std::ranges::max_element(extras);
    return int64_t((practice.units * each + sum + extra) * 100 / float(denominator));
}

// Finds the row for rising from the given level. Null means that the skill can't rise: its id is
// unknown, it is at its highest level, or the table has no row for this level.
static const Json* LevelUpRow(const Call& call, int64_t skill, int64_t level) {
    const Json* master = call.world.content.Find("skill", skill);
    if (!master || level >= master->at("skill_level_max")) return nullptr;
    for (const Json& row : call.world.content.Table("skilllevelup"))
        if (row.at("skill_levelup_id") == master->at("skill_levelup_id") && row.at("skill_level") == level) return &row;
    return nullptr;
}

// The books that a player adds, which are gone afterwards.
static Json TakeBooks(Call& call, Practice& practice) {
    const Json values =
        Json::parse(call.world.content.Table("setting").at("item_skill_levelup_list").get<std::string>());
    std::vector<int64_t> items = call.query.List("item_count", "item_id"),
                         numbers = call.query.List("item_count", "item_num");
    Json left = Json::array();
    for (size_t i = 0; i < items.size(); i++) {
        auto value = values.find(std::to_string(items[i]));
        // Only items in the setting's list count as books, with 1 to 10 pieces of each;
        // RaiseSkills checks the total of all pieces.
        if (value == values.end() || numbers[i] < 1 || numbers[i] > 10) throw Refusal{};
        call.player.PayItems(items[i], numbers[i]);
        // Each piece becomes an entry of its own, so the size of books is the number of pieces: 3
        // of one item add three equal pairs.
        practice.books.insert(practice.books.end(), size_t(numbers[i]), {value->at(0), value->at(1)});
        left.push_back({{"item_id", items[i]}, {"item_num", call.player.Items(items[i])}});
    }
    return left;
}

static Json RaiseSkills(Call& call) {
    Player& player = call.player;
    Json unit = player.Unit(call.query.Number("user_character_card_id"));
    const Json& kind = KindOf(call, unit);
    int64_t before = player.Get("user_gold");
    Json materials = call.TakeUnits(unit.at("user_character_card_id"));
    for (const Json& material : materials)
        if (material.at("character_card_id") != unit.at("character_card_id")) throw Refusal{};
    Practice practice{float(materials.size()), {}};
    Json books = TakeBooks(call, practice);
    size_t pieces = materials.size() + practice.books.size();
    // Copies and books share one limit: 4 copies and 6 books are allowed, 5 and 6 are not. The
    // gold below is paid for each piece, whether or not any skill rises.
    if (pieces < 1 || pieces > 10) throw Refusal{};
    player.PayGold(kind.at("base_cost_gold_skill").get<int64_t>() * int64_t(pieces));

    Json reply = Call::Gone(materials);
    // The four skills are tried one by one with the same pieces, each with a roll of its own, so
    // one call may raise several, but none by more than one level.
    for (std::string number : {"1", "2", "3", "4"}) {
        int64_t level = unit.at("skill" + number + "_level");
        const Json* row = LevelUpRow(call, kind.at("skill_id" + number), level);
        // A skill without a row is neither rolled for nor changed. The level is raised only on
        // success, before it is stored, so that the reply below shows the new one.
        if (row && call.world.rules.Roll(100) < Chance(kind, row->at("skill_levelup_denominator"), practice))
            call.world.database.Run("UPDATE unit SET skill" + number + "_level = ? WHERE user_character_card_id = ?",
                ++level, unit.at("user_character_card_id"));
        reply["skill" + number + "_level"] = level;
    }
    player.Count("trainings");
    reply.update({{"user_character_card_id", call.query.Text("user_character_card_id")},
        {"user_gold", player.Get("user_gold")}, {"user_gold_before", before}, {"item_list", books}});
    return reply;
}

static Json Evolve(Call& call) {
    Player& player = call.player;
    Json unit = player.Unit(call.query.Number("user_character_card_id"));
    const Json& kind = KindOf(call, unit);
    const Json* next = call.world.content.Find("charactercard", kind.at("character_card_id_evolution"));
    int64_t highest = kind.at("character_level_max"), before = player.Get("user_gold");
    // A unit evolves only if its card has a successor and it has reached this card's highest
    // level.
    if (!next || Growth::LevelOf(unit.at("total_experience"), highest) < highest) throw Refusal{};

    player.PayGold(kind.at("base_cost_evolution"));
    Json left = Json::array();
    if (const Json* cost = call.world.content.Find("evolutionitem", kind.at("evolution_item_id"))) {
        for (std::string number : {"1", "2", "3", "4", "5"}) {
            int64_t item = cost->at("item_id" + number);
            // An item number of 0 marks an unused place in the cost.
            if (!item) continue;
            player.PayItems(item, cost->at("item_num" + number));
            left.push_back({{"item_id", item}, {"item_num", player.Items(item)}});
        }
    }
    unit["character_card_id"] = next->at("character_card_id");
    // The unit keeps its own id but starts over as the next card, without experience.
    unit["total_experience"] = 0;
    for (std::string number : {"1", "2", "3", "4"}) {
        const Json* skill = call.world.content.Find("skill", next->at("skill_id" + number));
        Json& level = unit["skill" + number + "_level"];
        // Skill levels carry over, but not beyond what the new card's skill allows: level 8
        // becomes 5 where the highest is 5. Where the new card has no such skill, the number stays
        // as it was.
        if (skill) level = std::min(level, skill->at("skill_level_max"));
    }
    call.world.database.Store("unit", unit);
    player.AddToAlbum(unit.at("character_card_id"));
    return {{"user_character_card_id", call.query.Text("user_character_card_id")},
        {"character_card_id", unit.at("character_card_id")}, {"user_gold", player.Get("user_gold")},
        {"user_gold_before", before}, {"item_list", left}};
}

const Paths trainingPaths = {{"/charcard/strengthen/composition", Compose}, {"/charcard/strengthen/skill", RaiseSkills},
    {"/charcard/strengthen/evolution", Evolve}};
