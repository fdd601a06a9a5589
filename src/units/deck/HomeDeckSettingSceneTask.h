#pragma once
#include "app/scene/HomeSceneBaseStack.h"
#include "app/scene/HomeSceneBaseTask.h"
#include "server/records/units/DeckData.h"

namespace Game {

struct HomeDeckSettingSceneStack : StackFor<class HomeDeckSettingSceneTask> {
    explicit HomeDeckSettingSceneStack(DECK_TYPE deckType = DECK_TYPE::QUEST, bool isTypeChange = false)
        : deckType(deckType), isTypeChange(isTypeChange) {}
    DECK_TYPE deckType;
    bool isTypeChange; // the player can go on to the decks of another kind
};

// The decks of one kind, to be changed.
class HomeDeckSettingSceneTask : public HomeSceneBaseTask {
public:
    using Stack = HomeDeckSettingSceneStack;
    HomeDeckSettingSceneTask() : HomeSceneBaseTask("HomeDeckSettingScene") {}

    Routine OnReadyServerRequest(Info info) override;
    void OnReadyServerRequestFinish(Info info) override;
    void AddDeckImages(); // of all units in the current deck
};

} // namespace Game
