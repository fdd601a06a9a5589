/*
 * Gives ShowOwned a callback that rebuilds the rows from the player's current items, so a window
 * opened again drops its old numbers. The return button closes with false.
 */
#include "units/item/ItemListDialog.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemListView.h"

namespace Game {
CLASS(ItemListDialog)

void ItemListDialog::OnBegin() {
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    ZoomDialog::OnBegin();
}

void ItemListDialog::InitItemList() {
    ShowOwned({this, [this] { _itemListView->InitItemList(UserDataManager::Get()->GetUserItemList()); }});
}

} // namespace Game
