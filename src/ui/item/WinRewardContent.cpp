/*
 * Fills one entry of a reward list: a title, a text with a line for each reward, an icon for each
 * and two frames that mark its state. Icons are added and none removed, so an entry is to be
 * filled once.
 */
#include "ui/item/WinRewardContent.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/UserCharacterCardData.h"
#include "ui/item/ItemIcon.h"
#include "units/icon/UnitIcon.h"

namespace Game {
CLASS(WinRewardContent)

void WinRewardContent::SetReward(const std::string& titleStr, const std::vector<ItemTypeDataResponse>& itemTypeList,
    bool isHighlight, bool isAcquired) {
    _contentTitleText->text = titleStr;
    std::string text;
    for (auto& reward : itemTypeList) {
        // Breaks go only between rewards: two of them give "A x5", a break and "B x10".
        if (!text.empty()) text += '\n';
        text += Format("{0} x{1}", MasterDataManager::GetItemTypeDataName(reward, false), reward.item_num);
        AddIcon(reward);
        _itemTitleText->text = text;
    }
    _playerFrame->SetActive(isHighlight);
    if (_acquiredFrame) _acquiredFrame->SetActive(isAcquired);
}

void WinRewardContent::AddIcon(const ItemTypeDataResponse& reward) {
    if (reward.item_type != ITEM_TYPE::CHARACTER) {
        const auto icon = _itemIconTemplate->Make<ItemIcon>(_iconLayout);
        icon->InitIcon(reward.item_type, reward.item_id, -1);
        icon->SetDefaultTapItemDetail();
        icon->SetDefaultLongTapItemDetail();
        return;
    }
    const auto icon = _unitIconTemplate->Make<UnitIcon>(_iconLayout);
    // A character that the masters don't know still gets an icon, only without a status. The
    // status is set before InitIcon.
    if (auto* master = MasterDataManager::GetMasterCharacterData(reward.item_id))
        icon->SetStatus(*UserCharacterCardData::GetDummyData(*master, 1));
    icon->InitIcon();
    icon->SetDefaultTapUnitDetail();
    icon->SetDefaultLongTapUnitDetail();
}

} // namespace Game
