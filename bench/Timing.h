#pragma once
#include "engine/core/Report.h"

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <fmt/format.h>
#include <nlohmann/json.hpp>
#include <vector>

// A benchmark ends with the first thing that goes wrong.
inline void Check(bool isWell, const std::string& what) {
    if (!isWell) throw FatalError(what);
}

// Times in milliseconds.
inline double Now() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

template <class Work> double TimeOf(Work&& work) {
    const double start = Now();
    work();
    return Now() - start;
}

// So often, or so many seconds, that the result means something. BRIEFLY=1 only asks whether a benchmark still works.
template <class Number> Number Enough(Number usual) {
    static const bool isBrief = std::getenv("BRIEFLY");
    return isBrief ? Number(1) : usual;
}

// The time that this part of them stays below.
inline double Part(std::vector<double> times, double part) {
    std::ranges::sort(times);
    return times[size_t(double(times.size() - 1) * part)];
}
inline double Median(const std::vector<double>& times) {
    return Part(times, 0.5);
}

// What a benchmark found out, by names.
using Results = nlohmann::ordered_json;
inline void Print(const Results& results, bool asJson) {
    if (asJson)
        fmt::print("{}\n", results.dump());
    else
        for (auto& [name, value] : results.items()) fmt::print("{:16} {:8.3f}\n", name, value.get<double>());
}
