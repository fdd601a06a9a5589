/*
 * Leads between the screens outside the battle with a stack of records, and gives these screens
 * their notices, input lock, back key and sprites. Going back drops the top record and reopens the
 * one below; when there is none, or it cannot be reopened, the home screen comes. For assets, a
 * screen lists them at its task first and then has them loaded.
 */
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Sprite.h"
#include "engine/files/Resources.h"
#include "home/top/HomeTopSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/web/WebViewDialog.h"

namespace Game {

// ---- to other screens
void HomeSceneBase::OnLeaving() {
    // Comes before the base call, because the lock can no longer be changed once isBeingLeft is
    // set.
    SetRootCanvasBlockRaycast(false);
    SceneBase::OnLeaving();
}

bool HomeSceneBase::IsBeingLeft() {
    const auto current = scene();
    return current && current->isBeingLeft;
}

void HomeSceneBase::BackScene() {
    // A second press on the way out would otherwise drop one more record and start another move.
    if (IsBeingLeft()) return;
    // The top record is the current screen's own. With A, B and C on the stack, C goes and B is
    // opened.
    if (!sceneStacks->empty()) sceneStacks->pop_back();
    OpenLastRecord();
}

// Opens the screen of the top record and leaves that record on the stack. When Reopen returns
// false, BackToHomeScene clears the remaining records as well.
void HomeSceneBase::OpenLastRecord() {
    const auto record = sceneStacks->empty() ? nullptr : sceneStacks->back();
    if (!record)
        Root::Get()->LoadingMoveTask<HomeTopSceneTask>();
    else if (!record->Reopen())
        BackToHomeScene();
}

void HomeSceneBase::BackToHomeScene() {
    if (IsBeingLeft()) return;
    sceneStacks->clear();
    Root::Get()->LoadingMoveTask<HomeTopSceneTask>();
}

void HomeSceneBase::OpenWebViewDialog(const std::string& strTitle, const std::string& strURL) {
    WebViewDialog::OpenOver(DialogCanvas()->Object(), strTitle, strURL);
}

// ---- for the screens
Vector2 HomeSceneBase::DialogCenter() {
    const auto canvas = DialogCanvas()->Object();
    // The rectangle is in the canvas's own coordinates, while OpenWindow is given a point in world
    // coordinates.
    return canvas->ToWorld(canvas->Rectangle().Center());
}

Ref<CommonConfirmDialog> HomeSceneBase::OpenNotice(
    const std::string& title, const std::string& caption, Action<bool> closedCallback, const char* prefab) {
    const auto dialog = MakeDialog<CommonConfirmDialog>(Resources::Load<Template>(prefab));
    dialog->SetConfirmDialog(title, caption);
    dialog->SetClose();
    dialog->OpenWindow(DialogCenter(), std::move(closedCallback));
    return dialog;
}

void HomeSceneBase::SetRootCanvasBlockRaycast(bool enable) {
    // Does nothing on the way out, so a late call with true cannot give the input back.
    if (_sceneRootCanvas && !isBeingLeft) _sceneRootCanvas->Object()->GetOrAdd<CanvasGroup>()->takesInput = enable;
}

void HomeSceneBase::OnFrame() {
    if (_backButtonAction && CheckBackButton()) _backButtonAction();
}

bool HomeSceneBase::CheckBackButton() const {
    if (!Root::CheckBackButton() || TouchBlocker::IsAny()) return false;
    const auto input = _sceneRootCanvas ? _sceneRootCanvas->Object()->Get<CanvasGroup>() : nullptr;
    // A canvas without a CanvasGroup counts as taking input, since SetRootCanvasBlockRaycast adds
    // one only when it is called.
    return (!input || input->takesInput) && !(_touchBlocker && _touchBlocker->IsActiveAndEnabled());
}

Shared<Sprite> HomeSceneBase::GetAssetSprite(
    const std::string& assetId, const std::string& assetGroup, bool addDictionary) {
    // Looks up by assetId alone. Once a sprite is kept, it is returned for whatever group is
    // asked, so within a screen an id has to stand for one picture.
    const auto known = assetLodedSpriteDic.find(assetId);
    if (known != assetLodedSpriteDic.end()) return known->second;
    const auto sprite = task()->assetResourceManager->GetAsset<Sprite>(assetId, assetGroup);
    if (addDictionary) assetLodedSpriteDic.emplace(assetId, sprite);
    return sprite;
}

// Lists the small picture of each unit at the task, without loading it yet. Empty places and units
// without master data are passed over.
static void AddUnitIcons(HomeSceneBaseTask& task, const std::vector<Shared<UserCharacterCardData>>& units) {
    for (auto& unit : units)
        if (auto* master = unit ? unit->GetMasterCharacterData() : nullptr)
            task.AddAssetUnitImage(master->imageId, CHARA_SIZE::S);
}

void HomeSceneBase::LoadAllInventoryUnitIcon(Action<> lodedAction) {
    AddUnitIcons(*task(), UserDataManager::Get()->GetUserCharacterList());
    // Goes through LoadAssets and so shows a ServerWait. LoadDeckUnitIcon hands its callback
    // straight to the task instead.
    StartRoutine(LoadAssets(std::move(lodedAction)));
}

void HomeSceneBase::LoadDeckUnitIcon(const DeckData& deck, Action<> lodedAction) {
    AddUnitIcons(*task(), deck.GetAllDeckAndAssistMembersUserCharacterData());
    task()->LoadAssetList(std::move(lodedAction));
}

Routine HomeSceneBase::LoadAssets(Action<> then) {
    bool isLoaded = false;
    {
        // Lives only in this block, so the wait is over before then() runs and may open something.
        const ServerWait wait;
        task()->LoadAssetList({this, [&isLoaded] { isLoaded = true; }});
        co_await Until{[&isLoaded] { return isLoaded; }};
    }
    then();
}

} // namespace Game
