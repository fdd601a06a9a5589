#pragma once
#include "app/scene/HomeSceneBase.h"
#include "server/records/units/DeckData.h"
#include "ui/button/PushZoomButton.h"

namespace Game {

// All ways into a battle, each with its decks. No other screen leads here.
class QuestModeSelectScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonRankMatch, _buttonRankMatchDeck, _buttonEventMatch, _buttonEventMatchDeck,
        _buttonNormalQuest, _buttonEventQuest, _buttonQuestDeck, _buttonReturn)

    void OnStart() override;

private:
    template <class Task> void Bind(const Ref<PushZoomButton>& button, DECK_TYPE deckType);
    void BindDeck(const Ref<PushZoomButton>& button, DECK_TYPE deckType);

    Ref<PushZoomButton> _buttonRankMatch, _buttonRankMatchDeck, _buttonEventMatch, _buttonEventMatchDeck,
        _buttonNormalQuest, _buttonEventQuest, _buttonQuestDeck, _buttonReturn;
};

} // namespace Game
