/*
 * Reads JSON files, and adds row counts to replies at every depth.
 */
#include "game/Json.h"

#include <fstream>
#include <stdexcept>

Json ReadJson(const std::string& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error(file + " cannot be read");
    try {
        return Json::parse(stream, nullptr, true, true);
    } catch (const Json::exception& error) {
        throw std::runtime_error(file + ": " + error.what());
    }
}

void AddCounts(Json& data) {
    // Gathered first, so that the object does not grow while it is walked. Cutting four letters
    // keeps the underscore, and emplace leaves a count that is already there as it is.
    std::vector<std::pair<std::string, size_t>> counts;
    for (auto& [name, value] : data.items()) {
        if (value.is_structured()) AddCounts(value);
        if (value.is_array() && name.ends_with("_list"))
            counts.emplace_back(name.substr(0, name.size() - 4) + "count", value.size());
    }
    for (auto& [name, count] : counts) data.emplace(name, count);
}
