/*
 * Checks the clients' texts against two tables, one for the packets and one for the moves inside
 * their "json". Both go through the same inner Read: it parses the text, looks up the command and
 * lets IsSound judge each field that the table lists. Match reads fields without asking whether
 * they exist, so a field that it needs must be listed here.
 */
#include "battle/Packet.h"

#include <limits>
#include <map>
#include <vector>

namespace {
enum Kind { number, numbers, card, text };
// The limits hold for a number and for each element of numbers. A field with nothing but a name is
// a number from 0 to the greatest int32, so "damage" can't be negative and heal.
struct Field {
    const char* name;
    Kind kind = number;
    int64_t lowest = 0, highest = std::numeric_limits<int32_t>::max();
};
using Commands = std::map<std::string_view, std::vector<Field>>;

constexpr int64_t least = std::numeric_limits<int32_t>::min();
const Field place = {"pos", number, 0, 4}, cardName = {"card_name", card}, power = {"damage"};

// An empty list means that the command alone is enough.
const Commands packets = {{"login", {{"key", text}, {"data", text}}}, {"unit", {}}, {"ready", {}}, {"heartbeat", {}},
    {"timeup", {}}, {"json", {{"json", text}}}, {"ground", {{"ground_id", number, 0, 4}, cardName}},
    {"damage", {{"ground_id", number, -1, 4}, power, {"cure"}, {"suit_color"}, {"complete_card_num"}, {"card_hands"},
                   {"cutin_id", number, -1}, {"cutin_monsters", text}}}};

const Commands moves = {{"delay_start", {}}, {"time_sync", {{"remain_time", number, 0, 300}}},
    {"combination_wait", {{"wait_time", number, 0, 10000}}}, {"deck", {{"deck_id", number, 0, 2}, cardName}},
    {"skill", {place, {"suit", number, 0, 5}, {"skill_no"}, {"skill_param", numbers, least}, {"skill_up"}}},
    {"attack", {place, power, {"attack_type", number, 1, 4}, {"param", numbers}}},
    {"add_combination", {place, power, {"effect_up"}, {"effect_down"}}},
    {"combination", {{"attack_list", numbers, 0, 4}, power, {"wait", number, 0, 1}}}};

// "r_7_0": a colour, a number, and what is special about it
bool IsCard(const std::string& name) {
    // The size is compared first, which keeps the indices in range. "r_7_0" passes; "r_0_0" fails,
    // as the number starts at 1.
    return name.size() == 5 && std::string_view("rbygp").find(name[0]) != std::string_view::npos && name[1] == '_' &&
           name[2] >= '1' && name[2] <= '9' && name[3] == '_' && name[4] >= '0' && name[4] <= '7';
}

bool IsSound(const Packet& value, const Field& field) {
    switch (field.kind) {
    case number:
        return value.is_number_integer() && value.get<int64_t>() >= field.lowest &&
               value.get<int64_t>() <= field.highest;
    case numbers:
        // An empty list passes. Elements are judged as plain numbers, so a list within the list
        // fails.
        return value.is_array() && value.size() <= 100 && std::ranges::all_of(value, [&](const Packet& element) {
            return IsSound(element, {field.name, number, field.lowest, field.highest});
        });
    case card: return value.is_string() && IsCard(value.get_ref<const std::string&>());
    case text: return value.is_string();
    }
    return false;
}

std::optional<Packet> Read(const std::string& text, const Commands& commands) {
    Packet packet = Packet::parse(text, nullptr, false);
    // Text that is no JSON doesn't throw: parse returns a discarded value, which is no object.
    if (!packet.is_object() || !packet.contains("command") || !packet["command"].is_string()) return std::nullopt;
    const auto command = commands.find(packet["command"].get_ref<const std::string&>());
    if (command == commands.end()) return std::nullopt;
    // contains comes first because [] would add a missing member as null. Members that the table
    // doesn't list are left in the packet.
    for (const Field& field : command->second)
        if (!packet.contains(field.name) || !IsSound(packet[field.name], field)) return std::nullopt;
    return packet;
}
} // namespace

std::optional<Packet> Packets::Read(const std::string& text) {
    // Without the "::" the name would mean this function itself.
    return ::Read(text, packets);
}

std::optional<Packet> Packets::ReadMove(const std::string& text) {
    return ::Read(text, moves);
}

std::string Packets::ToText(const Packet& packet) {
    // Broken UTF-8 is replaced, where dump would otherwise throw.
    return packet.dump(-1, ' ', false, Packet::error_handler_t::replace);
}
