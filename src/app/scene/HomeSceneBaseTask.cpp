/*
 * Gets a home screen ready in steps that wait for one another, and names the assets such a screen
 * registers and reads. OnReady starts GetReady as a routine on Root; it waits for the common
 * assets, then for the screen's own requests, and its last step leads by default to
 * SceneBaseTask::OnReady, which loads assets and scene. The Add methods register an ID, a path and
 * a group; the Load methods find the asset by the same ID and group, so both sides must build them
 * alike.
 */
#include "app/scene/HomeSceneBaseTask.h"
#include "app/scene/Root.h"
#include "engine/files/TextFile.h"
#include "engine/input/Input.h"
#include "engine/sound/SoundClip.h"
#include "server/api/ServerApiManager.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/ItemTypeDataResponse.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

namespace Game {

void HomeSceneBaseTask::OnReady(Info info) {
    Input::SetMultiTouch(false);
    // The handle is kept because the routine runs on Root, which outlives this screen: OnExit and
    // the destructor stop it through this field.
    _gettingReady = Root::Get()->StartRoutine(GetReady(std::move(info)));
}

// Any screen may be the first one after a login.
Routine HomeSceneBaseTask::GetReady(Info info) {
    co_await MasterDataManager::Get()->LoadCommonAssetResourceCoroutine(false);
    // The requests get a copy, since info is needed once more for the step after them.
    co_await OnReadyServerRequest(info);
    OnReadyServerRequestFinish(std::move(info));
}

// The player may be led elsewhere while the screen is still getting ready.
void HomeSceneBaseTask::OnExit(Info info) {
    // Stopped before the base takes the view away; a routine left running would go on to load a
    // screen that the player has left.
    _gettingReady.Stop();
    SceneBaseTask::OnExit(std::move(info));
}

void HomeSceneBaseTask::TestLogin(Info info) {
    // The qualified call goes past overrides, so an OnReady that is overridden to call TestLogin
    // doesn't end up in itself again.
    if (UserDataManager::Get()->isLogin()) return HomeSceneBaseTask::OnReady(std::move(info));
    UserSaveData::Get().LoadUserData();
    const auto server = ServerApiManager::Get();
    // The answer comes after this method has returned, so the callback holds its own copy of info.
    server->StartRoutine(server->TestLoginAndGetData({this, [this, info] { HomeSceneBaseTask::OnReady(info); }}));
}

// ---- assets
static constexpr const char *unitImages = "character", *unitTexts = "text", *voices = "voice"; // groups

void HomeSceneBaseTask::LoadAssetList(Action<> lodedCallback) {
    assetResourceManager->StartLoad(std::move(lodedCallback));
}

void HomeSceneBaseTask::AddAssetUnitImage(int imageId, CHARA_SIZE charaSize) {
    assetResourceManager->AddAsset(GameResourceHelper::GetCharacterImageAssetID(imageId, charaSize),
        GameResourceHelper::GetCharacterImageAssetPath(imageId, charaSize), unitImages);
}

void HomeSceneBaseTask::AddAssetUnitImageList(const std::vector<int>& imageList, CHARA_SIZE charaSize) {
    for (int imageId : imageList) AddAssetUnitImage(imageId, charaSize);
}

void HomeSceneBaseTask::AddAssetUnitText(int textId, TextType textType) {
    assetResourceManager->AddAsset(GameResourceHelper::GetCharacterTextAssetID(textId, textType),
        GameResourceHelper::GetCharacterTextAssetPath(textId, textType), unitTexts);
}

// A missing file and an empty one look the same to the caller.
std::string HomeSceneBaseTask::LoadAssetUnitText(int textId, TextType textType) const {
    const auto file = assetResourceManager->GetAsset<TextFile>(
        GameResourceHelper::GetCharacterTextAssetID(textId, textType), unitTexts);
    return file ? file->text : "";
}

void HomeSceneBaseTask::AddAssetVoice(int voiceId, int typeId, int variationId) {
    assetResourceManager->AddAsset(GameResourceHelper::GetVoiceAssetID(voiceId, typeId, variationId),
        GameResourceHelper::GetVoiceAssetPath(voiceId, typeId, variationId), voices);
}

Shared<SoundClip> HomeSceneBaseTask::LoadAssetVoice(int voiceId, int typeId, int variationId) const {
    return assetResourceManager->GetAsset<SoundClip>(
        GameResourceHelper::GetVoiceAssetID(voiceId, typeId, variationId), voices);
}

// These share the group of the other voices; within it the ID tells them apart.
void HomeSceneBaseTask::AddAssetWitchVoice(int regionId, int typeId) {
    assetResourceManager->AddAsset(GameResourceHelper::GetWitchVoiceAssetID(regionId, typeId),
        GameResourceHelper::GetWitchVoiceAssetPath(regionId, typeId), voices);
}

Shared<SoundClip> HomeSceneBaseTask::LoadAssetWitchVoice(int regionId, int typeId) const {
    return assetResourceManager->GetAsset<SoundClip>(
        GameResourceHelper::GetWitchVoiceAssetID(regionId, typeId), voices);
}

// Keeps the order of the list and its duplicates. Three rewards, a unit with image 7, an item and
// the same unit again, give {7, 7}; a unit without master data is left out.
std::vector<int> HomeSceneBaseTask::GetCharacterImageListFromItemTypeList(const RewardList& list) {
    std::vector<int> images;
    for (auto& reward : list)
        if (reward.item_type == ITEM_TYPE::CHARACTER)
            if (auto* unit = MasterDataManager::GetMasterCharacterData(reward.item_id)) images.push_back(unit->imageId);
    return images;
}

// The list is taken by value, because the routine may still run when the caller's list is gone.
Routine HomeSceneBaseTask::LoadItemTypeListImageCoroutine(RewardList list) {
    Watched here;
    // Set before the load starts, so that a callback that comes at once isn't overwritten. The
    // callback writes to this local and is therefore tied to here, which lives just as long.
    bool isLoading = true;
    AddAssetUnitImageList(GetCharacterImageListFromItemTypeList(list), CHARA_SIZE::S);
    LoadAssetList({&here, [&isLoading] { isLoading = false; }});
    co_await Until{[&isLoading] { return !isLoading; }};
}

} // namespace Game
