#pragma once
#include "engine/text/Text.h"
#include "engine/ui/Toggle.h"

namespace Game {

// A line of a window that is on or off.
class SortToggleElement : public Component {
public:
    FIELDS(Component, _toggle, _titleText)

    void SetElement(const std::string& text, bool check, Action<bool> toggleCallback); // for the player's changes

private:
    Ref<Toggle> _toggle;
    Ref<Text> _titleText;
};

} // namespace Game
