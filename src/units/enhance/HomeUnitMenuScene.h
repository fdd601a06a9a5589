#pragma once
#include "app/scene/HomeSceneBase.h"
#include "ui/layout/SlideHideObject.h"
#include "units/detail/UnitDetailNameWindow.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "units/enhance/window/SellUnitConfirmDialog.h"
#include "units/enhance/window/SkillUpEstimateWindow.h"
#include "units/enhance/window/TrainingConfirmDialog.h"
#include "units/enhance/window/UnitEvolutionEstimateWindow.h"
#include "units/enhance/window/UnitTrainingBaseUnitWindow.h"
#include "units/enhance/window/UnitTrainingEstimateWindow.h"
#include "units/enhance/window/UnitTrainingMaterialWindow.h"
#include "units/item/ItemListView.h"
#include "units/list/UnitListView.h"

namespace Game {
class TrainingCutIn;

// Where units grow and where they leave: training, skill up, evolution, sale, and the list of all. Each of them is a
// chain of panels that slide through one screen.
class HomeUnitMenuScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonReturn, _returnText, _buttonTop, _buttonTraining, _buttonSkillUp, _buttonEvolution,
        _buttonSell, _buttonPossession, _modeSelectSlideList, _unitTrainingBaseSlideList,
        _unitTrainingEstimateSlideList, _unitTrainingMaterialSlideList, _unitTrainingResultSlideList,
        _skillUpBaseSlideList, _skillUpEstimateSlideList, _skillUpMaterialSlideList, _skillUpResultSlideList,
        _evolutionBaseSlideList, _evolutionEstimateSlideList, _sellUnitSelectSlideList, _possessionUnitSelectSlideList,
        _baseUnitListView, _charaArea, _charaPlace, _charaStage, _charaImage, _countryBg, _countryBgSprite,
        _nameWindows, _trainingConfirmDialogTemplate, _evolutionConfirmDialogTemplate, _commonConfirmDialogTemplate,
        _cutinCanvas, _effectSkipButton, _resultSkipButton, _trainingEstimateWindow, _trainingMaterialWindow,
        _buttonTrainingDecide, _trainingBaseWindow, _trainingMaterialListView, _trainingMaterialCounter,
        _buttonTrainingMaterialClear, _buttonTrainingMaterialDecide, _trainingResultWindow, _buttonResultEvolution,
        _trainingCutinTemplate, _skillUpEstimateWindow, _skillUpMaterialWindow, _buttonSkillUpDecide,
        _skillUpChoiceWindow, _skillUpMaterialListView, _skillUpItemListView, _skillUpMaterialCounter,
        _buttonSkillUpMaterialClear, _buttonSkillUpMaterialDecide, _skillUpResultWindow, _skillCutinTemplate,
        _evolutionEstimateWindow, _buttonEvolutionDecide, _evolutionCutinTemplate, _sellUnitListView, _sellCounter,
        _sellMoneyWindow, _buttonSellClear, _buttonSellDecide, _buttonSellLower, _sellUnitConfirmDialogTemplate,
        _sellLowerUnitConfirmDialogTemplate, _possessionUnitListView)

    using StartMode = HomeUnitMenuSceneStack::StartMode;

    static void Open(StartMode mode, int64_t userCharaId); // on that unit, from any screen

    void OnStart() override;

