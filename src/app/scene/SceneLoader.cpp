/*
 * Loads one scene at a time, with the assets it needs, and hands its view to whoever asked.
 * StartLoad puts the request into running, LoadAssets fills the holder, and WaitForScene opens the
 * scene. The end isn't called from there: the new view reports itself through InvokeSceneLoadEnd,
 * which finishes the request. Callbacks that may come late compare their load with running, so a
 * cancelled one leads nowhere.
 */
#include "app/scene/SceneLoader.h"
#include "app/scene/LoadErrorDialog.h"
#include "app/scene/Root.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/SceneLoad.h"
#include "framework/asset/AssetResource.h"
#include "framework/camera/BGCamera.h"
#include "ui/dialog/MessageDialog.h"

using Kesh::Asset::AssetResource;

PerRun<SceneLoader> SceneLoader::loader;

static constexpr std::string_view builtInScenes[] = {
    "TitleScene", "TutorialAdvScene", "TutorialSelectCountryScene", "BattleScene"};
static bool IsBuiltIn(const std::string& scene_name) {
    return std::ranges::count(builtInScenes, scene_name) > 0;
}

// The caller hears nothing while the player is being asked: a retry starts over with the same end,
// and false comes when he declines.
void SceneLoader::Initialize(Action<bool> end) {
    AssetResource::Initialize(nullptr, Action(this, [this, end](bool success) {
        if (success) {
            _holder = AssetResource::MakeAssetHolder();
            return end(true);
        }
        auto dialog = Game::MessageDialog::MakeDialog2(BGCamera::GetCanvas()->Object());
        dialog->SetConfirmDialog("エラー", "設定ファイルの読み込みに失敗しました");
        dialog->SetYesButtonText("リトライ");
        dialog->SetNoButtonText("タイトルへ");
        dialog->OpenWindow({0, 0}, {this, [this, end](bool again) { again ? Initialize(end) : end(false); }});
    }));
}

void SceneLoader::StartLoad(const std::string& scene_name, LoadEnd loadend, bool additive) {
    Kesh::Log::Info("scenetype:{0}", scene_name);
    Kesh::Log::Assert(!running, "すでにシーンロードが開始されている");
    const bool isBuiltIn = IsBuiltIn(scene_name);
    // A built-in scene is never additive: "BattleScene" asked for with true is still stored with
    // false.
    running = std::make_shared<Load>(Load{scene_name, isBuiltIn, additive && !isBuiltIn, std::move(loadend)});
    if (AdoptInitialScene()) return;
    if (scene_name == "TitleScene") return OpenScene(); // needs no assets
    if (!additive) return LoadAssets();
    // What the holder is loading for the screen below is finished first. By then this load may
    // have been cancelled or replaced.
    _holder->WhenIdle(Action(this, [this, load = running] {
        if (load == running) LoadAssets();
    }));
}

bool SceneLoader::AdoptInitialScene() {
    // Both are taken out whatever the outcome, so a view that stood there from the beginning is
    // offered to one load at most.
    const auto initial = std::exchange(initialLoadLevelName, "");
    const auto view = std::exchange(initialSceneRoot, nullptr);
    if (!view || initial != running->name) return false;
    InvokeSceneLoadEnd(view);
    return true;
}

void SceneLoader::LoadAssets() {
    // A scene that isn't built in is an asset itself and has to be in the holder before it can be
    // opened.
    if (!running->isBuiltIn) _holder->AddLoadAsset(HeadStart::PathOf(running->name));
    _holder->StartLoadAsset({this, [this] { OpenScene(); }});
}

void SceneLoader::OpenScene() {
    Root::Get()->StartRoutine(WaitForScene(running));
}

Routine SceneLoader::WaitForScene(Shared<Load> load) {
    load->scene = nullptr; // that of an earlier try has failed
    if (_headStart && !load->additive) load->scene = _headStart->Take(load->name);
    if (!load->scene)
        load->scene = load->isBuiltIn ? SceneLoad::Start(load->name)
                                      : _holder->LoadSceneAsync(HeadStart::PathOf(load->name), load->additive);
    // No load object at all also ends the wait, and counts as a failure below.
    co_await Until{[load] { return !load->scene || load->scene->IsDone(); }};
    if (load->scene && !load->scene->HasFailed()) co_return;
    LoadErrorDialog::Open(Action(this, [this, load] {
        if (load == running) OpenScene();
    }));
}

void SceneLoader::ReadAhead(const std::string& scene_name, const std::vector<std::string>& assets) {
    if (_holder) _headStart = std::make_shared<HeadStart>(scene_name, IsBuiltIn(scene_name), assets);
}

void SceneLoader::InvokeSceneLoadEnd(const Ref<Component>& rootobj) {
    StopReadingAhead();
    // running is already empty when end is called, so end may start the next load without failing
    // the assertion in StartLoad.
    if (running) return std::exchange(running, nullptr)->end(rootobj);
    if (initialLoadLevelName == "") return;
    auto* view = rootobj.Get();
    // The full class name is kept, for AdoptInitialScene compares it with the name of the scene
    // asked for.
    initialLoadLevelName = ClassInfo::FullNameOf(typeid(*view));
    initialSceneRoot = rootobj;
}

void SceneLoader::LoadCancel() {
    // The scene is reached through running, so it is cancelled before that is cleared.
    if (running && running->scene) running->scene->Cancel();
    running = nullptr;
    // There is no holder until Initialize has succeeded once.
    if (!_holder) return;
    _holder->LoadCancel();
    _holder->Clear();
}
