/*
 * Shows an item or another possession with a picture from one atlas that all these icons share.
 * InitIcon turns type and id into an icon id; SetItemIcon then sets the picture, or hides it and
 * waits while the atlas is missing. The load runs on the master data store, so it goes on when the
 * icon that started it is gone. Below the picture stands either a number or a type name, whichever
 * was set last.
 */
#include "units/item/ItemIcon.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/Atlas.h"
#include "framework/asset/AssetResource.h"
#include "framework/asset/AssetResourceManager.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemDetailDialog.h"

namespace Game {
CLASS(ItemIcon)
static const bool isCommon = MasterDataManager::AddCommonLoad(&ItemIcon::LoadItemIconAtlas);

void ItemIcon::InitIcon(ITEM_TYPE itemType, int itemId, int itemNum) {
    _itemType = itemType;
    _itemId = itemId;
    // Only true items have pictures of their own. Other kinds use the number of their type, so a
    // USER_TITLE looks the same whatever its id; _itemId keeps the id for the detail.
    InitIconOld(itemType == ITEM_TYPE::ITEM ? itemId : int(itemType), itemNum);
}

void ItemIcon::InitIconOld(int iconId, int itemNum) {
    _iconId = iconId;
    SetItemIcon();
    if (itemNum < 0)
        SetUnderTypeName(true);
    else
        SetItemNum(itemNum);
}

void ItemIcon::SetItemIcon() {
    // While hidden, the icon waits in WaitForAtlas, which comes back here. _iconId is read only
    // then, so an icon that was given something else meanwhile shows the latest.
    const bool isLoaded = bool(*_itemIconAtlas);
    if (isLoaded)
        _faceImage->sprite = GetItemSprite(_iconId);
    else
        StartRoutine(WaitForAtlas());
    _faceImage->Object()->SetActive(isLoaded);
}

void ItemIcon::ShowBelow(const std::string& count, bool hasTypeName) {
    // Number and type name are both set here, so that one replaces the other.
    _underStatusNumTMP->text = count;
    if (_underTypeNameTMP) _underTypeNameTMP->Object()->SetActive(hasTypeName);
}

void ItemIcon::SetItemNum(int itemNum) {
    ShowBelow(Format("×{0:#,0}", itemNum), false);
}

void ItemIcon::SetNeedItemNum(int nowNum, int needNum) {
    // The needed number comes first: 3 owned of 5 needed reads 5/3 with the 3 in red, and 5 owned
    // reads 5/5 without colour.
    ShowBelow(Format(nowNum >= needNum ? "{0}/{1}" : "{0}/<color=#FF0000FF>{1}</color>", needNum, nowNum), false);
}

void ItemIcon::SetUnderTypeName(bool isEnable) {
    constexpr int firstItem = 10; // smaller ones stand for what is no item, such as gold
    if (_underTypeNameTMP)
        _underTypeNameTMP->text = _iconId < firstItem ? MasterDataManager::GetItemName(_iconId) : "アイテム";
    ShowBelow("", isEnable);
}

void ItemIcon::SetFrame(bool isEnable) {
    _frameImage->SetEnabled(isEnable);
}

// ---- touches

void ItemIcon::SetDefaultTapItemDetail(const std::string& itemName) {
    // The name is captured as a copy, since the caller's string may be gone by the time of the
    // tap.
    Button()->onClickAction = {this, [this, itemName] { OpenItemDetailDialog(itemName); }};
}

void ItemIcon::SetDefaultLongTapItemDetail(const std::string& itemName) {
    Button()->SetLongTapEnable(true);
    Button()->onLongTapAction = {this, [this, itemName] { OpenItemDetailDialog(itemName); }};
}

void ItemIcon::DisableIconTap() {
    Button()->Enable(false);
}
void ItemIcon::DisableIconLongTap() {
    Button()->SetLongTapEnable(false);
}

void ItemIcon::OpenItemDetailDialog(const std::string& itemName) {
    SoundUISE::PlaySe(SEID::DECIDE);
    // The icon id of a title stands for all titles, so its name is looked up by type and _itemId.
    // Other kinds pass an empty name on, and the row keeps the item's own.
    const bool isTitle = itemName.empty() && _itemType == ITEM_TYPE::USER_TITLE;
    const auto dialog = HomeSceneBase::MakeDialog<ItemDetailDialog>(_itemDetailDialogTemplate);
    dialog->SetItem(
        _iconId, isTitle ? MasterDataManager::GetItemTypeDataName({_itemType, _itemId, 1}, false) : itemName);
    dialog->OpenWindow(Object()->WorldPosition(), nullptr);
}

// ---- the pictures of all items

Shared<Sprite> ItemIcon::GetItemSprite(int iconId) {
    return *_itemIconAtlas ? (*_itemIconAtlas)->Find(Format("item_{0}", iconId)) : nullptr;
}

Routine ItemIcon::LoadItemIconAtlas(bool forceLoad) {
    // A load under way turns back even a forced call.
    if (*_isIconLoading || (*_itemIconAtlas && !forceLoad)) co_return;
    // If the mark stayed set after an early end, every later load would turn back at the check
    // above.
    const struct Loading { // until the end of this routine, also when it is cut short
        Loading() { *_isIconLoading = true; }
        ~Loading() { *_isIconLoading = false; }
    } loading;
    AssetResourceManager assets(Kesh::Asset::AssetResource::MakeAssetHolder());
    const std::string id = "ID_ITEM_ICON", group = "atlas";
    bool isThere = false;
    assets.AddAsset(id, "/Archive/Image/Item/SpriteAtlas_item.spriteatlas", group);
    // The callback writes isThere by reference, so this routine has to stay alive until the load
    // reports back, as it does by waiting below.
    assets.StartLoad({&assets, [&isThere] { isThere = true; }});
    co_await Until{[&isThere] { return isThere; }};
    *_itemIconAtlas = assets.GetAsset<Atlas>(id, group);
    Kesh::Log::Info("アイテムアイコンのアトラスをロード");
}

Routine ItemIcon::WaitForAtlas() {
    co_await NextFrame();
    const auto store = MasterDataManager::Get(); // outlives the icon
    // An icon that finds a load under way starts none and only waits for its atlas.
    if (!*_itemIconAtlas && !*_isIconLoading) store->StartRoutine(LoadItemIconAtlas(false));
    co_await Until{[] { return bool(*_itemIconAtlas); }};
    SetItemIcon();
}

} // namespace Game
