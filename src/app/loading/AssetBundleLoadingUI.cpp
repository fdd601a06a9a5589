/*
 * Chooses what the download screen shows: a picture of the player's region at one step of the
 * tutorial, the character at other times.
 */
#include "app/loading/AssetBundleLoadingUI.h"
#include "engine/data/AtOrFirst.h"
#include "engine/draw/Image.h"
#include "framework/util/Util.h"
#include "server/records/quest/TutorialNo.h"
#include "server/requests/UserDataManager.h"

CLASS(AssetBundleLoadingUI)

bool AssetBundleLoadingUI::CheckNeedCountryBG() {
    return Game::UserDataManager::Get()->userLoginData->tutorialNo == Game::TUTORIAL_NO::Tutorial3;
}

void AssetBundleLoadingUI::OnBegin() {
    const bool showsCountry = CheckNeedCountryBG();
    _titleChara->SetActive(!showsCountry);
    if (!showsCountry) return;
    // Regions count from 1 and the list from 0, so region 3 takes index 2.
    const int place = Game::UserDataManager::Get()->userInfoData->userRegion - 1;
    _imageBG->sprite = Kesh::Util::ResourceLoad<Sprite>(AtOrFirst(ImageBG, place));
}
