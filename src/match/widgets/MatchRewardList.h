#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/ui/ScrollView.h"
#include "server/records/match/RankingDataResponse.h"

namespace Game {

// What can be won in a match, row by row. The player's own row is lit, and in view.
class MatchRewardList : public Component {
public:
    FIELDS(Component, _scrollView, _content, _rewardContentTemplate)

    void SetReachingRewardList(const std::vector<ReachingRewardDataResponse>& rewards, int wins);
    void SetRankingRewardList(const std::vector<RankingRewardDataResponse>& bands, int ranking); // 0: has none
    void SetTerminalRewardList(const std::vector<TerminalRewardDataResponse>& classes, int classId);

private:
    void ShowRow(size_t index);

    Ref<ScrollView> _scrollView;
    Ref<SceneObject> _content;
    Shared<Template> _rewardContentTemplate;
};

} // namespace Game
