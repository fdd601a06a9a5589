#pragma once
#include <nlohmann/json.hpp>

using Json = nlohmann::json;

Json ReadJson(const std::string& file); // with comments; an error names the file
void AddCounts(Json& data);             // beside each list the number of its rows: "reward_list", "reward_count"
