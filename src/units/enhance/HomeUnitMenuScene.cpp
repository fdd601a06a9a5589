/*
 * Runs the unit menu: it binds the buttons, slides panels in and out and decides which units may
 * be given away. OnStart leaves the mode selection on screen, or goes straight to one unit when
 * the stack data names a mode. Every change of panels goes through Leave and Show, which keep
 * _currentSlideList in step with the screen and _backButtonAction with where the return button
 * leads. That action is null while a change waits for loading or a presentation. The selected ids
 * are shared by all modes, so each has to clear them before its own choice starts.
 */
#include "units/enhance/HomeUnitMenuScene.h"
#include "app/media/BgmManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomeUnitMenuScene)
SCREEN(HomeUnitMenuSceneTask)

using Direction = SlideHideObject::SlideOutDirection;

void HomeUnitMenuScene::Open(StartMode mode, int64_t userCharaId) {
    const auto current = HomeSceneBase::scene();
    // When this menu is already the current screen, it jumps within itself and puts no second menu
    // on the stack.
    if (const auto here = As<HomeUnitMenuScene>(current)) return here->JumpTo(mode, userCharaId);
    current->SaveBefore({current, [mode, userCharaId] {
                             NextScene<HomeUnitMenuSceneTask>(
                                 std::make_shared<HomeUnitMenuSceneStack>(mode, userCharaId));
                         }});
}

void HomeUnitMenuScene::OnStart() {
    sceneStackData = GetNowSceneStackData<HomeUnitMenuSceneStack>();
    _currentSlideList = _modeSelectSlideList;
    _backButtonAction = &HomeSceneBase::BackScene;
    const auto bind = [](const Ref<PushZoomButton>& button, Action<> action) {
        button->onClickAction = SoundUISE::With(SEID::DECIDE, std::move(action));
    };
    bind(_buttonTraining, {this, [this] { OpenBaseUnitWindow(StartMode::TRAINING); }});
    bind(_buttonSkillUp, {this, [this] { OpenBaseUnitWindow(StartMode::SKILL_UP); }});
    bind(_buttonEvolution, {this, [this] { OpenBaseUnitWindow(StartMode::EVOLUTION); }});
    bind(_buttonSell, {this, &HomeUnitMenuScene::OpenSellUnitSelectWindow});
    bind(_buttonPossession, {this, &HomeUnitMenuScene::OpenPossessionUnitListWindow});
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] {
                                                                      // Called from a copy, because an action such as
                                                                      // BackToModeSelect assigns _backButtonAction itself
                                                                      // and would otherwise destroy the callable that is
                                                                      // still running.
                                                                      const auto back = _backButtonAction;
                                                                      back();
                                                                  }});
    _buttonTop->onClickAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackToHomeScene);
    BindTraining();
    BindSkillUp();
    BindEvolution();
    BindSale();
    BgmManager::Play("ID_BGM_COMMON1");
    const StartMode mode = std::exchange(sceneStackData->_startMode, StartMode::NONE); // only once
    if (mode == StartMode::NONE) return;
    // The mode selection vanishes without a slide, and the emptied list tells the next Show that
    // nothing is left to move out.
    for (auto& panel : _currentSlideList) panel->SetSlideOut(true, Direction::NONE);
    _currentSlideList.clear();
    // OnPressBaseUnit takes null as the sign that no list is open, and opens one if the unit can't
    // grow.
    _backButtonAction = nullptr;
    JumpTo(mode, std::exchange(sceneStackData->_baseCharaId, 0));
}

// ---- the panels
static SlideHideObject::List Without(const SlideHideObject::List& panels, const SlideHideObject::List& others) {
    SlideHideObject::List rest;
    std::ranges::copy_if(
        panels, std::back_inserter(rest), [&](auto& panel) { return std::ranges::count(others, panel) == 0; });
    return rest;
}

void HomeUnitMenuScene::Leave(const Panels& next, bool isForward) {
    // Going from panels A, B to B, C, A slides out and B remains in _currentSlideList, so that
    // Show then slides in C alone.
    const Panels leaving = Without(_currentSlideList, next);
    _currentSlideList = Without(_currentSlideList, leaving);
    SlideHideObject::SlideOutFromList(leaving, isForward ? Direction::LEFT : Direction::RIGHT, nullptr);
    _backButtonAction = nullptr;
}

void HomeUnitMenuScene::Show(const Panels& next, bool isForward, Action<> back) {
    // After OpenList this is the second Leave for the same panels; it finds nothing more to move.
    Leave(next, isForward);
    SlideHideObject::SlideInFromList(
        Without(next, _currentSlideList), isForward ? Direction::RIGHT : Direction::LEFT, nullptr);
    _currentSlideList = next;
    _backButtonAction = std::move(back);
    // OpenResult puts another word here, so each Show sets the usual one again.
    _returnText->text = "もどる";
}

void HomeUnitMenuScene::OpenList(const Panels& next, Action<> fill) {
    Leave(next, true);
    // The panels are captured by reference and used after loading, so callers must pass lists that
    // live as long as the scene, as its members do.
    LoadAllInventoryUnitIcon(Action(this, [this, &next, fill] {
        fill();
        Show(next, true, {this, &HomeUnitMenuScene::BackToModeSelect});
    }));
}

void HomeUnitMenuScene::BackToModeSelect() {
    Show(_modeSelectSlideList, false, &HomeSceneBase::BackScene);
}

// ---- units that are to go
bool HomeUnitMenuScene::CanBeConsumed(int64_t userCharaId) const {
    const auto player = UserDataManager::Get();
    const auto unit = player->GetUserCharacterData(userCharaId);
    return unit && !unit->lockUnit && !player->CheckDeckInCharacter(userCharaId) &&
           userCharaId != player->GetFavoriteCharacterId();
}

bool HomeUnitMenuScene::CheckAndRemoveSelectedMaterialList() {
    return std::erase_if(_selectedMaterialIdList, [](int64_t id) {
        const auto unit = UserDataManager::Get()->GetUserCharacterData(id);
        return !unit || unit->lockUnit || unit->favorite;
    }) > 0;
}

void HomeUnitMenuScene::OpenUnitDetail(const Ref<UnitIcon>& icon, void (HomeUnitMenuScene::*refresh)()) {
    icon->OpenUnitDetail({this, [this, refresh] {
                              // Pruned before the refresh, so that counts, costs and sums are
                              // worked out from the units that remain.
                              CheckAndRemoveSelectedMaterialList();
                              (this->*refresh)();
                          }});
}

Routine HomeUnitMenuScene::FetchUnits() {
    const ServerWait wait;
    const auto player = UserDataManager::Get();
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestUserInfo(nullptr);
}

} // namespace Game
