#include "server/api/ServerDataStore.h"
#include "app/scene/SceneBase.h"
#include "engine/core/AtEnd.h"
#include "engine/core/PerRun.h"
#include "engine/draw/Image.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/time/Clock.h"
#include "framework/data/JsonUtil.h"
#include "server/requests/UserDataManager.h"

#include <unordered_map>

namespace Game {

const std::string& ServerDataStore::CommonKey() {
    return UserDataManager::GetCommonKey();
}
const std::string& ServerDataStore::SessionKey() {
    return UserDataManager::GetSessionKey();
}

// ---- nobody can tap anything

static PerRun<uint64_t> lastDarkFrame;

static std::vector<Ref<SceneObject>> HoldScreen() {
    constexpr float usual = 0.5f, fade = 0.2f; // seconds
    constexpr float dark = 0.5f;
    const auto blockers = ServerApiManager::CreateSceneBlockers();
    if (blockers.empty()) return blockers;
    const auto shade = blockers.front()->GetBelow<Image>(); // the first one lies above all
    if (std::exchange(*lastDarkFrame, 0) == Clock::FrameNumber())
        shade->SetAlpha(dark); // one call follows another, and nothing flickers
    else
        Tween::Delay(blockers.front(), usual, [=] { Tween::Alpha(shade, dark, fade); });
    return blockers;
}

static void ReleaseScreen(const std::vector<Ref<SceneObject>>& blockers) {
    if (ServerApiManager::HasHungUp()) return; // they go with the screen
    if (!blockers.empty() && blockers.front() && blockers.front()->GetBelow<Image>()->color->a > 0) {
        lastDarkFrame = Clock::FrameNumber();
        Input::AwaitGlance(); // he may have tapped on all the time
    }
    ServerApiManager::DestroySceneBlockers(blockers);
}

// It waits for what is only read, too, and would look as if it were free.
static bool IsLocked() {
    const auto& screen = *SceneBase::scene;
    return screen && !screen->TakesInput();
}

// Not all that is read while it is locked is what it waits for.
static Routine ReleaseWithLock(std::vector<Ref<SceneObject>> blockers) {
    co_await Until{[] { return !IsLocked(); }};
    ReleaseScreen(blockers);
}

// ---- one request

Routine ServerDataStore::Run(ServerRequest request, Asker ask, ServerApiCallback completedCallback, Steps steps) {
    if (request.needsLogin && !UserDataManager::Get()->isLogin()) co_return;
    const bool isLocked = !request.holdsScreen && IsLocked();
    const auto blockers = request.holdsScreen || isLocked ? HoldScreen() : std::vector<Ref<SceneObject>>();
    if (isLocked) StartRoutine(ReleaseWithLock(blockers));
    const AtEnd release{this, [&blockers] { ReleaseScreen(blockers); }};
    for (int64_t offset = 0;;) {
        const auto call =
            ask(request.apiName, steps.pageOf ? request.query.WithFirst("offset", offset) : request.query.Text());
        co_await ServerApiManager::WaitFor(call);

        const Page page = steps.pageOf ? steps.pageOf(*call) : Page();
        const bool isStuck = page.count <= 0 && offset < page.total;
        if (isStuck) {
            bool again = false;
            const auto manager = ServerApiManager::Get();
            constexpr int64_t status = 200; // an answer came, but it can't be used
            co_await manager->NetworkErrorCoroutine(status, {this, [&again](bool retry) { again = retry; }});
            if (again) continue;
            manager->ReturnToTitle();
            throw GivenUp();
        }
        if (steps.keep) steps.keep(*call);
        if (!request.isSecret) Kesh::Log::Info("{0}", Kesh::JsonUtil::SplitJsonErrorString(call->resJsonHeader));
        offset += page.count;
        if (offset < page.total) continue;
        completedCallback(call);
        co_return;
    }
}

static PerRun<uint64_t> turns;
static PerRun<std::unordered_map<const void*, uint64_t>> newest;

uint64_t ServerDataStore::NextTurn() {
    return ++*turns;
}

bool ServerDataStore::IsNewest(const void* record, uint64_t turn) {
    uint64_t& last = (*newest)[record];
    last = std::max(last, turn);
    return last == turn;
}

Routine ServerDataStore::SendAll(std::vector<Part> parts, Action<bool> completedCallback) {
    bool answered = true;
    for (auto& part : parts) {
        answered = false;
        co_await part({this, [&answered](bool success) { answered = success; }});
        if (!answered) break;
    }
    completedCallback(answered);
}

} // namespace Game
