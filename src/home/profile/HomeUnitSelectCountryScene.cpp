#include "home/profile/HomeUnitSelectCountryScene.h"
#include "app/media/BgmManager.h"
#include "framework/sound/SoundUtil.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/records/CountryConst.h"
#include "home/widgets/HomePlayerInfoHeader.h"
#include "home/widgets/SelectCountryDetailDialog.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

using Kesh::SoundUtil;

namespace Game {
CLASS(HomeUnitSelectCountryScene)

static constexpr int countries = int(CountryConst::Texts().size());

void HomeUnitSelectCountryScene::OnStart() {
    GetNowSceneStackData<HomeUnitSelectCountrySceneStack>(); // the way back begins with a record
    const auto player = UserDataManager::Get();
    const bool isTutorial = player->userLoginData->tutorialNo != 0;
    if (isTutorial) BgmManager::Play("ID_BGM_TUTORIAL");
    _buttonDetail->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, &HomeUnitSelectCountryScene::OpenSelectCountryDetailDialog});
    _buttonDecide->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { StartRoutine(RequestUserRegionChangeCoroutine()); }});
    _buttonLeft->onClickAction = {this, [this] { PageChange(1); }};
    _buttonRight->onClickAction = {this, [this] { PageChange(-1); }};
    _flickInput->pageDragCallback = {this, &HomeUnitSelectCountryScene::PageChange};
    _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, &HomeUnitSelectCountryScene::OnPressBackScene);
    _buttonReturn->Object()->SetActive(!isTutorial);
    if (!isTutorial) _backButtonAction = _buttonReturn->onClickAction;

    const int region = player->userInfoData->userRegion;
    current_user_region = region >= 1 && region <= countries ? region : 1;
    SetParam();
    _playerInfoHeader->UpdatePlayerInfo();
}

void HomeUnitSelectCountryScene::SetParam() {
    const size_t i = size_t(current_user_region - 1);
    _countryName->text = std::string(CountryConst::COUNTRY_NAME_TBL[i]);
    _queenName->text = "魔女王 " + std::string(CountryConst::QUEEN_NAME_TBL[i]);
    _imageCountry->sprite = ImageCountry.at(i);
    _imageQueen->sprite = ImageQueen.at(i);
    _imageQueenLeft->sprite = ImageQueen.at((i + countries - 1) % countries);
    _imageQueenRight->sprite = ImageQueen.at((i + 1) % countries);
    _imageBG->sprite = ImageBG.at(i);
    _imageMazyoouBG->sprite = ImageMazyoouBG.at(i);
    SoundUtil::StopVoiceAll();
    SoundUtil::PlayVoice(task()->assetResourceManager->GetAsset<SoundClip>(
        Format("ID_VOICE_COUNTRY_{0}", current_user_region), "voice"));
}

void HomeUnitSelectCountryScene::PageChange(int index) {
    SoundUISE::PlaySe(SEID::FLICK);
    const int step = index == 1 ? countries - 1 : 1;
    current_user_region = (current_user_region - 1 + step) % countries + 1;
    SetParam();
}

void HomeUnitSelectCountryScene::OpenSelectCountryDetailDialog() {
    const auto dialog = MakeDialog<SelectCountryDetailDialog>(_selectCountryDetailDialog);
    dialog->SetParam(std::string(CountryConst::COUNTRY_DETAIL_TBL.at(size_t(current_user_region - 1))));
    dialog->OpenWindow(_buttonDetail->Object()->WorldPosition(), nullptr);
}

Routine HomeUnitSelectCountryScene::RequestUserRegionChangeCoroutine() {
    _buttonDecide->Enable(false);
    co_await UserDataManager::Get()->RequestUserRegionChange(current_user_region, nullptr);
    if (!HomeSceneBaseTask::IsReturnToTitle()) OnPressBackScene();
}

void HomeUnitSelectCountryScene::OnPressBackScene() {
    BackScene();
    SoundUtil::StopVoiceAll();
}

} // namespace Game
