#include "app/scene/Root.h"
#include "app/loading/AssetBundleCachingTask.h"
#include "app/loading/FadeTask.h"
#include "app/loading/NowLoadingBlackTask.h"
#include "app/loading/NowLoadingTask.h"
#include "app/scene/HomeSceneBase.h"
#include "app/scene/LoadErrorDialog.h"
#include "app/scene/SceneLoader.h"
#include "app/scene/TaskSet.h"
#include "engine/app/Device.h"
#include "engine/core/Background.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/input/Send.h"
#include "engine/net/Transfer.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "framework/asset/AssetResource.h"
#include "framework/camera/BGCamera.h"
#include "framework/fade/CanvasFadeInOutDrawer.h"
#include "framework/fade/JobFadeInOut.h"
#include "framework/log/ErrorMessageDrawer.h"
#include "framework/task/TaskNodeUtil.h"
#include "home/title/TitleSceneTask.h"
#include "server/api/ServerApiManager.h"
#include "server/save/UserSaveData.h"
#include "ui/button/PushAnimationButtonBase.h"
#include "ui/small/TouchParticle.h"

using Kesh::Asset::AssetResource;

CLASS(Root)

// ---- the one instance
Ref<Root> Root::Get() {
    Create();
    Kesh::Log::Assert(isInitialized(), "Rootが初期化できません。");
    return *instance;
}

void Root::Create() {
    if (isInitialized()) return;
    SceneObject::Make("RootObject")->Add<Root>();
    Kesh::Util::ResourceInstantiate<SceneObject>("Analytics");
}

void Root::InitializeTaskType(const Kesh::NodeType& type) {
    Report::Plain("TnitializeTaskType:" + type.fullName);
    initializeTaskType = type;
}

static void OnLowMemory() {
    Report::Plain("OnLowMemory 端末のメモリが不足");
    Resources::FreeUnused();
}

void Root::OnCreated() {
    Object()->Persist();
    instance = Ref<Root>(this);
    Device::LowMemory() += OnLowMemory;
    Kesh::ErrorMessageDrawer::onClosed += {this, &Root::OnErrorClosed};
    AssetResource::containerLoader().onLoadError += {this, &Root::OnLoadError};
}

void Root::OnFrame() {
    Game::UserSaveData::Get().KeepChanges();
}

void Root::OnDestroyed() {
    Kesh::ErrorMessageDrawer::onClosed -= {this, &Root::OnErrorClosed};
}

// ---- after a login
void Root::LoaderInitialize(Action<> end) {
    AssetResource::Clear();
    const auto client = Game::ServerApiManager::Get();
    SceneLoader::Get().Initialize(Action(this, [this, end, client](bool success) {
        if (!client || client->HasHungUp()) return; // the title has come in between, or is on its way
        if (success) Initialize();
        end();
    }));
}

void Root::Initialize() {
    if (lastDrawer) lastDrawer->Object()->Destroy();
    lastDrawer = drawer;
    const auto black = Kesh::CanvasFadeInOutDrawer::MakeDrawer();
    black->SetColor(0, 0, 0);
    drawer = black;
    Kesh::JobFadeInOut::Initialize(drawer);

    const auto tapCanvas = BGCamera::GetTapCanvas()->Object();
    tapCanvas->GetOrAdd<Game::TouchParticle>()->UICanvas = tapCanvas;

    lastTaskRootNode = taskRootNode;
    MakeTasks();
    if (!lastTaskRootNode) OpenFirstTask(); // else the title leads on
}

void Root::MakeTasks() {
    taskRootNode = std::make_shared<Kesh::TaskRootNode>();
    taskRootNode->AddChildNode(std::make_shared<FadeTask>());
    taskRootNode->AddChildNode(std::make_shared<AssetBundleCachingTask>());
    taskRootNode->AddChildNode(std::make_shared<NowLoadingTask>());
    taskRootNode->AddChildNode(std::make_shared<NowLoadingBlackTask>());
    TaskSet::InitializeTask(taskRootNode.get());
}

