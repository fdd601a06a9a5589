#pragma once
#include "server/records/quest/BattleCost.h"
#include "server/records/units/DeckData.h"

namespace Game {
class DeckSelecterWindow;
class HomePlayerInfoHeader;
class HomeSceneBaseTask;
class PushZoomButton;

// What every screen does from which a battle begins.
class BeforeBattle {
public:
    static void AddDeckImages(HomeSceneBaseTask& task, DECK_TYPE deckType);

    // A tap on the decks offers to change them; a long one tells all about a unit.
    static void BindDecks(const Ref<DeckSelecterWindow>& decks, const Ref<HomePlayerInfoHeader>& header);
    static void MoveToDeckSetting(); // of the current kind

    // Whether the deck, the cost and the room for units are in order. If not, the player is told. Ask for it last: it
    // offers AP for stones, and nobody is to buy them for a battle that he can't have.
    static bool Check(
        const Ref<HomePlayerInfoHeader>& header, const Ref<PushZoomButton>& buttonStart, const BattleCost& cost);
};

} // namespace Game
