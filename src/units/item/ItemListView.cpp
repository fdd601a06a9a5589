/*
 * Fills one list view in four ways: with owned items, presents, items for training and what gives
 * AP back. Presents are only stored, and from then on OnLateFrame has the LongList make rows and
 * fill them through ShowPresent; the other lists make all their rows at once. The AP list keeps
 * its rows and fills them anew, while the others begin with ClearAllContents.
 */
#include "units/item/ItemListView.h"
#include "engine/data/Format.h"
#include "framework/util/Util.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(ItemListView)

using Mode = ItemListContent::BUTTON_MODE;

Ref<ItemListContent> ItemListView::AddRow() {
    return _rows.emplace_back(_itemListContentTemplate->Make<ItemListContent>(_content));
}

void ItemListView::ClearAllContents() {
    Kesh::Util::DestroyAllChildren(_content);
    // The LongList's row numbers are indexes into _rows, so both have to be emptied together.
    _rows.clear();
    _presentRows.Clear();
    // Stays an empty list instead of none: OnLateFrame then asks for 0 presents.
    if (_presents) _presents->clear();
    SetNoItemWindow(false);
}

void ItemListView::SetNoItemWindow(bool isEnable) {
    if (_noItemWindow) _noItemWindow->SetActive(isEnable);
}

void ItemListView::InitItemList(const std::vector<UserItemData>& itemList) {
    ClearAllContents();
    for (auto& item : itemList) {
        const auto row = AddRow();
        // -1 leaves the usual number out, as SetPossessionNum shows the count in its own place.
        row->SetItemContent(item.itemId, -1, Mode::POSSESSION);
        row->SetPossessionNum(item.itemNum);
        row->DisableIconTap();
    }
    SetNoItemWindow(_rows.empty());
}

// ---- presents: a player who can't take them may have thousands
void ItemListView::InitPresentList(std::vector<PresentData> presentList, const Callback& receiveButtonCallback) {
    ClearAllContents();
    _presents = std::move(presentList);
    _receiveButtonCallback = receiveButtonCallback;
    // Asks the presents, not _rows, which stays empty until OnLateFrame has run.
    SetNoItemWindow(_presents->empty());
}

void ItemListView::OnLateFrame() {
    if (_presents) _presentRows.Show(*_content, int(_presents->size()));
}

void ItemListView::ShowPresent(ItemListContent& row, int place) {
    const PresentData& present = _presents->at(size_t(place));
    const std::string& title = present.presentTitle;
    const int number = RewardIcon::ShownNumber(present.itemType, present.itemNum);
    if (present.itemType == ITEM_TYPE::CHARACTER) {
        row.SetCharacterContent(place, present.itemId, number, title, Mode::PRESENT);
    } else {
        // An item is shown by its own id, any other kind by the number of its ITEM_TYPE.
        const int icon = present.itemType == ITEM_TYPE::ITEM ? present.itemId : int(present.itemType);
        row.SetItemContent(place, icon, number,
            MasterDataManager::GetItemTypeDataName(present.GetItemTypeData(), false), title, Mode::PRESENT);
    }
    row.SetIconDefaultTap();
    row.receiveButtonCallback = _receiveButtonCallback;
}

void ItemListView::InitSkillUpItemList(const std::vector<UserItemData>& itemList, const Callback& minusButtonCallback,
    const Callback& plusButtonCallback) {
    ClearAllContents();
    const auto& helpful = MasterDataManager::Get()->masterSettingData->itemSkillLevelUpList;
    for (auto& item : itemList) {
        // Items missing from the master list get no row, so the list can end up empty although the
        // player owns things.
        if (std::ranges::find(helpful, item.itemId, &SkillLevelUpItemSetting::itemId) == helpful.end()) continue;
        const auto row = AddRow();
        row->SetItemContent(item.itemId, item.itemNum, Mode::NUM);
        row->numMinusButtonCallback = minusButtonCallback;
        row->numPlusButtonCallback = plusButtonCallback;
        row->DisableIconTap();
    }
    SetNoItemWindow(_rows.empty());
}

int ItemListView::CureAp(int cureApValue) {
    // In thousandths of the player's maximum, rounded down: 500 with a maximum of 45 gives 22500 /
    // 1000 = 22.
    return cureApValue * UserDataManager::Get()->userInfoData->userApMax / 1000;
}

void ItemListView::InitApRecoverItemList(const Callback& useButtonCallback) {
    const auto player = UserDataManager::Get();
    const auto& info = *player->userInfoData;
    const auto& setting = *MasterDataManager::Get()->masterSettingData;
    while (_rows.size() <= setting.itemCureApList.size()) AddRow()->useButtonCallback = useButtonCallback;
    // The loop above makes one row more than there are items, so this one exists even when the
    // item list is empty.
    const auto& stones = _rows.front();
    stones->SetItemContent(stoneRow, int(ItemIcon::EXTRA_ICON::MAGIC_STONE), info.userStoneTotal, "魔宝珠",
        Format("魔宝珠{0}個を使用してAPを{1}回復します", setting.chargeApRecovery, info.userApMax), Mode::USE);
    stones->DisableIconTap();
    int place = 0;
    for (auto& [itemId, cureApValue] : setting.itemCureApList) {
        // Row 0 belongs to the stones, so item 0 stands in row 1; its content id is still 0.
        const auto& row = _rows[size_t(place) + 1];
        row->SetItemContent(place++, itemId, player->GetUserItemNum(itemId), MasterDataManager::GetItemName(itemId),
            Format("APを{0}回復します", CureAp(cureApValue)), Mode::USE);
        row->SetIconDefaultTap();
    }
}

void ItemListView::RefleshSelectedCount(const std::vector<int>& selectedItemList, bool isMax) {
    for (auto& row : _rows) {
        // An id stands in the list once for each piece chosen. With 3 owned and 2 chosen, both
        // buttons work; with 3 chosen, only minus does.
        const int chosen = int(std::ranges::count(selectedItemList, row->itemIconId));
        const int owned = UserDataManager::Get()->GetUserItemNum(row->itemIconId);
        row->SetSelectedNum(chosen, chosen < owned && !isMax, chosen > 0);
    }
}

} // namespace Game
