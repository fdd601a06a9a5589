/*
 * Queues requests for containers and works them off from a one-frame timer, with a single slot for
 * the container being loaded. A finished container moves to containerSet, and every queued request
 * for its path is answered together before the timer starts again. A failed one keeps the slot and
 * sets errorFlg, which stops the queue until Retry, or until RemoveQueue takes away the last
 * request for that path.
 */
#include "framework/asset/ContainerLoader.h"
#include "engine/scene/ClassInfo.h"
#include "framework/asset/ContainerFactory.h"
#include "framework/asset/container/AssetPathUtil.h"

#include <algorithm>

namespace Kesh::Asset {

int ContainerLoader::AddQueue(const std::string& assetpath, int priority, LoadEndAction action) {
    Log::Assert(AssetPathUtil::IsAbsoluteDirectory(assetpath), "有効なパスではありません。path:{0}", assetpath);
    int serial = nextQueueSerial++;
    // The opening starts while the request still waits in the queue; ShareOfFrame later checks
    // whether it is done.
    const auto opening = IsLoaded(assetpath) ? nullptr : containerFactory.OpenSoon(assetpath);
    loadQueue.push_back({assetpath, std::move(action), serial, priority, opening});
    loadRemain.SetNeedUpdate();
    WaitForNext();
    return serial;
}

void ContainerLoader::RemoveQueue(int serial) {
    auto entry = std::ranges::find(loadQueue, serial, &QueueEntry::queueSerial);
    Log::Assert(entry != loadQueue.end(), "シリアル値に対応するキューが無い serial:{0}", serial);
    std::string path = entry->assetPath;
    loadQueue.erase(entry);
    loadRemain.SetNeedUpdate();
    // The running load is given up only when it is for this path and no other request wants it.
    if (!currentContainer || currentPath != path || std::ranges::count(loadQueue, path, &QueueEntry::assetPath)) return;

    Log::Info("LoadCancel {0}", path);
    // A failed load has already ended, so there is nothing to cancel; resetting the flag lets the
    // queue move on.
    if (!errorFlg) currentContainer->LoadCancel();
    errorFlg = false;
    ForgetCurrent();
    onLoadEnd(LoadEndState::Cancel, path);
    WaitForNext();
}

void ContainerLoader::WaitForNext() {
    // Restarting the timer merges several requests of one frame into one pass. It also means that
    // AddQueue returns the serial before the callback can come.
    waitTimerFrame.Clear();
    waitTimerFrame.Start(1, {this, &ContainerLoader::LoadNextContainers});
}

// What a container takes of the time that a frame has for them.
float ContainerLoader::ShareOfFrame(const std::string& path) const {
    constexpr float mostOpened = 60, mostBytes = 4'000'000;
    // ChooseNext has just taken the path from the queue, so an entry exists.
    const auto entry = std::ranges::find(loadQueue, path, &QueueEntry::assetPath);
    const bool isOpened = entry->opening && entry->opening->isDone;
    // An opened bundle costs 1/60 of a frame whatever its size. Otherwise a size of 1,000,000
    // costs 0.25, so four of them fill a frame.
    return isOpened ? 1 / mostOpened : float(containerFactory.ContainerSize(path)) / mostBytes;
}

// Bundles out of the cache are there at once, and a screen may need hundreds. One frame takes as many of them as it can
// without a jerk.
void ContainerLoader::LoadNextContainers(int) {
    // Goes on only if the last container ended inside its LoadStart; one still loading or failed
    // holds the slot. The share is tested before a start, so even a container that costs more than
    // 1 gets its turn.
    for (float share = 0; share < 1 && !currentContainer && !errorFlg && ChooseNext();) {
        share += ShareOfFrame(currentPath);
        onLoadStart(currentPath);
        currentContainer = containerFactory.MakeContainer(currentPath);
        // Set before the start, because the load may end inside the call and Remove asserts this
        // link.
        currentContainer->containerLoader = this;
        StartCurrent();
    }
}

// Serves all requests for what is there already. False when no others are left.
bool ContainerLoader::ChooseNext() {
    while (!loadQueue.empty()) {
        currentPath = DetectLoadAssetPathFromQueue();
        auto loaded = containerSet.find(currentPath);
        if (loaded == containerSet.end()) return true;
        // The slot's path is emptied first, so no load seems to be running during the callbacks.
        // The pointer is a copy because a callback may remove the set's entry.
        InvokeEndCallback(std::exchange(currentPath, ""), Shared<Container>(loaded->second));
    }
    return false;
}

// What is there already comes first, then the most urgent, and among equals the one that has waited longest.
std::string ContainerLoader::DetectLoadAssetPathFromQueue() const {
    Log::Assert(!loadQueue.empty(), "キューに要素が無い");
    auto loaded = std::ranges::find_if(loadQueue, [&](auto& entry) { return IsLoaded(entry.assetPath); });
    if (loaded != loadQueue.end()) return loaded->assetPath;
    // max_element returns the first of equals, and new requests are appended: priorities 1, 3, 3
    // give the second entry.
    return std::ranges::max_element(loadQueue, {}, &QueueEntry::priority)->assetPath;
}

void ContainerLoader::InvokeEndCallback(const std::string& path, const Shared<Container>& container) {
    // Holds the container while the callbacks run. If none of them takes a reference, the Release
    // at the end is the last one.
    container->AddRef();
    while (true) {
        // Searches afresh each time, since a callback may add or remove requests. The entry leaves
        // the queue before its action runs, so it can't be served twice.
        auto entry = std::ranges::find(loadQueue, path, &QueueEntry::assetPath);
        if (entry == loadQueue.end()) break;
        auto served = std::move(*entry);
        loadQueue.erase(entry);
        loadRemain.SetNeedUpdate();
        Guard([&] { served.loadEndAction(served.queueSerial, path, container); });
    }
    container->Release();
}

void ContainerLoader::StartCurrent() {
    auto container = currentContainer; // it may end, and be dropped, inside the call
    container->LoadStart(std::string(currentPath), {this, &ContainerLoader::OnCurrentContainerLoadEnd});
}

void ContainerLoader::ForgetCurrent() {
    currentPath.clear();
    currentContainer = nullptr;
}

// The container may go while others hear of its failure, so the message is a copy.
void ContainerLoader::OnCurrentContainerLoadEnd(bool success, std::string message) {
    std::string path = currentPath;
    if (!success) {
        Log::Warning("LoadFailure currentAssetPath:{0} message:{1}", path, message);
        // Set before the event, so that a listener can call Retry right away.
        errorFlg = true;
        return onLoadError(path, message);
    }
    auto container = currentContainer;
    // The slot is freed and the container stored before the callbacks. They then find it loaded,
    // and a RemoveQueue among them doesn't cancel it as the current load.
    ForgetCurrent();
    containerSet[path] = container;
    loadRemain.SetNeedUpdate();
    InvokeEndCallback(path, container);
    onLoadEnd(LoadEndState::Success, path);
    WaitForNext();
}

void ContainerLoader::Retry() {
    if (!errorFlg) return Log::Warning("リトライ対象のContainerは無い");
    Log::Assert(!currentPath.empty(), "currentAssetPathが設定されていない");
    Log::Assert(bool(currentContainer), "currentContainerがnull");
    Log::Info("currentAssetPath:{0}", currentPath);
    // Cleared before the restart, because the same container may fail again inside the call and
    // set it anew.
    errorFlg = false;
    onRetry(std::string(currentPath));
    StartCurrent();
}

void ContainerLoader::Remove(Container& container) {
    Log::Assert(container.containerLoader == this);
    auto entry = std::ranges::find_if(containerSet, [&](auto& entry) { return entry.second.get() == &container; });
    if (entry == containerSet.end())
        Log::Error("管理されていないcontainerを削除しようとしている {0}", ClassInfo::FullNameOf(typeid(container)));
    container.containerLoader = nullptr;
    // Copied because erasing the entry destroys its key. Listeners are told last, when IsLoaded
    // already says false.
    std::string path = entry->first;
    containerSet.erase(entry);
    loadRemain.SetNeedUpdate();
    onRemoved(path);
}

void ContainerLoader::DestroyAllAssetContainer() {
    // The set is emptied first, so listeners find none of the containers loaded. Queued requests
    // stay, but wait until something starts the timer again.
    for (auto& [path, container] : std::exchange(containerSet, {})) {
        container->Destruct();
        onRemoved(path);
    }
    loadRemain.SetNeedUpdate();
    waitTimerFrame.Clear();
}

std::vector<std::string> ContainerLoader::GetLoadedAssetPaths() const {
    std::vector<std::string> paths;
    for (auto& [path, container] : containerSet) paths.push_back(path);
    return paths;
}

} // namespace Kesh::Asset
