/*
 * Shows one way to sort as a button; its frame is active when the type it is told matches its own.
 */
#include "units/list/SortButtonElement.h"

namespace Game {
CLASS(SortButtonElement)

void SortButtonElement::SetElement(const std::string& text, SortType typeId, Action<> buttonCallback) {
    _nameText->text = text;
    _typeId = typeId;
    _button->onClickAction = std::move(buttonCallback);
}

void SortButtonElement::SetFocusFromTypeId(SortType typeId) {
    _frameImage->sprite = typeId == _typeId ? _frameActiveSprite : _frameInactiveSprite;
}

} // namespace Game
