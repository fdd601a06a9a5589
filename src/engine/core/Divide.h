#pragma once
#include "engine/core/Report.h"

#include <concepts>
#include <type_traits>

// Whole numbers by one out of data: 0 is an error that ends the running call, where "/" and "%" end the whole process.
template <std::integral T> T Divide(T value, std::type_identity_t<T> by) {
    if (by == 0) throw FatalError("a division by 0");
    if constexpr (std::is_signed_v<T>)
        if (by == -1) return T(0 - std::make_unsigned_t<T>(value)); // the lowest number has no opposite, and stays
    return value / by;
}
template <std::integral T> T Remainder(T value, std::type_identity_t<T> by) {
    if constexpr (std::is_signed_v<T>)
        if (by == -1) return 0;
    return T(value - Divide(value, by) * by);
}
