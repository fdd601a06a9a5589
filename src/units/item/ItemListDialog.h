#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {
class ItemListView;

// Everything that the player owns. It belongs to its screen, and is opened again and again.
class ItemListDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _itemListView, _buttonReturn)

    ItemListDialog() { _destroy = false; }
    void InitItemList(); // before it is opened
    void OnBegin() override;

private:
    Ref<ItemListView> _itemListView;
    Ref<PushZoomButton> _buttonReturn;
};

} // namespace Game
