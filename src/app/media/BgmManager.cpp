/*
 * Loads music into a holder of its own and plays the piece that was asked for last. Init has to
 * come first, because the other methods except PlayTitle use what it makes. A screen then adds its
 * pieces, starts the load and calls Play.
 */
#include "app/media/BgmManager.h"
#include "engine/data/Format.h"
#include "framework/asset/AssetResource.h"
#include "framework/sound/SoundUtil.h"

static const std::string group = "bgm";

void BgmManager::Init() {
    if (*assetBgmResourceManager) Clear();
    holder = Kesh::Asset::AssetResource::MakeAssetHolder();
    assetBgmResourceManager = std::make_shared<AssetResourceManager>(*holder);
}

void BgmManager::Add(const std::string& strID, const std::string& strFolderPath, const std::string& strFileName) {
    (*assetBgmResourceManager)->AddAsset(strID, strFolderPath + strFileName, group);
}

void BgmManager::Add(const std::string& strID) {
    static const std::map<std::string, std::string> names = {{"ID_BGM_TOP", "bgm_002"}, {"ID_BGM_COMMON1", "bgm_010"},
        {"ID_BGM_TUTORIAL", "bgm_011"}, {"ID_BGM_MATCH", "bgm_013"}, {"ID_BGM_CEREMONY", "bgm_017"}};
    // An id that is not in the table makes at() throw, so a new shared piece needs an entry above.
    const std::string& name = names.at(strID);
    // ID_BGM_TOP gives the folder /Archive/Sound/BGM/bgm_002/ and the file bgm_002.wav.
    Add(strID, Format("/Archive/Sound/BGM/{0}/", name), name + ".wav");
}

void BgmManager::StartLoad(Action<> endCallback) {
    (*assetBgmResourceManager)->StartLoad(std::move(endCallback));
}

void BgmManager::Play(const std::string& strID) {
    // Each request remembers its own id and compares it when the holder is idle. After Play(A) and
    // Play(B), the callback of A finds B wanted and does nothing.
    wantedID = strID;
    (*holder)->WhenIdle(Action(holdsAll, [strID] {
        if (*wantedID == strID) PlayLoaded(strID);
    }));
}

void BgmManager::PlayLoaded(const std::string& strID) {
    Kesh::SoundUtil::PlayBGMIfNotPlaying((*assetBgmResourceManager)->GetAsset<SoundClip>(strID, group), true);
}

void BgmManager::Clear() {
    (*assetBgmResourceManager)->Clear();
}

void BgmManager::PlayTitle() {
    Kesh::SoundUtil::PlayBGMIfNotPlaying(Kesh::Util::ResourceLoad<SoundClip>("_Sound/BGM/bgm_001/bgm_001"), true);
}
