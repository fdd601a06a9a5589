/*
 * Lets the player choose a country, in the tutorial or later. The decide button asks for
 * confirmation, and then a coroutine sends the region to the server. During the tutorial it goes
 * on to save the step, fetch the player's data again and show the gift; otherwise it goes straight
 * back.
 */
#include "quest/tutorial/TutorialSelectCountryScene.h"
#include "app/media/BgmManager.h"
#include "framework/sound/SoundUtil.h"
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(TutorialSelectCountryScene)
SCREEN(TutorialSelectCountrySceneTask)

bool TutorialSelectCountryScene::IsTutorial() {
    return UserDataManager::Get()->userLoginData->tutorialNo != TUTORIAL_NO::END;
}

void TutorialSelectCountryScene::OnStart() {
    if (IsTutorial()) BgmManager::PlayTitle();
    _buttonDecide->onClickAction = SoundUISE::With(SEID::DECIDE,
        {this, [this] { _pages->Ask({this, [this] { StartRoutine(RequestUserRegionChangeRoutine()); }}); }});
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, &TutorialSelectCountryScene::OnPressBackScene);
    // In the tutorial the choice has to be made: the button is hidden, and the back action is not
    // set either.
    _buttonReturn->Object()->SetActive(!IsTutorial());
    if (!IsTutorial()) _backButtonAction = _buttonReturn->onClickAction;
    _pages->Show(UserDataManager::Get()->userInfoData->userRegion);
}

Routine TutorialSelectCountryScene::RequestUserRegionChangeRoutine() {
    const ServerWait wait;
    const auto player = UserDataManager::Get();
    Watched here;
    // Stays false unless the server reports success, so a request without an answer counts as
    // failed and leads to the title.
    bool isChosen = false;
    co_await player->RequestUserRegionChange(_pages->Region(), {&here, [&](bool success) { isChosen = success; }});
    if (!isChosen) co_return Root::ReturnToTitle();
    // Must be asked while the old step still stands. Outside the tutorial there is no step to save
    // and no gift to show.
    if (!IsTutorial()) co_return OnPressBackScene();
    player->userLoginData->tutorialNo = TUTORIAL_NO::Tutorial2;
    co_await player->RequestTutorialSave(TUTORIAL_NO::Tutorial2, nullptr);
    co_await endCallback_RequestTutorialSave();
}

// The gift has changed what the player owns.
Routine TutorialSelectCountryScene::endCallback_RequestTutorialSave() {
    const auto player = UserDataManager::Get();
    // Runs on the player by itself and is not waited for; the dialog waits only for the characters
    // and decks.
    player->StartRoutine(player->RequestUserInfo(nullptr));
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestDeckListData(nullptr);
    OpenCommonConfirmDialog();
}

void TutorialSelectCountryScene::OpenCommonConfirmDialog() {
    const auto dialog = MakeDialog<CommonConfirmDialog>(_commonConfirmDialogPrefab);
    dialog->SetConfirmDialog("魔女王からの贈り物", "魔宝珠とゴールドを受け取りました");
    dialog->SetAnswers("決定");
    // The answer does not matter: closing the dialog leaves the screen.
    dialog->OpenWindow(DialogCenter(), [](bool) { OnPressBackScene(); });
}

void TutorialSelectCountryScene::OnPressBackScene() {
    BackScene();
    // Otherwise a voice from the country pages could go on speaking over the next screen.
    Kesh::SoundUtil::StopVoiceAll();
}

} // namespace Game