void Root::OpenFirstTask() {
    auto& type = *initializeTaskType;
    if (!type) return taskRootNode->GetChild<AssetBundleCachingTask>()->SetCurrentTo(TaskSet::StartTask());
    const auto task = Kesh::TaskNodeUtil::FindChild(*type, taskRootNode.get());
    if (!task) Kesh::Log::Error("initializeTaskType:{0}がみつかりません。", type->fullName);
    task->SetCurrent();
}

// ---- from one screen to another
static void LeaveScreen() {
    if (const auto screen = *SceneBase::scene) screen->OnLeaving();
}

Ref<Kesh::TaskNode> Root::MoveTask(const Ref<TaskNode>& task, std::any param) {
    LeaveScreen();
    const auto fade = taskRootNode->FindChild<FadeTask>();
    fade->nextTask = task;
    fade->SetCurrent(std::move(param));
    return task;
}

Ref<Kesh::TaskNode> Root::LoadingMoveTask(const Ref<TaskNode>& task, std::any param) {
    LeaveScreen();
    taskRootNode->GetChild<NowLoadingBlackTask>()->SetCurrentTo(task, std::move(param));
    return task;
}

Ref<Kesh::TaskNode> Root::WaitMoveTask(const Ref<TaskNode>& task, std::any param) {
    LeaveScreen();
    taskRootNode->GetChild<NowLoadingTask>()->SetCurrentTo(task, std::move(param));
    return task;
}

void Root::ReturnToTitle() {
    Game::ServerApiManager::HangUp();
    Get()->StartRoutine(Get()->OpenTitle());
}

bool Root::IsSwitching() const {
    return taskRootNode && taskRootNode->nowTransition();
}

Routine Root::OpenTitle() {
    if (IsSwitching()) co_await NextFrame(); // a task may have led here, and can't be ended from inside
    SceneLoader::Get().StopReadingAhead();
    if (IsSwitching()) {
        SceneLoader::Get().LoadCancel();
        taskRootNode->Quit();
    }
    if (taskRootNode)
        MoveTask<TitleSceneTask>();
    else
        SceneLoad::Start("TitleScene");
}

bool Root::CheckBackButton() {
    return Input::IsBackKeyPressed() && !Game::ServerApiManager::IsSceneBlocked();
}

// ---- when something goes wrong
// Whether a tap on it does something.
static bool AnswersTaps(const SceneObject& object) {
    const auto plain = object.Get<Button>();
    if (plain && (plain->onClick.IsHeard() || plain->clicked.target)) return true;
    const auto push = object.Get<Game::PushAnimationButtonBase>();
    return push ? push->Enable() && push->onClickAction.IsHeard() : !plain;
}

static bool CanTapAnything() {
    return std::ranges::any_of(Scenes::FindAll<Component>(), [](const Ref<Component>& component) {
        const auto object = component->Object();
        return dynamic_cast<PressHandler*>(component.Get()) && AnswersTaps(*object) &&
               engine::Taker<PressHandler>(Input::ObjectAt(Canvas::MiddleOf(*object))) == object;
    });
}

// Whether something is on its way that may lead on. A slow machine, a server or another player may take long for it.
static bool IsAnythingOnItsWay() {
    const auto& screen = *SceneBase::scene;
    return HttpWorker::IsBusy() || Background::IsBusy() || SceneLoad::IsLoading() || (screen && screen->AwaitsOthers());
}

// The error may have ended what the player waits for, or will wait for when he closes the window in front.
void Root::OnErrorClosed() {
    _watch.Stop();
    _watch = StartRoutine(WatchOver());
}

// Leads to the title when the player can't tap anything any more and nothing is on its way. A way to another screen
// that begins after the error ends the watch.
Routine Root::WatchOver() {
    constexpr float glance = 0.5f, longest = 8; // seconds; a battle begins with seven without a tap
    const auto way = [this] { return taskRootNode ? taskRootNode->taskTransitionInfo() : nullptr; };
    auto last = way();
    for (float still = 0; still < longest;) {
        co_await Seconds(glance);
        const auto now = way();
        if (now && now != last) co_return;
        if (now != last || CanTapAnything())
            still = 0;
        else if (!IsAnythingOnItsWay())
            still += glance;
        last = now;
    }
    ReturnToTitle();
}

void Root::OnLoadError(const std::string&, const std::string&) {
    LoadErrorDialog::Open([] { AssetResource::containerLoader().Retry(); });
}
