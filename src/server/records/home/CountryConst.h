#pragma once
#include <array>
#include <string_view>

namespace Game {

// The five countries, from region 1: the red, blue, yellow, green and purple one.
struct CountryConst {
    using Texts = std::array<std::string_view, 5>;
    static const Texts COUNTRY_NAME_TBL, QUEEN_NAME_TBL, COUNTRY_DETAIL_TBL;

    // For a player without a country, or with one that this version of the game does not know, the first is shown.
    static constexpr int Shown(int region) { return region >= 1 && region <= int(Texts().size()) ? region : 1; }
};

} // namespace Game
