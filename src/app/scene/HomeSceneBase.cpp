#include "app/scene/HomeSceneBase.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Resources.h"
#include "engine/scene/Scenes.h"
#include "home/announce/InformationSceneTask.h"
#include "home/profile/HomeUnitSelectCountrySceneTask.h"
#include "home/profile/HomeUnitUserInfoSceneTask.h"
#include "home/rewards/SelectMissionSceneTask.h"
#include "home/top/HomeTopSceneTask.h"
#include "home/web/WebViewDialog.h"
#include "match/entrance/HomeUnitSelectMatchTypeSceneTask.h"
#include "match/entrance/MatchEntranceSceneTask.h"
#include "match/entrance/MatchingWaitSceneTask.h"
#include "quest/select/QuestModeSelectSceneTask.h"
#include "quest/select/QuestStageSelectSceneTask.h"
#include "quest/select/QuestSupporterSelectSceneTask.h"
#include "quest/story/AdvSceneTask.h"
#include "quest/tutorial/TutorialAdvSceneTask.h"
#include "quest/tutorial/TutorialSelectCountrySceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "shop/gacha/HomeUnitSelectGachaSceneTask.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "units/deck/HomeDeckSettingSceneTask.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

namespace Game {

// ---- to other screens
void HomeSceneBase::Leave(Shared<HomeSceneBaseStack> newStack) {
    if (auto current = scene()) current->SetRootCanvasBlockRaycast(false);
    if (newStack) sceneStacks->push_back(std::move(newStack));
}

template <class Stack, class Task> static bool OpenFor(const HomeSceneBaseStack* record) {
    if (!dynamic_cast<const Stack*>(record)) return false;
    Root::Get()->LoadingMoveTask<Task>();
    return true;
}

void HomeSceneBase::BackScene() {
    Leave(nullptr);
    if (!sceneStacks->empty()) sceneStacks->pop_back();
    const auto* below = sceneStacks->empty() ? nullptr : sceneStacks->back().get();
    if (!below) {
        Root::Get()->LoadingMoveTask<HomeTopSceneTask>();
        return;
    }
    const bool isKnown = OpenFor<HomeDeckSettingSceneStack, HomeDeckSettingSceneTask>(below) ||
                         OpenFor<HomeUnitMenuSceneStack, HomeUnitMenuSceneTask>(below) ||
                         OpenFor<HomeUnitAlbumSceneStack, HomeUnitAlbumSceneTask>(below) ||
                         OpenFor<HomeUnitSelectCountrySceneStack, HomeUnitSelectCountrySceneTask>(below) ||
                         OpenFor<HomeUnitUserInfoSceneStack, HomeUnitUserInfoSceneTask>(below) ||
                         OpenFor<QuestModeSelectSceneStack, QuestModeSelectSceneTask>(below) ||
                         OpenFor<QuestStageSelectSceneStack, QuestStageSelectSceneTask>(below) ||
                         OpenFor<QuestSupporterSelectSceneStack, QuestSupporterSelectSceneTask>(below) ||
                         OpenFor<MatchEntranceSceneStack, MatchEntranceSceneTask>(below) ||
                         OpenFor<MatchingWaitSceneStack, MatchingWaitSceneTask>(below) ||
                         OpenFor<ShopEntranceSceneStack, ShopEntranceSceneTask>(below) ||
                         OpenFor<HomeUnitSelectGachaSceneStack, HomeUnitSelectGachaSceneTask>(below) ||
                         OpenFor<HomeUnitSelectMatchTypeSceneStack, HomeUnitSelectMatchTypeSceneTask>(below) ||
                         OpenFor<InformationSceneStack, InformationSceneTask>(below) ||
                         OpenFor<AdvSceneStack, AdvSceneTask>(below) ||
                         OpenFor<SelectMissionSceneStack, SelectMissionSceneTask>(below) ||
                         OpenFor<TutorialAdvSceneStack, TutorialAdvSceneTask>(below) ||
                         OpenFor<TutorialSelectCountrySceneStack, TutorialSelectCountrySceneTask>(below);
    if (!isKnown) BackToHomeScene();
}

void HomeSceneBase::BackToHomeScene() {
    sceneStacks->clear();
    Root::Get()->LoadingMoveTask<HomeTopSceneTask>();
}

void HomeSceneBase::OpenWebViewDialog(const std::string& strTitle, const std::string& strURL) {
    WebViewDialog::OpenOver(DialogCanvas()->Object(), strTitle, strURL);
}

// ---- for the screens
Vector2 HomeSceneBase::DialogCenter() {
    const auto canvas = DialogCanvas()->Object();
    return canvas->ToWorld(canvas->Rectangle().Center());
}

Ref<CommonConfirmDialog> HomeSceneBase::OpenNotice(
    const std::string& title, const std::string& caption, Action<bool> closedCallback, const char* prefab) {
    const auto dialog = MakeDialog<CommonConfirmDialog>(Resources::Load<Template>(prefab));
    dialog->SetConfirmDialog(title, caption);
    dialog->SetAnswers("閉じる");
    dialog->OpenWindow(DialogCenter(), std::move(closedCallback));
    return dialog;
}

void HomeSceneBase::SetRootCanvasBlockRaycast(bool enable) {
    if (_sceneRootCanvas) _sceneRootCanvas->Object()->GetOrAdd<CanvasGroup>()->takesInput = enable;
}

void HomeSceneBase::OnFrame() {
    if (_backButtonAction && CheckBackButton()) _backButtonAction();
}

// Every window and every busy screen has an active object of that name.
bool HomeSceneBase::CheckBackButton() const {
    if (!Root::CheckBackButton() || Scenes::Find(TouchBlocker::_touchObjName)) return false;
    if (_touchBlocker && _touchBlocker->IsActiveAndEnabled()) return false;
    const auto input = _sceneRootCanvas ? _sceneRootCanvas->Object()->Get<CanvasGroup>() : nullptr;
    return !input || input->takesInput;
}

Shared<Sprite> HomeSceneBase::GetAssetSprite(
    const std::string& assetId, const std::string& assetGroup, bool addDictionary) {
    const auto known = assetLodedSpriteDic.find(assetId);
    if (known != assetLodedSpriteDic.end()) return known->second;
    const auto sprite = task()->assetResourceManager->GetAsset<Sprite>(assetId, assetGroup);
    if (addDictionary) assetLodedSpriteDic.emplace(assetId, sprite);
    return sprite;
}

static void LoadUnitIcons(
    HomeSceneBaseTask& task, const std::vector<Shared<UserCharacterCardData>>& units, Action<> lodedAction) {
    for (auto& unit : units)
        if (auto* master = unit ? unit->GetMasterCharacterData() : nullptr)
            task.AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
    task.LoadAssetList(std::move(lodedAction));
}

void HomeSceneBase::LoadAllInventoryUnitIcon(Action<> lodedAction) {
    LoadUnitIcons(*task(), UserDataManager::Get()->GetUserCharacterList(), std::move(lodedAction));
}

void HomeSceneBase::LoadDeckUnitIcon(const DeckData& deck, Action<> lodedAction) {
    LoadUnitIcons(*task(), deck.GetAllDeckAndAssistMembersUserCharacterData(), std::move(lodedAction));
}

} // namespace Game
