/*
 * Shows one unit in a scene laid over the current one. Open loads that scene and hands it the
 * unit; the large picture and the texts are then loaded through the task of the current home scene
 * before anything zooms in. _hideStatus tells whether the status or the picture alone is shown,
 * and each change also swaps the back action, the gesture panel and multi-touch. Closing zooms
 * out, unloads the scene and then runs the caller's callback.
 */
#include "units/detail/HomeUnitDetailScene.h"
#include "app/scene/HomeSceneBase.h"
#include "app/scene/SceneLoader.h"
#include "engine/data/AtOrFirst.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneLoad.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/HomeUnitMenuScene.h"

namespace Game {
CLASS(HomeUnitDetailScene)

using TextType = GameResourceHelper::TextType;
static constexpr const char* sceneName = "HomeUnitDetailScene";
static constexpr float moveTime = 0.2f;

void HomeUnitDetailScene::Open(const UnitIconStatus& iconStat, Vector2 targetPos, Action<> closedCallback) {
    // The callback runs here too, so a caller that blocks touches until the view closes is not
    // left waiting.
    if (!iconStat.GetMasterCharacterData()) return closedCallback(); // nobody knows that unit
    SceneLoader::Get().SceneLoadAsset<HomeUnitDetailScene>(sceneName,
        {holdsAll,
            [=](const Ref<HomeUnitDetailScene>& view) {
                view->_unit = iconStat;
                view->OpenUnitDetail(targetPos, closedCallback);
            }},
        true);
}

void HomeUnitDetailScene::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, &HomeUnitDetailScene::RootZoomOut});
    _buttonHideStatus->onClickAction = SoundUISE::With(SEID::FLICK, {this, &HomeUnitDetailScene::SlideOutStatus});
    _buttonLock->onClickAction = {this, &HomeUnitDetailScene::ChangeLock};
    _buttonFavorite->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &HomeUnitDetailScene::ChangeFavorite});
    for (size_t i = 0; i < _growthButtons.size(); ++i)
        _growthButtons[i]->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this, i] { OnPressGrowth(i); }});
    // The index is cast to StatusTabType, so the tabs must lie in the order profile, status,
    // episode.
    for (size_t i = 0; i < _tabs.size(); ++i)
        _tabs[i]->onClickAction =
            SoundUISE::With(SEID::TAB_CHANGE, {this, [this, i] { ChangeStatusTab(StatusTabType(i)); }});
    _gesturePanel->tappedCallback = Action(this, [this](const GestureEvent&) {
        SoundUISE::PlaySe(SEID::FLICK);
        SlideInStatus();
    });
    // A gesture starts from where the picture is now, which may have been moved by MoveFrame since
    // the last one.
    _gesturePanel->transformStartedCallback = Action(this, [this](const GestureEvent&) {
        _transformPos = _movableFrame->Position();
        _moveTotalScale = _movableFrame->Scale().x;
    });
    _gesturePanel->transformStateChangedCallback = {this, &HomeUnitDetailScene::OnTransform};
    SubSceneBase::OnBegin();
}

void HomeUnitDetailScene::OnFrame() {
    // While the blocker is up the back button is not asked, so it cannot start a second closing
    // during the zoom out.
    if (!_touchBlocker->IsActive() && Root::CheckBackButton()) _backButtonAction();
    // MoveFrame stores the new size, so this runs once per change. A picture enlarged by hand goes
    // back to its fitting size then.
    if (_areaSize != _characterArea->Size()) MoveFrame(0); // the window has another shape
}

// ---- opening and closing

void HomeUnitDetailScene::OpenUnitDetail(Vector2 targetPos, Action<> closedCallback) {
    _zoomTargetPos = targetPos;
    _closedCallback = std::move(closedCallback);
    RefreshControlButton();
    ChangeStatusTab(StatusTabType::STATUS);
    // Nothing is shown until the assets have arrived, because ShowUnit takes the sprite and the
    // texts from what was loaded.
    Load({this, [this] {
              ShowUnit();
              RootZoomIn();
              SoundUISE::PlaySe(SEID::FLICK);
          }});
}

void HomeUnitDetailScene::Load(Action<> then) {
    const auto* master = _unit.GetMasterCharacterData();
    const auto task = HomeSceneBase::scene()->task();
    task->AddAssetUnitImage(master->imageId, CHARA_SIZE::L);
    // The same test stands in ShowUnit: texts are read there only if they were requested here. A
    // unit without a voice gets empty ones.
    if (master->voiceId > 0)
        for (auto text : {TextType::CHARA_PROFILE, TextType::ILLUST_MESSAGE})
            task->AddAssetUnitText(master->unitMasterId, text);
    task->LoadAssetList(std::move(then));
}

