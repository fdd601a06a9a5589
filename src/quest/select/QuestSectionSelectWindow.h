/*
 * Declares the window that lists an area's sections under its banner, with one button that turns
 * the rows together. SetQuestSectionList may be called again for another area.
 */
#pragma once
#include "quest/select/QuestAreaContent.h"
#include "quest/select/QuestSectionContent.h"

namespace Game {

// The sections of an area, below its banner.
class QuestSectionSelectWindow : public Component {
public:
    FIELDS(Component, _content, _buttonSwitchInfo, _switchInfoText, _areaBanner, _sectionContentTemplate)

    void SetQuestSectionList(const Atlas& bannerAtlas, const QuestAreaData& areaData, QUEST_TYPE questType,
        Action<const Shared<QuestSectionData>&> onClickCallback, Action<> areaBannerCallback);
    void OnBegin() override;

private:
    void OnClickSwitchInfo();
    void SetInfoMode(int infoMode);

    // Parent of the rows; whatever lies below it is destroyed at the next filling.
    Ref<SceneObject> _content;
    Ref<PushZoomButton> _buttonSwitchInfo;
    Ref<Text> _switchInfoText;
    Ref<QuestAreaContent> _areaBanner;
    Shared<Template> _sectionContentTemplate;
    // Kept at 0 or 1, as the click computes 1 - _infoMode.
    int _infoMode = 0; // which face the rows show
};

} // namespace Game
