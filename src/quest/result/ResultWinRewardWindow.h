#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/match/RankingDataResponse.h"

namespace Game {

// What the player's victories have brought, and what the next ones will.
class ResultWinRewardWindow : public Component {
public:
    FIELDS(Component, _winCountText, _getRewardElement, _getRewardIconContainer, _nextCountText, _nextRewardContainer,
        _nextRewardIconContainer, _rewardCompleteContainer, _unitIconTemplate, _itemIconTemplate)

    void SetResult(int winCount, const std::vector<ReachingRewardDataResponse>& rewards);

private:
    Ref<Text> _winCountText, _nextCountText;
    Ref<SceneObject> _getRewardElement, _getRewardIconContainer; // only when this very victory has brought something
    Ref<SceneObject> _nextRewardContainer, _nextRewardIconContainer;
    Ref<SceneObject> _rewardCompleteContainer; // there is nothing left
    Shared<Template> _unitIconTemplate, _itemIconTemplate;
};

} // namespace Game
