#pragma once
#include "engine/ui/ScrollView.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {
class ItemListView;

// Everything that the player owns. It belongs to its screen, and is opened again and again.
class ItemListDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _scrollRect, _itemListView, _buttonReturn)

    ItemListDialog() { _destroy = false; }
    void InitItemList(); // before it is opened
    void OnBegin() override;

protected:
    void OnOpening() override { _scrollRect->SetEnabled(false); }
    void OnOpened() override { _scrollRect->SetEnabled(true); }

private:
    Ref<ScrollView> _scrollRect;
    Ref<ItemListView> _itemListView;
    Ref<PushZoomButton> _buttonReturn;
};

} // namespace Game
