/*
 * Prepares the home screen before it opens. Five server requests run one after another, and only
 * then are the assets chosen, because the favourite unit comes from that data. On leaving, all
 * voices stop.
 */
#include "home/top/HomeTopSceneTask.h"
#include "app/media/BgmManager.h"
#include "framework/sound/SoundUtil.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

namespace Game {

const MasterCharacterCardData* HomeTopSceneTask::FavoriteUnit() {
    const auto unit = UserDataManager::Get()->GetFavoriteCharacter();
    return unit ? unit->GetMasterCharacterData() : nullptr;
}

Routine HomeTopSceneTask::OnReadyServerRequest(Info) {
    const auto player = UserDataManager::Get();
    co_await player->RequestUserInfo(nullptr);
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestHomeInfo(nullptr);
    co_await player->RequestAlbumListData(nullptr);
    co_await player->RequestMissionList(nullptr);
}

void HomeTopSceneTask::OnReadyServerRequestFinish(Info info) {
    // Has to come first, since it would throw away whatever was added before it.
    assetResourceManager->Clear();
    AddFavoriteUnit();
    BgmManager::Add("ID_BGM_TOP");
    BgmManager::StartLoad();
    assetResourceManager->AddAsset("ID_VOICE_CONFIG_VOICE", "/Archive/Sound/VOICE/ConfigSampleVoice.wav", "voice");
    HomeSceneBaseTask::OnReadyServerRequestFinish(std::move(info));
}

// The picture is added before the voice is tested, so a unit without a voice still gets its
// picture.
void HomeTopSceneTask::AddFavoriteUnit() {
    const auto* unit = FavoriteUnit();
    if (!unit) return;
    AddAssetTopUnitImage(unit->imageId);
    if (unit->voiceId <= 0) return;
    // Without evolution the variations are 0, 1 and 2, three voices; from level 1 on there is also
    // a 3.
    const int lastVariation = unit->evolutionLv > 0 ? 3 : 2;
    for (int variation = 0; variation <= lastVariation; ++variation) AddAssetVoice(unit->voiceId, 1, variation);
}

void HomeTopSceneTask::OnClosing(Info info) {
    HomeSceneBaseTask::OnClosing(std::move(info));
    Kesh::SoundUtil::StopVoiceAll();
}

} // namespace Game
