/*
 * Fills one row of a list with an item or a unit and passes presses of its buttons on to
 * callbacks. Both kinds share SetTexts, ShowIcon and SetButtonMode. Each kind of icon is made when
 * first needed and then reused, and only one of the two is visible. SetIconDefaultTap and
 * DisableIconTap reach only icons that exist already, so they belong after the content is set.
 */
#include "units/item/ItemListContent.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/UserCharacterCardData.h"
#include "ui/sound/SoundUISE.h"
#include "units/icon/UnitIcon.h"

namespace Game {
CLASS(ItemListContent)

void ItemListContent::OnBegin() {
    // The callback is passed as a pointer to a member and read at the tap, so a screen can set or
    // change it after OnBegin. While it is empty, a tap does nothing and makes no sound. A layout
    // may lack any of these buttons.
    const auto set = [this](const Ref<PushZoomButton>& button, const char* sound, Callback ItemListContent::* call) {
        if (!button) return;
        button->onClickAction = Action(this, [this, sound, call] {
            if (!(this->*call)) return;
            SoundUISE::PlaySe(sound);
            (this->*call)(this);
        });
        button->onRepeatableTapAction = button->onClickAction; // of those that repeat
    };
    set(_buttonBuy, SEID::DECIDE, &ItemListContent::buyButtonCallback);
    set(_buttonNumMinus, SEID::CHOICE, &ItemListContent::numMinusButtonCallback);
    set(_buttonNumPlus, SEID::CHOICE, &ItemListContent::numPlusButtonCallback);
    set(_buttonReceive, SEID::DECIDE, &ItemListContent::receiveButtonCallback);
    set(_buttonUse, SEID::DECIDE, &ItemListContent::useButtonCallback);
}

// ---- what it shows

void ItemListContent::SetItemContent(int itemIconId, int itemNum, BUTTON_MODE buttonMode) {
    // For a plain item one id serves as both the content and the icon.
    SetItemContent(itemIconId, itemIconId, itemNum, MasterDataManager::GetItemName(itemIconId),
        MasterItemData::GetItemDescription(itemIconId), buttonMode);
}

void ItemListContent::SetItemContent(int contentId, int itemIconId, int itemNum, const std::string& itemName,
    const std::string& itemCaption, BUTTON_MODE buttonMode) {
    this->contentId = contentId;
    this->itemIconId = itemIconId;
    SetTexts(itemName, itemCaption, itemNum);
    if (!_itemIcon) _itemIcon = _itemIconTemplate->Make<ItemIcon>(_itemIconContainer);
    // A negative number makes the icon show its type name; the count stands in the row's own text.
    _itemIcon->InitIconOld(itemIconId, -1);
    ShowIcon(false);
    SetButtonMode(buttonMode);
}

void ItemListContent::SetCharacterContent(
    int contentId, int masterCharaId, int itemNum, const std::string& itemCaption, BUTTON_MODE buttonMode) {
    this->contentId = contentId;
    const auto* master = MasterDataManager::GetMasterCharacterData(masterCharaId);
    SetTexts(master ? master->unitName : "", itemCaption, itemNum);
    if (!_unitIcon) _unitIcon = _unitIconTemplate->Make<UnitIcon>(_itemIconContainer);
    // Emptied first, so that an unknown master id does not leave the former unit on a reused icon.
    _unitIcon->Status = {};
    // The row knows only a master id, while the icon reads its values from user data, so that is
    // made from the master record.
    if (master) _unitIcon->SetStatus(*UserCharacterCardData::GetDummyData(*master, 1));
    _unitIcon->InitIcon();
    ShowIcon(true);
    SetButtonMode(buttonMode);
}

// The row may have shown something of the other kind before.
void ItemListContent::ShowIcon(bool isUnit) {
    if (_unitIcon) _unitIcon->Object()->SetActive(isUnit);
    if (_itemIcon) _itemIcon->Object()->SetActive(!isUnit);
}

void ItemListContent::SetTexts(const std::string& name, const std::string& caption, int itemNum) {
    _itemNameText->text = name;
    _itemCaptionText->text = caption;
    // A negative number leaves the text blank, while 0 still reads ×0; 1200 reads ×1,200.
    if (_itemNumTMP) _itemNumTMP->text = itemNum < 0 ? "" : Format("×{0:#,0}", itemNum);
    // A reused row must not keep the former choice. Both buttons start enabled, so a caller with
    // limits sets them after the content.
    SetSelectedNum(0, true, true);
}

void ItemListContent::SetButtonMode(BUTTON_MODE buttonMode) {
    using enum BUTTON_MODE;
    // Each container is visible in its own mode alone, so NONE hides all of them. A row may lack
    // some.
    const auto show = [buttonMode](const Ref<SceneObject>& container, BUTTON_MODE mode) {
        if (container) container->SetActive(mode == buttonMode);
    };
    show(_numSelectButtonContainer, NUM);
    show(_buyButtonContainer, BUY);
    show(_receiveButtonContainer, PRESENT);
    show(_useButtonContainer, USE);
    show(_possessionNumContainer, POSSESSION);
}

void ItemListContent::SetSelectedNum(int num, bool isPlus, bool isMinus) {
    // This text stands for the whole selector: where it exists, the minus and plus buttons have to
    // exist too.
    if (!_numSelectText) return;
    _numSelectText->text = std::to_string(num);
    _buttonNumMinus->Enable(isMinus);
    _buttonNumPlus->Enable(isPlus);
}

void ItemListContent::SetPossessionNum(int num) {
    _possessionNumText->text = Format("{0:#,0}", num);
}
void ItemListContent::SetItemName(const std::string& itemName) {
    _itemNameText->text = itemName;
}

// ---- its icon

void ItemListContent::SetIconDefaultTap() {
    // Both icons are served, even the hidden one, as a reused row may show it again.
    if (_unitIcon) {
        _unitIcon->SetDefaultTapUnitDetail();
        _unitIcon->SetDefaultLongTapUnitDetail();
    }
    if (!_itemIcon) return;
    // The detail gets the name that the row shows now. It is copied, so a later SetItemName does
    // not reach it unless this is called again.
    _itemIcon->SetDefaultTapItemDetail(_itemNameText->text);
    _itemIcon->SetDefaultLongTapItemDetail(_itemNameText->text);
}

void ItemListContent::DisableIconTap() {
    if (_unitIcon) _unitIcon->DisableIconTap();
    if (_itemIcon) _itemIcon->DisableIconTap();
}

} // namespace Game
