/*
 * Makes a list row for one item and fits it to a dialog, with the owned number where a list would
 * have buttons and no tap on its icon.
 */
#include "units/item/ItemDetailDialog.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemListContent.h"

namespace Game {
CLASS(ItemDetailDialog)

void ItemDetailDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    CommonDialogBase::OnBegin();
}

void ItemDetailDialog::SetItem(int itemIconId, const std::string& itemName) {
    using Mode = ItemListContent::BUTTON_MODE;
    const auto owned = [itemIconId] { return UserDataManager::Get()->GetUserItemNum(itemIconId); };
    const auto row = _itemListContentTemplate->Make<ItemListContent>(_itemDetailElement);
    // The -1 leaves the row's own number blank. A negative owned number means there is none to
    // show, so that part is hidden as well.
    row->SetItemContent(itemIconId, -1, owned() < 0 ? Mode::NONE : Mode::POSSESSION);
    ShowOwned({row, [row, owned] { row->SetPossessionNum(owned()); }});
    // Has to follow SetItemContent, which writes the item's own name.
    if (!itemName.empty()) row->SetItemName(itemName);
    row->DisableIconTap();
}

} // namespace Game
