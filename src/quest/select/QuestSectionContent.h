#pragma once
#include "engine/draw/Image.h"
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/quest/BattleCost.h"
#include "server/records/quest/QuestListData.h"
#include "server/records/quest/QuestType.h"
#include "ui/button/PushZoomButton.h"

namespace Game {

// A section of an area. Its row has two faces: what it asks for, and what it gives.
class QuestSectionContent : public Component {
public:
    FIELDS(Component, _button, _turningPart, _frameImage, _signImage, _infoFrame, _rewardFrame, _newIcon, _clearIcon,
        _sectionNumText, _sectionClassStrings, _progressSymbol, _costIcon, _costNumText, _battleWaveNumText,
        _firstRewardIconContainer, _firstRewardGettedFrame, _questRewardLayout, _frameSprites, _signSprites,
        _progressOffSprite, _progressOnSprite, _unitIconTemplate, _smallUnitIconTemplate, _itemIconTemplate)

    void initContent(const QuestSectionData& sectionData, QUEST_TYPE questType, Action<> callback);
    void OnFrame() override;
    void SwitchFrameType(int frameType);              // 1: what it gives
    void TurnToFrameType(int frameType, float delay); // the same before the player's eyes

private:
    void SetCost(const QuestSectionData& sectionData);
    void SetRewards(const QuestSectionData& sectionData);

    Ref<PushZoomButton> _button;
    Ref<SceneObject> _turningPart, _infoFrame, _rewardFrame, _newIcon, _clearIcon;
    Ref<Image> _frameImage, _signImage; // of its region
    Ref<Text> _sectionNumText, _costNumText, _battleWaveNumText;
    std::vector<std::string> _sectionClassStrings; // what weekly sections are called; the last one for all that follow
    std::vector<Ref<Image>> _progressSymbol;       // for each condition
    Ref<SceneObject> _costIcon, _firstRewardIconContainer, _firstRewardGettedFrame, _questRewardLayout;
    std::vector<Shared<Sprite>> _frameSprites, _signSprites; // by region
    Shared<Sprite> _progressOffSprite, _progressOnSprite;
    Shared<Template> _unitIconTemplate, _smallUnitIconTemplate, _itemIconTemplate;
    BattleCost _cost;
};

} // namespace Game
