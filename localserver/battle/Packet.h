#pragma once
#include <nlohmann/json.hpp>
#include <optional>
#include <string>

// One text of a battle's stream. Its "command" comes first.
using Packet = nlohmann::ordered_json;

namespace Packets {
// None when an honest client would not send it: an unknown command, or a value that is missing or out of range.
std::optional<Packet> Read(const std::string& text);
std::optional<Packet> ReadMove(const std::string& text); // what is carried inside "json"

std::string ToText(const Packet& packet);
} // namespace Packets
