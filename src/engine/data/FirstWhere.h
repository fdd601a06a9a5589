#pragma once
#include "engine/core/Shared.h"

#include <vector>

// The first record of a list that fits, or null.
template <class Record, class Fits> Shared<Record> FirstWhere(const std::vector<Shared<Record>>& list, Fits&& fits) {
    for (auto& record : list)
        if (fits(*record)) return record;
    return nullptr;
}