void HomeUnitDetailScene::ShowUnit() {
    const auto* master = _unit.GetMasterCharacterData();
    _charaImage->sprite = HomeSceneBase::scene()->GetAssetSprite(
        GameResourceHelper::GetCharacterImageAssetID(master->imageId, CHARA_SIZE::L), "character", false);
    _countryBg->sprite = Resources::Load<Sprite>(AtOrFirst(_countryBgSprite, int(master->attribute)));
    const auto read = [master](TextType text) {
        return master->voiceId > 0 ? HomeSceneBase::scene()->task()->LoadAssetUnitText(master->unitMasterId, text) : "";
    };
    _nameWindow->SetStatus(*master);
    _profileText->text = read(TextType::CHARA_PROFILE);
    _castWindow->SetStatus(*master, read(TextType::ILLUST_MESSAGE));
    _statusWindow->SetStatus(*master, _unit);
}

void HomeUnitDetailScene::RootZoomIn() {
    _rootMask->SetWorldPosition(_zoomTargetPos);
    Tween::Move(_rootMask, {}, moveTime);
    // _hideStatus starts as true, so SlideInStatus passes its own guard here and brings in the
    // status for the first time. It also sets the back action.
    Tween::Scale(_rootMask, 1, moveTime).OnComplete({this, &HomeUnitDetailScene::SlideInStatus});
}

void HomeUnitDetailScene::RootZoomOut() {
    _touchBlocker->SetActive(true);
    // The tween works in the parent's space, while the target is a world position and has to be
    // converted.
    Tween::Move(_rootMask, _rootMask->Parent()->ToLocal(_zoomTargetPos), moveTime);
    Tween::Scale(_rootMask, 0, moveTime).OnComplete({this, &HomeUnitDetailScene::ZoomOutCallback});
}

void HomeUnitDetailScene::ZoomOutCallback() {
    // Multi-touch is a setting of the whole input, so it must not stay on once this view is gone.
    Input::SetMultiTouch(false);
    // Unloading can destroy this object along with its fields, so the callback is copied to a
    // local that outlives it.
    const auto closed = _closedCallback;
    SceneLoad::Unload(sceneName);
    closed();
}

// ---- the picture

void HomeUnitDetailScene::SlideOutStatus() {
    // The flag is set and tested in one step, so a second call while the status is already hidden
    // does nothing.
    if (std::exchange(_hideStatus, true)) return;
    SlideHideObject::SlideOutFromList(_statusHideList, SlideHideObject::SlideOutDirection::NONE, nullptr);
    _gesturePanel->Object()->SetActive(true);
    // Back now returns to the status first; only from there does it close the view.
    _backButtonAction = {this, &HomeUnitDetailScene::SlideInStatus};
    Input::SetMultiTouch(true);
    MoveFrame(moveTime);
}

void HomeUnitDetailScene::SlideInStatus() {
    if (!std::exchange(_hideStatus, false)) return;
    _touchBlocker->SetActive(true); // one button after the other passes below the finger
    SlideHideObject::SlideInFromList(
        _statusHideList, SlideHideObject::SlideOutDirection::NONE, {this, [this] { _touchBlocker->SetActive(false); }});
    _gesturePanel->Object()->SetActive(false);
    _backButtonAction = {this, &HomeUnitDetailScene::RootZoomOut};
    Input::SetMultiTouch(false);
    MoveFrame(moveTime);
}

// The smaller ratio lets the whole frame fit into the area. An area of 1000 by 600 and a frame of
// 500 by 400 give 2 and 1.5, so the scale is 1.5.
float HomeUnitDetailScene::FittingScale() const {
    const Vector2 area = _characterArea->Size(), frame = _movableFrame->Size();
    return std::min(area.x / frame.x, area.y / frame.y);
}

// Brings the picture to its resting place for the current _hideStatus: centred and fitted when
// alone, else at the base offset and base scale. Callers must set the flag before.
void HomeUnitDetailScene::MoveFrame(float seconds) {
    const Rect area = _characterArea->Rectangle();
    _areaSize = area.Size();
    const Vector2 beside{area.Center().x + _charaBaseOffset.x, area.Max().y + _charaBaseOffset.y};
    const float fit = FittingScale();
    Tween::Move(_movableFrame, _hideStatus ? area.Center() : beside, seconds);
    Tween::Scale(
        _movableFrame, _hideStatus ? Vector3{fit, fit, 1} : Vector3(_charaBaseScale.x, _charaBaseScale.y, 1), seconds);
}

// Where the middle of something can be, so that no gap opens at its edges; what is smaller stays in the middle.
static float KeepInside(float place, float size, float low, float high) {
    if (size <= high - low) return (low + high) / 2;
    // The size is larger than the range here, which keeps the two limits in the order that
    // std::clamp demands. With size 300 over 0 to 200 the middle may lie from 50 to 150, so a
    // place of 180 becomes 150.
    return std::clamp(place, high - size / 2, low + size / 2);
}

void HomeUnitDetailScene::OnTransform(const GestureEvent& event) {
    // The wanted scale and place are kept without limits, and only what is shown is limited.
    // Fingers that have spread to 3 see the picture stay at 2 until they come back below 2.
    _moveTotalScale *= event.scale;
    _transformPos = _transformPos + event.movement;
    // The upper limit is applied last, so 2 wins even if the fitting scale is larger; std::clamp
    // would not allow limits in that order.
    const float scale = std::min(2.0f, std::max(FittingScale(), _moveTotalScale));
    const Rect area = _characterArea->Rectangle();
    const Vector2 size = _movableFrame->Size() * scale;
    _movableFrame->SetScale({scale, scale, 1});
    _movableFrame->SetPosition({KeepInside(_transformPos.x, size.x, area.Min().x, area.Max().x),
        KeepInside(_transformPos.y, size.y, area.Min().y, area.Max().y), 0});
}

