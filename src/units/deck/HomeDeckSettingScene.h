#pragma once
#include "app/scene/HomeSceneBase.h"
#include "ui/layout/PageGuideGrid.h"
#include "ui/layout/SlideHideObject.h"
#include "units/deck/AssistDeckWindow.h"
#include "units/deck/DeckWindow.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/list/UnitListView.h"

namespace Game {

// Makes the player's decks: who fights, who leads and who assists. Every way out of a deck saves it, if it has changed.
class HomeDeckSettingScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _deckPanels, _deckFooter, _assistPanels, _unitListPanels, _unitListBack, _deckWindow,
        _deckPage, _assistDeckWindow, _deckHeaderText, _assistHeaderText, _pageGuideGrid, _buttonDeckPageLeft,
        _buttonDeckPageRight, _buttonDeckTypeLeft, _buttonDeckTypeRight, _buttonLeaderChange, _buttonPositionChange,
        _buttonAssistEdit, _buttonsDeckDissolve, _buttonHelp, _buttonAssistHelp, _buttonDecide, _buttonReturn,
        _buttonAssistDecide, _skillListContent, _skillListContentPrefab, _unitListView, _buttonReturnDeck,
        _memberStatusWindow, _hpAssistStatusWindow, _atkAssistStatusWindow, _deckDissolveDialogPrefab)

    void OnStart() override;
    void SaveBefore(Action<> leave) override { StartRoutine(Save(std::move(leave))); }

private:
    using SETTING_MODE = DeckWindow::SETTING_MODE;
    enum class View { none, deck, assist, unitList };

    static Shared<DeckData> CurrentDeck();
    static bool IsTutorial();
    void Show(View view, Action<> shown = nullptr);
    void SetDeckHeader();
    void LoadDeckImages(Action<> then);        // of the current deck
    void SetDeckWindow(Action<> finishAction); // shows the deck as it is now
    void ShowDeck();
    void SetSkillList(const DeckData& deck);

    // ---- saving, and what comes after it
    void DeckCurrentToTemp() { CurrentDeck()->CopyTo(_tmpDeck, true); }
    Routine Save(Action<> then); // which does not come when the server refuses the deck
    void RestoreDeck();
    void OnPressDeckDecide();
    Routine DecideTutorial();
    void ChangePage(int movePage);
    void ChangeDeckType(int movePage);
    void TurnTo(int movePage); // shows another deck, which has become the current one

    // ---- editing, in HomeDeckSettingSceneMembers.cpp
    void BindEditing();
    void OpenUnitChangeWindow(ASSIST_TYPE assistType, int slot);
    void SetUnitListStatus();
    void OnPressChangeUnitIcon(const UnitIcon& icon);
    void OnPressReturnDeck();
    void OnChangeSettingMode(SETTING_MODE mode);
    void OnChangeLeader(int leaderIdx);
    void OnDropChangeDeckIcon(int from, int to);
    void OnPressDeckDissolve(const Ref<PushZoomButton>& button);
    void OnClosedDeckDissolveDialog(int result);
    void OnInputDeckName(const std::string& newName);
    static void Rename(const Shared<DeckData>& deck, const std::string& name);

    SlideHideObject::List _deckPanels, _assistPanels, _unitListPanels;
    Ref<SlideHideObject> _deckFooter; // one of the deck's panels
    Ref<CanvasGroup> _unitListBack;   // another place, behind the list
    Ref<DeckWindow> _deckWindow;
    Ref<SlideHideObject> _deckPage; // all that changes with the deck
    Ref<AssistDeckWindow> _assistDeckWindow;
    Ref<Text> _deckHeaderText, _assistHeaderText;
    Ref<PageGuideGrid> _pageGuideGrid;
    Ref<PushZoomButton> _buttonDeckPageLeft, _buttonDeckPageRight, _buttonDeckTypeLeft, _buttonDeckTypeRight;
    Ref<PushZoomButton> _buttonLeaderChange, _buttonPositionChange, _buttonAssistEdit, _buttonHelp, _buttonAssistHelp;
    std::vector<Ref<PushZoomButton>> _buttonsDeckDissolve; // one for each view
    Ref<PushZoomButton> _buttonDecide, _buttonReturn;      // one of them: there is something to save, or not
    Ref<PushZoomButton> _buttonAssistDecide;
    Ref<SceneObject> _skillListContent;
    Shared<Template> _skillListContentPrefab;
    Ref<UnitListView> _unitListView;
    Ref<PushZoomButton> _buttonReturnDeck; // of the list
    Ref<DeckStatusWindow> _memberStatusWindow, _hpAssistStatusWindow, _atkAssistStatusWindow;
    Shared<Template> _deckDissolveDialogPrefab;

    Shared<HomeDeckSettingSceneStack> sceneStackData;
    DeckData _tmpDeck; // as the server knows the current deck
    View _view = View::none;
    ASSIST_TYPE _editedRow = ASSIST_TYPE::MAIN; // for which the list is open
    int _editedSlot = 0;
};

} // namespace Game
