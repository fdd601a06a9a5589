#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/CanvasGroup.h"
#include "quest/select/QuestDeckSelectWindow.h"
#include "quest/select/QuestSectionSelectWindow.h"
#include "quest/select/QuestStageSelectSceneTask.h"

namespace Game {
class HomePlayerInfoHeader;
class QuestAreaSelectWindow;

// The choice of a quest, from its kind down to the deck that is taken along. Its record remembers how far the player
// has come: when he returns, he finds the same panel.
class QuestStageSelectScene : public HomeSceneBase {
public:
    using QUEST_SELECT_MODE = Game::QUEST_SELECT_MODE;
    FIELDS(HomeSceneBase, _playerInfoHeader, _questTypePanels, _questAreaPanels, _questSectionPanels, _deckSelectPanels,
        _placeBack, _placeImage, _placeNames, _buttonMainQuest, _topEventContent, _buttonDaily, _buttonTypeChange,
        _questAreaSelectWindow, _questSectionSelectWindow, _questDeckSelectWindow, _buttonsReturn, _buttonTop,
        _buttonDeckSetting, _buttonStart, _buttonStartText)

    void OnStart() override;

private:
    static const QuestListData::Areas& Areas(QUEST_TYPE questType); // as the server has listed them
    void BindButtons();

    // ---- the panels
    void OpenInitialList();
    const SlideHideObject::List& Panels(QUEST_SELECT_MODE mode) const;
    void ChangeQuestMode(QUEST_SELECT_MODE nextMode);
    void ShowPlace(); // behind the sections of an area
    void SetQuestTypeList();
    void SetQuestAreaList();
    void SetQuestSectionList();
    void SetQuestDeckWindow();

    // ---- what the player does
    void OnPressQuestType(QUEST_TYPE questType);
    void OnClickTypeChange();
    void OnPressBackScene();
    void OnPressQuestStart();

    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    SlideHideObject::List _questTypePanels, _questAreaPanels, _questSectionPanels, _deckSelectPanels;
    Ref<CanvasGroup> _placeBack;
    Ref<Image> _placeImage;
    std::vector<std::string> _placeNames; // by the sections' backgroundId
    Ref<PushZoomButton> _buttonMainQuest, _buttonDaily, _buttonTypeChange;
    Ref<QuestAreaContent> _topEventContent;
    Ref<QuestAreaSelectWindow> _questAreaSelectWindow;
    Ref<QuestSectionSelectWindow> _questSectionSelectWindow;
    Ref<QuestDeckSelectWindow> _questDeckSelectWindow;
    std::vector<Ref<PushZoomButton>> _buttonsReturn; // one in each footer
    Ref<PushZoomButton> _buttonTop, _buttonDeckSetting, _buttonStart;
    Ref<Text> _buttonStartText;

    Shared<QuestStageSelectSceneStack> sceneStackData;
    Shared<Atlas> _questBannerAtlas;
    std::optional<QUEST_SELECT_MODE> _shownMode; // none until the first panel is there
};

} // namespace Game
