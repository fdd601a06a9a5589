#pragma once
#include "engine/text/Text.h"

class Toggle;

namespace Game {

// The word on a tab: smaller and paler while another tab is open.
class TabText : public Component {
public:
    FIELDS(Component, _tab, _closedColor, _closedSize)

    void OnBegin() override;

private:
    void Show(bool isOpen);

    Ref<Toggle> _tab;
    Color _closedColor;
    float _closedSize = 24;
    Color _openColor; // what the text has otherwise
    float _openSize = 0;
};

} // namespace Game
