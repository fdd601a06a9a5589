/*
 * Admits players to a battle and writes its outcome to their accounts. Admit checks the login
 * against the session and the search noted in last_matching, then works out the deck's strength
 * for the packet which the opponent gets. That account field is the shared state: Admit takes the
 * matching's id out of it, and BreakOff or Meet empties it. Charge and Book come later with the
 * same ticket and load the player anew, as the account may have changed since.
 */
#include "battle/Entrance.h"

#include "game/Growth.h"
#include "game/Secrets.h"

#include <iostream>

namespace {
enum SkillKind { hpOfAll = 4103, hpOfGreen = 4104 };
constexpr int64_t green = 4;

// The kind points into the content tables, which must outlive the unit; the row is the unit's own
// copy.
struct Unit {
    const Json* kind;
    Json row;
    int64_t level;
    Growth::Strength strength;
};

std::vector<Unit> UnitsOf(const Player& player, const MatchMode& mode, int64_t deck, DeckRow row) {
    std::vector<Unit> units;
    for (Json& unit : player.DeckUnits(mode.deck, deck, row)) {
        const Json& kind = player.world.content.At("charactercard", unit.at("character_card_id"));
        const int64_t level = Growth::LevelOf(unit.at("total_experience"), kind.at("character_level_max"));
        // The level has to be worked out before this line, which moves the row away.
        units.push_back({&kind, std::move(unit), level, Growth::At(kind, level)});
    }
    return units;
}

// In single precision, cut for each unit, as the client does it.
int64_t Assist(const std::vector<Unit>& units, int64_t Growth::Strength::* value, int64_t perMille) {
    int64_t sum = 0;
    // With 150 per mille, units of 105 and 106 give 15 and 15, so 30; their sum of 211 taken at
    // once would give 31.
    for (const Unit& unit : units) sum += int64_t(float(unit.strength.*value) * float(perMille) / 1000.0f);
    return sum;
}

// The first parameters of a deck's skills of one kind.
std::vector<int64_t> SkillValues(const Content& content, const std::vector<Unit>& units, SkillKind wanted) {
    std::vector<int64_t> values;
    for (const Unit& unit : units)
        for (std::string number : {"1", "2", "3", "4"}) {
            const Json* skill = content.Find("skill", unit.kind->at("skill_id" + number));
            if (!skill || skill->at("skill_kind") != wanted) continue;
            const Json* effect = nullptr;
            // The last fitting row wins, which relies on levels rising in the table: with rows for
            // levels 1, 5 and 10, a skill of level 7 takes the one for 5. A skill without a
            // fitting row adds nothing.
            for (const Json& row : content.Table("skilleffect"))
                if (row.at("skill_effect_id") == skill->at("skill_effect_id") &&
                    row.at("skill_level") <= unit.row.at("skill" + number + "_level"))
                    effect = &row;
            if (effect) values.push_back(effect->at("skill_effect_param1"));
        }
    return values;
}

// Bonuses for green count only the green units' own HP and come first; those for all take the
// total with assist and green bonus, but not each other. With assist 100, a green unit of 1000 and
// another of 2000, 100 per mille for green gives 3200; two skills of 50 per mille for all add 160
// each: 3520.
int64_t MaxHp(const Content& content, const std::vector<Unit>& units, int64_t assist) {
    int64_t total = assist, ofGreen = 0;
    for (const Unit& unit : units) {
        total += unit.strength.hp;
        if (unit.kind->at("character_region") == green) ofGreen += unit.strength.hp;
    }
    for (int64_t perMille : SkillValues(content, units, hpOfGreen)) total += perMille * ofGreen / 1000;
    int64_t bonus = 0;
    for (int64_t perMille : SkillValues(content, units, hpOfAll)) bonus += perMille * total / 1000;
    return total + bonus;
}

// Five places, also the empty ones.
Packet Cards(const Player& player, const std::vector<Unit>& units) {
    const Packet empty = {{"character_card_id", 0}, {"character_level", 0}, {"character_hp", 0}, {"character_atk", 0},
        {"skill1_level", 0}, {"skill2_level", 0}, {"skill3_level", 0}, {"skill4_level", 0}, {"friendly_level", 0}};
    Packet cards(5, empty);
    for (const Unit& unit : units) {
        // Slots count from 1, so slot 3 is the third card. A slot outside 1 to 5 makes at() throw,
        // also 0, which wraps to a huge index.
        Packet& card = cards.at(unit.row.at("slot").get<size_t>() - 1);
        for (const char* name : {"character_card_id", "skill1_level", "skill2_level", "skill3_level", "skill4_level"})
            card[name] = unit.row.at(name).get<int64_t>();
        card["character_level"] = unit.level;
        card["character_hp"] = unit.strength.hp;
        card["character_atk"] = unit.strength.attack;
        card["friendly_level"] =
            Growth::Friendship(player, unit.kind->at("character_personal_id")).at("friendly_level").get<int64_t>();
    }
    return cards;
}

Packet Introduce(const Player& player, const Entrance::Ticket& ticket) {
    const Content& content = player.world.content;
    const Json& setting = content.Table("setting");
    const auto units = UnitsOf(player, *ticket.mode, ticket.deck, members);
    const int64_t hp = Assist(
        UnitsOf(player, *ticket.mode, ticket.deck, hpAssist), &Growth::Strength::hp, setting.at("assist_hp_rate"));
    const int64_t attack = Assist(UnitsOf(player, *ticket.mode, ticket.deck, attackAssist), &Growth::Strength::attack,
        setting.at("assist_atk_rate"));
    // Only the members are shown as cards; the assist decks count just through their two sums.
    // Both regions are 1 until Meet sets them.
    return {{"command", "matching"}, {"user_name", player.Text("user_name")}, {"user_unique_name", ticket.name},
        {"user_region", player.Get("user_region")}, {"user_level", player.Get("user_level")},
        {"user_title_id", player.Get("user_title_id")}, {"user_rating", 0}, {"user_comment", 0},
        {"max_hp", MaxHp(content, units, hp)}, {"leader_id", player.Leader(ticket.mode->deck, ticket.deck)},
        {"enemy_card_count", 5}, {"enemy_card_list", Cards(player, units)}, {"assist_hp", hp}, {"assist_atk", attack},
        {"bgm_region", 1}, {"background_region", 1}};
}
} // namespace

