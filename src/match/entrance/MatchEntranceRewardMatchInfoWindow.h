#pragma once
#include "engine/text/Text.h"
#include "match/widgets/MatchRewardList.h"
#include "server/records/match/RewardMatchData.h"

namespace Game {

// What the victories in a reward match bring.
class MatchEntranceRewardMatchInfoWindow : public Component {
public:
    FIELDS(Component, _remainingTimeText, _rewardList)

    void SetMatchInfo(const RewardMatchData& match);
    void OnFrame() override;

private:
    Ref<Text> _remainingTimeText;
    Ref<MatchRewardList> _rewardList;
    Clock::Time _end;
};

} // namespace Game
