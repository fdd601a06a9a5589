#pragma once
#include <cstdint>
#include <string_view>

// What the game tells of its use. It stays on this machine, as lines of the log.
class Analytics {
public:
    static void Event(std::string_view category, std::string_view name, int64_t value = 0);
    static void Action(std::string_view name);
    static void Purchase(std::string_view productId, double price, std::string_view currency);
    static void Spending(std::string_view category, std::string_view name, int64_t value);
};
