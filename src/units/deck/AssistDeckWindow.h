#pragma once
#include "units/deck/AssistDeckIcon.h"
#include "units/deck/DeckStatusWindow.h"

namespace Game {

// The two rows of a deck that help its members.
class AssistDeckWindow : public Component {
public:
    FIELDS(Component, _assistHpIcons, _assistAtkIcons, _deckNameText, _hpAssistStatusWindow, _atkAssistStatusWindow)

    Action<ASSIST_TYPE, int> iconTapCallback; // the row and the slot

    void SetDeckAllMembers(const DeckData& deck);
    void RefreshTotalStatus(const DeckData& deck); // and the name
    void OnBegin() override;

private:
    using Icons = std::vector<Ref<AssistDeckIcon>>;
    void SetRow(const DeckData& deck, ASSIST_TYPE assistType, const Icons& icons, const DeckData::Row& units);

    Icons _assistHpIcons, _assistAtkIcons;
    Ref<Text> _deckNameText;
    Ref<DeckStatusWindow> _hpAssistStatusWindow, _atkAssistStatusWindow;
};

} // namespace Game
