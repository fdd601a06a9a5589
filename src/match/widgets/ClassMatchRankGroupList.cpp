/*
 * Fills the rows that the layout already has, one for each class of a rank. A row's index is its
 * class number: 0 is the promotion matches, and a higher number is a lower class.
 */
#include "match/widgets/ClassMatchRankGroupList.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"

namespace Game {
CLASS(ClassMatchRankGroupList)

void ClassMatchRankGroupList::SetGroupList(int rank, int group) {
    constexpr Color ahead, current{1, 0.82f, 0.24f, 1}, passed{0.66f, 0.62f, 0.81f, 1};
    _nowRankTitleText->text = MasterClassSettingData::GetClassRankName(rank, true);
    for (int each = 0; each < int(_groupContents.size()); ++each) {
        const auto& row = *_groupContents[size_t(each)];
        const auto title = row.Find("Title")->Get<Text>(), condition = row.Find("Condition")->Get<Text>();
        title->text = MasterClassSettingData::GetClassGroupName(each, true);
        const auto* setting = MasterDataManager::Get()->masterClassSettingData->GetClassSetting(rank, each);
        // Promotion is won by three wins and not by points; a class without a setting gets the
        // same text.
        condition->text = each == 0 || !setting ? "3勝で昇格" : Format("{0}pts.", setting->classPoint);
        // For group 2, rows 0 and 1 are still ahead, row 2 is the player's own, and rows from 3 on
        // are passed and get the stamp.
        title->color = condition->color = each == group ? current : each < group ? ahead : passed;
        row.Find("Now")->SetActive(each == group);
        row.Find("Stamp")->SetActive(each > group);
    }
}

} // namespace Game
