/*
 * Writes the player's place and points, then looks for the first reward band that holds the place
 * and shows its title and icons. If no band holds it, the title and the icons are left as they
 * are.
 */
#include "match/widgets/ClassMatchTopRankInfo.h"
#include "match/widgets/ClassName.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(ClassMatchTopRankInfo)

void ClassMatchTopRankInfo::SetTopRankInfo(const ClassMatchInfoData& info) {
    _nowRankNumText->text = PlaceName(info.ranking);
    _rankPointNumText->text = Format("{0:#,0}pts.", info.userPoint);
    for (auto& band : info.rankingRewardList) {
        if (!band.Has(info.ranking)) continue;
        const auto& [upper, lower, count, items] = band;
        // A lower end below 1 means that the band is open. Ends 1 and 1 give "1位の報酬", 2 and 10
        // give "2～10位の報酬", and 101 and 0 give "101位～の報酬".
        _nowRewardTitleText->text = lower < 1        ? Format("{0:#,0}位～の報酬", upper)
                                    : lower == upper ? Format("{0:#,0}位の報酬", upper)
                                                     : Format("{0:#,0}～{1:#,0}位の報酬", upper, lower);
        for (auto& reward : items) RewardIcon{_itemIconTemplate, _unitIconTemplate}.Add(reward, _rewardLayout);
        return;
    }
}

} // namespace Game