private:
    using Panels = SlideHideObject::List;
    using TrainingType = TrainingConfirmDialog::TrainingType;

    // ---- the panels. Forward they go to the left; what both sets have stays.
    void Leave(const Panels& next, bool isForward);
    void Show(const Panels& next, bool isForward, Action<> back);
    void OpenList(const Panels& next, Action<> fill); // the small pictures of all units are there then
    void BackToModeSelect();

    // ---- what all ways to grow have in common, in HomeUnitMenuSceneGrowth.cpp
    struct Growth;
    const Growth& CurrentGrowth() const;
    void JumpTo(StartMode mode, int64_t userCharaId); // as if the unit had been tapped in the list of that mode
    void OpenBaseUnitWindow(StartMode mode);
    void SetBaseUnitList(StartMode mode);
    void OnPressBaseUnit(int64_t userCharaId);
    void OpenBackgroundBaseUnit();
    void PlaceUnit(const Ref<SceneObject>& place, float feet) const; // so high above the lower edge it stands
    void ShowBackground(float feet = 0);                             // 0: as its panels have it
    void HideBackground();
    void BackToBaseUnitSelect();
    void OpenConfirmDialog(
        TrainingType type, int cost, const Ref<PushZoomButton>& button, Routine (HomeUnitMenuScene::*run)());
    Routine PlayEffect(Ref<TrainingCutIn> cutin, std::function<bool()> isOver);
    void OpenResult(const Panels& panels, Action<> skip); // which may end sooner
    void BackFromResult();
    Routine LeaveResult(bool keepsUnit);
    Shared<Sprite> GetUnitSprite(int unitMasterId, CHARA_SIZE size);
    std::vector<Shared<Sprite>> GetMaterialSprites();

    // ---- units that are to go
    bool CanBeConsumed(int64_t userCharaId) const;
    bool CheckAndRemoveSelectedMaterialList(); // those that can't go any more; true when there were some
    int GetSelectedNum() const { return int(_selectedMaterialIdList.size() + _selectedItemIdList.size()); }
    void OpenUnitDetail(
        const Ref<UnitIcon>& icon, void (HomeUnitMenuScene::*refresh)()); // the unit may be locked there
    Routine FetchUnits();                                                 // and all that the player has

    // ---- training
    void BindTraining();
    void OpenUnitTrainingPreparateWindow();
    void RefreshTrainingPreparateWindow();
    int GetTrainingExp() const;
    int GetTrainingCost() const;
    void OpenMaterialSelectWindow();
    void RefreshTrainingBaseInfo(bool instant);
    void RefreshTrainingBaseInfoAtOnce() { RefreshTrainingBaseInfo(true); }
    void ReturnToUnitTrainingPreparateWindow();
    void AddTrainingMaterial(const UnitIcon& icon);
    bool CheckTrainingExpMax() const;
    Routine CompositionRoutine();
    void OpenUnitTrainingResultWindow(int afterExp);
    Routine JumpToEvolutionFromTrainingResultRoutine();

    // ---- skill up
    void BindSkillUp();
    void OpenSkillUpEstimateWindow();
    void RefreshSkillUpEstimateWindow();
    int GetSkillUpCost() const;
    void OpenSkillUpMaterialSelectWindow();
    void RefreshSkillUpBaseInfo(bool instant);
    void RefreshSkillUpBaseInfoAtOnce() { RefreshSkillUpBaseInfo(true); }
    void ReturnToSkillUpEstimateWindow();
    void AddSkillUpMaterial(const UnitIcon& icon);
    void ChangeSkillUpItem(const ItemListContent& row, bool isMore);
    bool CheckSkillUpRateMax() const;
    Routine SkillUpRoutine();
    std::vector<bool> GetSkillUpSuccessList(const std::array<int, 4>& levels) const;

    // ---- evolution
    void BindEvolution();
    void OpenEvolutionEstimateWindow();
    bool CheckEvolutionEnable() const;
    std::vector<int> GetEvolutionItems() const;
    Routine EvolutionRoutine();
    Routine ShowEvolvedUnit();

    // ---- sale, and the list of all
    void BindSale();
    void OpenSellUnitSelectWindow();
    void RefreshSellUnitList();
    void AddSellList(const UnitIcon& icon);
    int GetSellMoney() const;
    void OpenSellUnitConfirmDialog();
    void UnitDetailClosedCallbackFromSellUnit();
    void OnPressSellLowerUnit();
    void OpenSellLowerUnitConfirmDialog();
    Routine SellRoutine();
    void OpenPossessionUnitListWindow();

    Ref<PushZoomButton> _buttonReturn; // does what the back key does
    Ref<Text> _returnText;
    Ref<PushZoomButton> _buttonTop; // to the home screen, from wherever the player came
    Ref<PushZoomButton> _buttonTraining, _buttonSkillUp, _buttonEvolution, _buttonSell, _buttonPossession;
    Panels _modeSelectSlideList, _unitTrainingBaseSlideList, _unitTrainingEstimateSlideList,
        _unitTrainingMaterialSlideList, _unitTrainingResultSlideList, _skillUpBaseSlideList, _skillUpEstimateSlideList,
        _skillUpMaterialSlideList, _skillUpResultSlideList, _evolutionBaseSlideList, _evolutionEstimateSlideList,
        _sellUnitSelectSlideList, _possessionUnitSelectSlideList;

    Ref<UnitListView> _baseUnitListView; // of all three ways to grow
    Ref<SlideHideObject> _charaArea;     // the unit that grows, one of the panels
    Ref<SceneObject> _charaPlace;        // where it stands in there
    Ref<CanvasGroup> _charaStage;        // its country
    Ref<Image> _charaImage, _countryBg;
    std::vector<std::string> _countryBgSprite; // paths, by colour from none on
    std::vector<Ref<UnitDetailNameWindow>> _nameWindows;
    Shared<Template> _trainingConfirmDialogTemplate, _evolutionConfirmDialogTemplate, _commonConfirmDialogTemplate;
    Ref<SceneObject> _cutinCanvas;
    Ref<PushZoomButton> _effectSkipButton, _resultSkipButton; // shown while there is something to skip

    Ref<UnitTrainingEstimateWindow> _trainingEstimateWindow, _trainingResultWindow;
    Ref<UnitTrainingMaterialWindow> _trainingMaterialWindow, _skillUpMaterialWindow;
    Ref<UnitTrainingBaseUnitWindow> _trainingBaseWindow;
    Ref<UnitListView> _trainingMaterialListView, _skillUpMaterialListView, _sellUnitListView, _possessionUnitListView;
    Ref<ItemListView> _skillUpItemListView;
    Ref<UnitSelectCounter> _trainingMaterialCounter, _skillUpMaterialCounter, _sellCounter;
    Ref<SkillUpEstimateWindow> _skillUpEstimateWindow, _skillUpChoiceWindow, _skillUpResultWindow;
    Ref<UnitEvolutionEstimateWindow> _evolutionEstimateWindow;
    Ref<UnitTrainingMoneyWindow> _sellMoneyWindow;
    Ref<PushZoomButton> _buttonTrainingDecide, _buttonTrainingMaterialClear, _buttonTrainingMaterialDecide,
        _buttonResultEvolution, _buttonSkillUpDecide, _buttonSkillUpMaterialClear, _buttonSkillUpMaterialDecide,
        _buttonEvolutionDecide, _buttonSellClear, _buttonSellDecide, _buttonSellLower;
    Shared<Template> _trainingCutinTemplate, _skillCutinTemplate, _evolutionCutinTemplate;
    Shared<Template> _sellUnitConfirmDialogTemplate, _sellLowerUnitConfirmDialogTemplate;

    Shared<HomeUnitMenuSceneStack> sceneStackData;
    Panels _currentSlideList;
    StartMode _mode = StartMode::NONE;
    UnitIconStatus _baseTrainingUnit;
    std::vector<int64_t> _selectedMaterialIdList, _cancelMaterialIdList; // the latter as they were before the choice
    std::vector<int> _selectedItemIdList, _cancelItemIdList;             // an entry for each piece
    Ref<TrainingConfirmDialog> _trainingConfirmDialog;
    Ref<SellUnitConfirmDialog> _sellUnitConfirmDialog;
};

} // namespace Game
