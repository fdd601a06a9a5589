/*
 * Switches the look of a text whenever its toggle changes.
 */
#include "ui/small/TabText.h"
#include "engine/ui/Toggle.h"

namespace Game {
CLASS(TabText)

void TabText::OnBegin() {
    auto text = Object()->Get<Text>();
    // The look from the layout counts as the open one, so it must be read before the first Show
    // overwrites it.
    _openColor = text->color;
    _openSize = text->size;
    _tab->onChange += {this, &TabText::Show};
    Show(_tab->IsOn());
}

void TabText::Show(bool isOpen) {
    auto text = Object()->Get<Text>();
    text->color = isOpen ? _openColor : _closedColor;
    text->size = isOpen ? _openSize : _closedSize;
}

} // namespace Game
