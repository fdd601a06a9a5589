#pragma once

namespace Game {

// The decks of the kind that the player chose last, as pages to leaf through. The device remembers the open one of each
// kind; UserDataManager::GetCurrentDeck gives it.
struct DeckPages {
    static int Count();
    static int Current();
    static bool Turn(int step); // after the last one comes the first; false when there is no deck
};

} // namespace Game
