#pragma once
#include <cstddef>

// What stands at that place of a list, or the first where the list has no such place: for numbers that a server sends.
template <class List> const auto& AtOrFirst(const List& list, int place) {
    return list.at(place >= 0 && size_t(place) < list.size() ? size_t(place) : 0);
}
