#pragma once
#include "engine/core/Report.h"

#include <concepts>
#include <type_traits>

// Whole numbers by one out of data: 0 is an error that ends the running call, where "/" and "%" end the whole process.
// So does the lowest number by -1 there; here it stays as it is, for it has no opposite.
template <std::integral T> T Divide(T value, std::type_identity_t<T> by) {
    if (by == 0) throw FatalError("a division by 0");
    if (std::is_signed_v<T> && by == T(-1)) return T(0 - std::make_unsigned_t<T>(value));
    return T(value / by);
}
template <std::integral T> T Remainder(T value, std::type_identity_t<T> by) {
    if (by == 0) throw FatalError("a division by 0");
    if (std::is_signed_v<T> && by == T(-1)) return 0;
    return T(value % by);
}
