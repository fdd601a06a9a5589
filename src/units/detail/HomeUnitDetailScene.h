#pragma once
#include "app/scene/SceneBase.h"
#include "engine/ui/ScrollView.h"
#include "server/api/ServerApiData.h"
#include "server/records/units/UnitIconStatus.h"
#include "ui/button/PushZoomButton.h"
#include "ui/layout/SlideHideObject.h"
#include "ui/small/CommonGestureCallback.h"
#include "units/detail/UnitDetailCastWindow.h"
#include "units/detail/UnitDetailNameWindow.h"
#include "units/detail/UnitDetailStatusWindow.h"

namespace Game {

// All about one unit, on top of any screen. Its picture can be looked at alone, larger and from near.
class HomeUnitDetailScene : public SubSceneBase {
public:
    FIELDS(SubSceneBase, _touchBlocker, _rootMask, _characterArea, _movableFrame, _charaImage, _countryBg,
        _gesturePanel, _statusHideList, _buttonClose, _buttonHideStatus, _buttonLock, _buttonFavorite, _growthFooter,
        _growthButtons, _tabs, _frontTab, _frontTabText, _statusScrollView, _nameWindow, _profileWindow, _profileText,
        _castWindow, _statusWindow, _episodeWindow, _countryBgSprite, _lockButtonImageEnable, _lockButtonImageDisable,
        _lockSymbol, _lockedSymbol, _unlockedSymbol, _charaBaseOffset, _charaBaseScale)

    enum class StatusTabType : int { PROFILE, STATUS, EPISODE };

    static inline PerRun<Ref<HomeUnitDetailScene>> instance; // the open one

    // Grows out of a point of the current screen, and back into it. Meanwhile the caller keeps touches from the screen.
    static void Open(const UnitIconStatus& iconStat, Vector2 targetPos, Action<> closedCallback);

    void OnCreated() override { instance = Ref<HomeUnitDetailScene>(this); }
    void OnBegin() override;
    void OnFrame() override;

private:
    void OpenUnitDetail(Vector2 targetPos, Action<> closedCallback);
    void Load(Action<> then);
    void ShowUnit();
    void RootZoomIn();
    void RootZoomOut();
    void ZoomOutCallback();

    void SlideOutStatus(); // the picture alone
    void SlideInStatus();
    void MoveFrame(float seconds);
    float FittingScale() const;
    void OnTransform(const GestureEvent& event);

    void ChangeStatusTab(StatusTabType tabType);
    void RefreshControlButton();
    void RefreshGrowthButtons(const UserCharacterCardData* unit);
    void OnPressGrowth(size_t way);
    void ChangeLock();
    void ChangeFavorite();
    ServerApiCallback ShowAnswer();

    Ref<SceneObject> _touchBlocker; // while it opens and closes
    Ref<SceneObject> _rootMask;     // all of it
    Ref<SceneObject> _characterArea, _movableFrame;
    Ref<Image> _charaImage, _countryBg;
    Ref<CommonGestureCallback> _gesturePanel;
    SlideHideObject::List _statusHideList;
    Ref<PushZoomButton> _buttonClose, _buttonHideStatus, _buttonLock, _buttonFavorite;
    Ref<SceneObject> _growthFooter;                  // hidden when the unit is not the player's
    std::vector<Ref<PushZoomButton>> _growthButtons; // to training, skill up and evolution
    std::vector<Ref<PushZoomButton>> _tabs;          // by their type
    Ref<SceneObject> _frontTab;                      // lies on the one that is open
    Ref<Text> _frontTabText;
    Ref<ScrollView> _statusScrollView;
    Ref<UnitDetailNameWindow> _nameWindow;
    Ref<SceneObject> _profileWindow, _episodeWindow;
    Ref<Text> _profileText;
    Ref<UnitDetailCastWindow> _castWindow;
    Ref<UnitDetailStatusWindow> _statusWindow;
    std::vector<std::string> _countryBgSprite; // paths, by colour from none on: only one of them is read
    Shared<Sprite> _lockButtonImageEnable, _lockButtonImageDisable;
    Ref<Image> _lockSymbol;
    Shared<Sprite> _lockedSymbol, _unlockedSymbol;
    Vector2 _charaBaseOffset; // of the picture beside the status, from the middle of the upper edge
    Vector2 _charaBaseScale{1, 1};

    UnitIconStatus _unit;
    Vector2 _zoomTargetPos;
    Action<> _closedCallback, _backButtonAction;
    bool _hideStatus = true;
    Vector2 _transformPos; // where the fingers want the picture to be, and how large
    float _moveTotalScale = 1;
    Vector2 _areaSize; // for which the picture was placed
};

} // namespace Game
