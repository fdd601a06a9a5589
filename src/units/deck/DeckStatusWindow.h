#pragma once
#include "engine/text/Text.h"
#include "server/records/units/DeckData.h"

namespace Game {

// What a deck, or a row of it, is worth, and what it costs.
class DeckStatusWindow : public Component {
public:
    FIELDS(Component, _totalHpText, _totalAtkText, _totalParamText, _totalCostText)

    void SetStatus(const DeckData& deckData, int costMax); // HP and ATK of the members
    // In one line, with what the assisting units add.
    void SetMainDeckHp(const DeckData& deckData, int costMax);
    void SetMainDeckAtk(const DeckData& deckData);
    void SetAssistStatus(const DeckData& deckData, ASSIST_TYPE assistType, int costMax); // what a row adds

private:
    void SetCost(const DeckData& deckData, ASSIST_TYPE assistType, int costMax);

    Ref<Text> _totalHpText, _totalAtkText, _totalParamText, _totalCostText; // each window has those that it needs
};

} // namespace Game
