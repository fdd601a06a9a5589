/*
 * Lets the player pick a country, sends the choice to the server and goes back. During the
 * tutorial the same screen plays its own music and offers no return, so deciding is the way on.
 */
#include "home/profile/HomeUnitSelectCountryScene.h"
#include "app/media/BgmManager.h"
#include "framework/sound/SoundUtil.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomeUnitSelectCountryScene)
SCREEN(HomeUnitSelectCountrySceneTask)

void HomeUnitSelectCountryScene::OnStart() {
    const auto player = UserDataManager::Get();
    const bool isTutorial = player->userLoginData->tutorialNo != 0;
    if (isTutorial) BgmManager::Play("ID_BGM_TUTORIAL");
    _buttonDecide->onClickAction = SoundUISE::With(SEID::DECIDE,
        {this, [this] { _pages->Ask({this, [this] { StartRoutine(RequestUserRegionChangeCoroutine()); }}); }});
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, &HomeUnitSelectCountryScene::OnPressBackScene);
    // In the tutorial the button is hidden and _backButtonAction is not set here either; both ways
    // back have to be held shut together.
    _buttonReturn->Object()->SetActive(!isTutorial);
    if (!isTutorial) _backButtonAction = _buttonReturn->onClickAction;
    _pages->Show(player->userInfoData->userRegion);
}

Routine HomeUnitSelectCountryScene::RequestUserRegionChangeCoroutine() {
    // The region is read from the pages when the routine starts, after Ask has run its action.
    co_await UserDataManager::Get()->RequestUserRegionChange(_pages->Region(), nullptr);
    OnPressBackScene();
}

void HomeUnitSelectCountryScene::OnPressBackScene() {
    BackScene();
    Kesh::SoundUtil::StopVoiceAll();
}

} // namespace Game
