#pragma once
#include <array>
#include <string_view>

namespace Game {

// The five countries, from region 1: the red, blue, yellow, green and purple one.
struct CountryConst {
    using Texts = std::array<std::string_view, 5>;
    static const Texts COUNTRY_NAME_TBL, QUEEN_NAME_TBL, COUNTRY_DETAIL_TBL;
};

} // namespace Game
