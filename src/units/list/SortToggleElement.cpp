/*
 * Fills in one toggle line; the callback joins any others after the starting value is set.
 */
#include "units/list/SortToggleElement.h"

namespace Game {
CLASS(SortToggleElement)

void SortToggleElement::SetElement(const std::string& text, bool check, Action<bool> toggleCallback) {
    _titleText->text = text;
    _toggle->SetOn(check);
    _toggle->onChange += std::move(toggleCallback);
}

} // namespace Game
