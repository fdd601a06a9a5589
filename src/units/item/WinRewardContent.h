#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/LayoutFile.h"
#include "engine/scene/SceneObject.h"
#include "server/player/ItemTypeDataResponse.h"
#include "server/records/match/RankingDataResponse.h"

class Text;

namespace Game {

// What somebody gets for a place, a victory or a number of them.
class WinRewardContent : public Component {
public:
    FIELDS(Component, _playerFrame, _contentTitleText, _itemTitleText, _iconLayout, _acquiredFrame, _unitIconTemplate,
        _itemIconTemplate)

    // `isHighlight`: it is the player's own place.
    void SetReward(const std::string& titleStr, const std::vector<ItemTypeDataResponse>& itemTypeList, bool isHighlight,
        bool isAcquired);
    void SetClassReward(const TerminalRewardDataResponse& reward, bool isOwn); // at the end of a season

    // Gives the names of all rewards one size, in which the longest has room.
    static void AlignSizes(const std::vector<Ref<WinRewardContent>>& rows);

private:
    float FittingSize() const;

    Ref<SceneObject> _playerFrame, _iconLayout;
    Ref<SceneObject> _acquiredFrame; // may be missing
    Ref<Text> _contentTitleText, _itemTitleText;
    Shared<Template> _unitIconTemplate, _itemIconTemplate;
};

} // namespace Game
