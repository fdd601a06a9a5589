/*
 * Fills a row with a title, the icons of its rewards and a text with one line for each. AlignSizes
 * is a second step over all rows: it measures names and icons, so it comes after SetReward or
 * SetClassReward.
 */
#include "units/item/WinRewardContent.h"
#include "engine/data/Format.h"
#include "engine/data/TextTools.h"
#include "engine/text/Text.h"
#include "engine/ui/LineLayout.h"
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
        const bool isTitle = reward.item_type == ITEM_TYPE::USER_TITLE;
        // A title that is the only reward gets the fuller text of GetItemTypeDataName.
        text += isTitle && itemTypeList.size() > 1 ? MasterDataManager::GetUserTitleName(reward.item_id) // little room
                                                   : MasterDataManager::GetItemTypeDataName(reward, false);
        // With thousands set apart: 1200 becomes " x1,200".
        if (!isTitle) text += Format(" x{0:#,0}", reward.item_num);
        // The text tells the number already, so -1 keeps it off the icon.
        icons.Add({reward.item_type, reward.item_id, -1}, _iconLayout);
    }
    // Without rewards the text stays as it was.
    if (!text.empty()) _itemTitleText->text = text;
    _playerFrame->SetActive(isHighlight);
    if (_acquiredFrame) _acquiredFrame->SetActive(isAcquired);
}

void WinRewardContent::SetClassReward(const TerminalRewardDataResponse& reward, bool isOwn) {
    _contentTitleText->size = 20; // there is room for most ranks in it: so all look alike
    // Each word of the rank's name gets its own line.
    SetReward(TextTools::Replace(reward.class_name, " ", "\n"), reward.item_list, isOwn, false);
}

// ---- all rows of a list
float WinRewardContent::FittingSize() const {
    const auto things = _itemTitleText->Object()->Parent();
    const float icons = _iconLayout->Get<HorizontalLayout>()->ContentLength(LayoutPart::across);
    const float room = things->Size().x - icons - things->Get<HorizontalLayout>()->spacing;
    const float wish = _itemTitleText->PreferredSize(std::numeric_limits<float>::infinity()).x;
    // With size 24, room 150 and a wished width of 200, the name shrinks to 24 * 0.75 = 18, but
    // not below the smallest size. A name that fits keeps its size, as the factor stops at 1.
    return std::max(*_itemTitleText->smallest, _itemTitleText->size * std::min(1.f, room / wish));
}

void WinRewardContent::AlignSizes(const std::vector<Ref<WinRewardContent>>& rows) {
    float size = std::numeric_limits<float>::infinity();
    // All rows are measured before one is changed. Without rows nothing is set, so the infinite
    // start value reaches no text.
    for (auto& row : rows) size = std::min(size, row->FittingSize());
    for (auto& row : rows) row->_itemTitleText->size = size;
}

} // namespace Game
