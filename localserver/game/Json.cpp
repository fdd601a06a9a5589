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