std::optional<Entrance::Ticket> Entrance::Admit(World& world, const Packet& login) {
    const Sessions::Session* session = world.sessions.Find(login.at("key"));
    if (!session) return std::nullopt;
    // Without exceptions, text that is no JSON becomes a discarded value, which is_object() turns
    // down below.
    const Json shown = Json::parse(
        Secrets::Decrypt(login.at("data").get_ref<const std::string&>(), session->commonKey), nullptr, false);
    Player player(world, session->account);
    const std::string text = player.Text("last_matching");
    if (!shown.is_object() || text.empty()) return std::nullopt;
    Json given = Json::parse(text);
    // Taking the id out makes it count once: a second login finds an empty one in the account.
    const std::string id = std::exchange(given.at("battle_matching_id"), "");
    // An empty id must be refused by itself, or a login that shows none would equal a used one.
    if (id.empty() || shown.value("battle_matching_id", "") != id) return std::nullopt;
    // Exactly the text that is stored, as BreakOff compares it whole.
    const std::string waiting = given.dump();
    player.Set("last_matching", waiting);

    Ticket ticket{
        player.id, nullptr, given.at("match_id"), given.at("deck_no"), player.Text("user_unique_name"), {}, waiting};
    for (const MatchMode* mode : {&classMode, &cupMode, &rewardMode})
        if (given.at("mode") == mode->table) ticket.mode = mode;
    if (player.Ap() < world.content.Table("setting").at("user_battle_cost")) return std::nullopt;
    ticket.matching = Introduce(player, ticket);
    // A difference is only logged; the match goes by the number worked out here.
    if (const std::string hp = ticket.matching.at("max_hp").dump(); shown.value("hp_max", "") != hp)
        std::cerr << "battle: account " << player.id << " has " << hp << " HP, and another number at its client\n";
    return ticket;
}

// A newer search of the same player goes on.
void Entrance::BreakOff(World& world, const Ticket& ticket) {
    // Matches no row once Meet or a newer search has changed the text.
    world.database.Run("UPDATE account SET last_matching = '' WHERE account_id = ? AND last_matching = ?",
        ticket.account, ticket.waiting);
}

void Entrance::Meet(World& world, Ticket& one, Ticket& other) {
    // Rolled once for both, so that the two players get the same music and background.
    const int64_t music = world.rules.Roll(5) + 1, background = world.rules.Roll(5) + 1;
    for (Ticket* ticket : {&one, &other}) {
        ticket->matching["bgm_region"] = music;
        ticket->matching["background_region"] = background;
        Player(world, ticket->account).Set("last_matching", "");
    }
}

void Entrance::Charge(World& world, const Ticket& ticket) {
    Player player(world, ticket.account);
    const int64_t cost = world.content.Table("setting").at("user_battle_cost");
    // With a cost of 3 and only 2 AP left by now, 2 are paid.
    player.PayAp(std::min(player.Ap(), cost)); // the player had enough AP when he began to search
    Matches::CountToday(player, *ticket.mode, ticket.match);
}

Packet Entrance::Book(World& world, const Ticket& ticket, Matches::Result result) {
    Player player(world, ticket.account);
    Json reply = Matches::Book(player, *ticket.mode, ticket.match, ticket.deck, result);
    AddCounts(reply);
    Packet packet = {{"command", "result_" + ticket.mode->table}};
    for (auto& [name, value] : reply.items()) packet[name] = value;
    return packet;
}
