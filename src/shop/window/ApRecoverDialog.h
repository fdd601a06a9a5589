/*
 * Declares the dialog that restores AP and the small record that carries a choice through it. The
 * choice is made once, when a row is tapped, and then passed by value from the question to the
 * request.
 */
#pragma once
#include "engine/scene/LayoutFile.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {
class CommonConfirmDialog;
class HomePlayerInfoHeader;
class ItemListContent;
class ItemListView;

// Gives AP back, for stones or for an item. It answers whether something was used.
class ApRecoverDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _itemListView, _buttonCancel, _commonConfirmDialogTemplate)

    Ref<HomePlayerInfoHeader> _playerInfoHeader; // that opens it

    void OnBegin() override;

private:
    // The numbers are sent to the server as they stand, so they must keep their values.
    enum UseItemType : int { stones = 1, item = 2 };
    struct Remedy {
        UseItemType useItemType;
        // Stays 0 for stones, which have no item id.
        int useItemId;
    };
    void Refresh();
    void ItemCallback(const Ref<ItemListContent>& itemContent);
    void Ask(const std::string& name, int amount, Remedy remedy);
    Routine Use(Remedy remedy);
    void TellOfTooFew(UseItemType useItemType);
    Ref<CommonConfirmDialog> OpenConfirmDialog(
        const std::string& title, const std::string& caption, Action<bool> closed);

    Ref<ItemListView> _itemListView;
    Ref<PushZoomButton> _buttonCancel;
    Shared<Template> _commonConfirmDialogTemplate;
};

} // namespace Game
