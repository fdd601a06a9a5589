#pragma once
#include "battle/rules/card/SpecialCard.h"

namespace Game {

// One card. Those of a magic circle are held in common: skills recolour them where they lie.
struct CardData {
    int suit = 0; // 1 red, 2 blue, 3 yellow, 4 green, 5 purple; 0 for no card
    int no = 0;   // 1 to 9, on a ring: 9 is next to 1
    Shared<SpecialCard::SpecialCardParam> specialCardParam;

    SpecialCard::SpecialCardType SpecialType() const {
        return specialCardParam ? specialCardParam->type : SpecialCard::SpecialCardType::None;
    }
};
using CardList = std::vector<Shared<CardData>>;

} // namespace Game
