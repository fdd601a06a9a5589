#pragma once
#include "app/media/GameResourceHelper.h"
#include "app/scene/SceneBaseTask.h"

class SoundClip;

namespace Game {

struct ItemTypeDataResponse;

// The task of a screen outside the battle. Getting ready, it first asks the server for what the screen shows, then
// loads the assets, which may depend on the answers, and the scene.
class HomeSceneBaseTask : public SceneBaseTask {
public:
    using TextType = GameResourceHelper::TextType;

    explicit HomeSceneBaseTask(std::string name) : SceneBaseTask(std::move(name)) {}
    ~HomeSceneBaseTask() override { _gettingReady.Stop(); }

    void OnReady(Info info) override;
    void OnExit(Info info) override;
    // The requests, one `co_await` after another. The second one comes when they have their answers: assets are
    // registered there, before that of the base.
    virtual Routine OnReadyServerRequest(Info) { co_return; }
    virtual void OnReadyServerRequestFinish(Info info) { SceneBaseTask::OnReady(std::move(info)); }
    void TestLogin(Info info); // logs in first, for a screen that is opened without the title

    // ---- assets: registered, loaded with the screen or by LoadAssetList, and read
    void LoadAssetList(Action<> lodedCallback);
    void AddAssetUnitImage(int imageId, CHARA_SIZE charaSize);
    void AddAssetUnitIcon(int imageId, CHARA_SIZE charaSize) { AddAssetUnitImage(imageId, charaSize); }
    void AddAssetUnitImageList(const std::vector<int>& imageList, CHARA_SIZE charaSize);
    void AddAssetUnitText(int textId, TextType textType);
    std::string LoadAssetUnitText(int textId, TextType textType) const; // empty when it is missing
    void AddAssetVoice(int voiceId, int typeId, int variationId);
    Shared<SoundClip> LoadAssetVoice(int voiceId, int typeId, int variationId) const;
    void AddAssetWitchVoice(int regionId, int typeId);
    Shared<SoundClip> LoadAssetWitchVoice(int regionId, int typeId) const;

    using RewardList = std::vector<ItemTypeDataResponse>;
    static std::vector<int> GetCharacterImageListFromItemTypeList(const RewardList& list); // of the units among them
    Routine LoadItemTypeListImageCoroutine(RewardList list);                               // loads their icons

private:
    Routine GetReady(Info info);
    Routine _gettingReady; // ends with the switch
};

} // namespace Game
