#pragma once
#include <memory>
#include <vector>

// The first record of a list that fits, or null.
template <class Record, class Fits>
std::shared_ptr<Record> FirstWhere(const std::vector<std::shared_ptr<Record>>& list, Fits&& fits) {
    for (auto& record : list)
        if (fits(*record)) return record;
    return nullptr;
}
