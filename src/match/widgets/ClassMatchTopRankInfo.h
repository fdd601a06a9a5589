#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/match/ClassMatchData.h"

namespace Game {

// The player's place in the highest rank, and what it brings.
class ClassMatchTopRankInfo : public Component {
public:
    FIELDS(Component, _nowRankNumText, _rankPointNumText, _nowRewardTitleText, _rewardLayout, _unitIconTemplate,
        _itemIconTemplate)

    void SetTopRankInfo(const ClassMatchInfoData& info);

private:
    Ref<Text> _nowRankNumText, _rankPointNumText, _nowRewardTitleText;
    Ref<SceneObject> _rewardLayout;
    Shared<Template> _unitIconTemplate, _itemIconTemplate;
};

} // namespace Game
