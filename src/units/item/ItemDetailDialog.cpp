#include "units/item/ItemDetailDialog.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemListContent.h"

namespace Game {
CLASS(ItemDetailDialog)

void ItemDetailDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    CommonDialogBase::OnBegin();
}

void ItemDetailDialog::SetItem(int itemIconId, int possessionNum, const std::string& itemName) {
    using Mode = ItemListContent::BUTTON_MODE;
    const auto row = _itemListContentTemplate->Make<ItemListContent>(_itemDetailElement);
    row->SetItemContent(itemIconId, -1, possessionNum < 0 ? Mode::NONE : Mode::POSSESSION);
    row->SetPossessionNum(possessionNum);
    if (!itemName.empty()) row->SetItemName(itemName);
    row->DisableIconTap();
}

} // namespace Game