// ---- the status

void HomeUnitDetailScene::ChangeStatusTab(StatusTabType tabType) {
    const bool isProfile = tabType == StatusTabType::PROFILE;
    _profileWindow->SetActive(isProfile);
    _castWindow->Object()->SetActive(isProfile);
    _statusWindow->Object()->SetActive(tabType == StatusTabType::STATUS);
    _episodeWindow->SetActive(tabType == StatusTabType::EPISODE);

    const auto tab = _tabs.at(size_t(tabType))->Object();
    _frontTab->SetPosition(tab->Position());
    _frontTabText->text = tab->GetBelow<Text>(true)->text;
    _statusScrollView->SetVerticalPosition(1);
}

void HomeUnitDetailScene::RefreshControlButton() {
    const auto unit = _unit.GetUserCharacterData();
    // Gets null for a unit that is not the player's, which hides the growth buttons.
    RefreshGrowthButtons(unit.get());
    const auto* master = _unit.GetMasterCharacterData();
    // Growth only asks for an own unit, but lock and favorite also need the type NORMAL_UNIT.
    // Returning early below also keeps a null unit from being read.
    const bool isOwn = unit && master->unitType == UNIT_TYPE::NORMAL_UNIT;
    _buttonLock->Object()->SetActive(isOwn);
    _buttonFavorite->Object()->SetActive(isOwn);
    if (!isOwn) return;
    _buttonLock->frameImage()->sprite = unit->lockUnit ? _lockButtonImageEnable : _lockButtonImageDisable;
    _lockSymbol->sprite = unit->lockUnit ? _lockedSymbol : _unlockedSymbol;
    _buttonFavorite->frameImage()->sprite = unit->favorite ? _lockButtonImageEnable : _lockButtonImageDisable;
}

void HomeUnitDetailScene::RefreshGrowthButtons(const UserCharacterCardData* unit) {
    const bool isShown = unit && UserDataManager::Get()->userLoginData->tutorialNo == 0;
    const auto list = _statusScrollView->Object();
    _growthFooter->SetActive(isShown);
    // The lower edge of the list rises by the height of the footer while that is shown, and goes
    // back to 0 without it.
    list->SetOffsets({list->OffsetMin().x, isShown ? _growthFooter->Size().y : 0}, list->OffsetMax());
    if (!isShown) return;
    const auto* master = _unit.GetMasterCharacterData();
    // In the order of the buttons and of the modes in OnPressGrowth. Training ends at the top
    // level, where evolution begins if there is a next form. More than three buttons would read
    // past the end.
    const bool canGrow[] = {
        !unit->IsLevelMax(), !unit->IsSkillMax(), unit->IsLevelMax() && master->nextEvolutionId > 0};
    for (size_t i = 0; i < _growthButtons.size(); ++i) _growthButtons[i]->Enable(canGrow[i]);
}

void HomeUnitDetailScene::OnPressGrowth(size_t way) {
    using enum HomeUnitMenuSceneStack::StartMode;
    static constexpr HomeUnitMenuSceneStack::StartMode modes[] = {TRAINING, SKILL_UP, EVOLUTION};
    const auto closed = _closedCallback;
    // The menu opens only after this view has closed, so the step is appended to the caller's
    // callback. It is bound to the home scene and copies the id, since this view is already
    // unloaded when it runs.
    _closedCallback = Action(HomeSceneBase::scene(), [closed, mode = modes[way], id = _unit.userCharacterId] {
        closed();
        HomeUnitMenuScene::Open(mode, id);
    });
    RootZoomOut();
}

void HomeUnitDetailScene::ChangeLock() {
    const auto unit = _unit.GetUserCharacterData();
    if (!unit) return;
    SoundUISE::PlaySe(unit->lockUnit ? SEID::CANCEL : SEID::DECIDE);
    const auto player = UserDataManager::Get();
    // Asks for the opposite of the present state; the button itself changes only when the answer
    // arrives.
    player->StartRoutine(player->RequestCharacterLock(unit->userCharacterId, !unit->lockUnit, ShowAnswer()));
}

void HomeUnitDetailScene::ChangeFavorite() {
    const auto player = UserDataManager::Get();
    // An id of 0 or below belongs to no own unit. Pressing on the present favorite sends nothing,
    // so it can be replaced by another unit here but not unset.
    if (_unit.userCharacterId <= 0 || _unit.userCharacterId == player->GetFavoriteCharacterId()) return;
    player->StartRoutine(player->RequestCharacterFavorite(_unit.userCharacterId, ShowAnswer()));
}

// Serves both requests. It ignores the data it is given and draws the buttons anew from the
// player's unit.
ServerApiCallback HomeUnitDetailScene::ShowAnswer() {
    return {this, [this](const Shared<ServerApiData>&) { RefreshControlButton(); }};
}

} // namespace Game
