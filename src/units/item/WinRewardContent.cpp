#include "units/item/WinRewardContent.h"
#include "engine/data/Format.h"
#include "engine/data/TextTools.h"
#include "engine/text/Text.h"
#include "server/masters/MasterDataManager.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(WinRewardContent)

void WinRewardContent::SetReward(const std::string& titleStr, const std::vector<ItemTypeDataResponse>& itemTypeList,
    bool isHighlight, bool isAcquired) {
    _contentTitleText->text = titleStr;
    const RewardIcon icons{_itemIconTemplate, _unitIconTemplate};
    std::string text;
    for (auto& reward : itemTypeList) {
        if (!text.empty()) text += '\n';
        text += MasterDataManager::GetItemTypeDataName(reward, false);
        if (reward.item_type != ITEM_TYPE::USER_TITLE) text += Format(" x{0:#,0}", reward.item_num);
        icons.Add({reward.item_type, reward.item_id, -1}, _iconLayout);
    }
    if (!text.empty()) _itemTitleText->text = text;
    _playerFrame->SetActive(isHighlight);
    if (_acquiredFrame) _acquiredFrame->SetActive(isAcquired);
}

void WinRewardContent::SetClassReward(const TerminalRewardDataResponse& reward, bool isOwn) {
    _contentTitleText->size = 20; // there is room for most ranks in it: so all look alike
    SetReward(TextTools::Replace(reward.class_name, " ", "\n"), reward.item_list, isOwn, false);
}

} // namespace Game
