#pragma once
#include "framework/asset/ContainerLoaderLoadRemain.h"
#include "framework/asset/container/Container.h"
#include "framework/frame/WaitTimerFrame.h"

namespace Kesh::Asset {

enum class LoadEndState : int { Success, Cancel };

// What others may see of the loader, and what they may do after a failure: `Retry`, or clear the holder that asked.
class IContainerLoader {
public:
    Event<const std::string&> onLoadStart;
    Event<LoadEndState, const std::string&> onLoadEnd;
    Event<const std::string&> onRemoved;
    Event<const std::string&, const std::string&> onLoadError; // path and reason; nothing more loads until then
    Event<const std::string&> onRetry;

    virtual ~IContainerLoader() = default;
    virtual bool isError() const = 0;
    virtual int loadRemainCount() = 0;
    virtual int64_t loadRemainSize() = 0;
    virtual int loadQueueSize() const = 0;
    virtual const std::string& currentAssetPath() const = 0;
    virtual void Retry() = 0;
    virtual std::vector<std::string> GetLoadedAssetPaths() const = 0;
};

// Loads all containers of the game, one at a time, the most urgent first, and gives each to everyone who asked for it.
class ContainerLoader : public Watched, public IContainerLoader {
public:
    using QueueEntry = ContainerQueueEntry;
    using LoadEndAction = decltype(QueueEntry::loadEndAction);

    explicit ContainerLoader(ContainerFactory& factory)
        : containerFactory(factory), loadRemain(loadQueue, containerSet, factory) {}

    int AddQueue(const std::string& assetpath, int priority, LoadEndAction action); // calls back in a later frame
    void RemoveQueue(int serial);
    void Remove(Container& container); // called by the container's last release
    void DestroyAllAssetContainer();
    bool IsLoaded(const std::string& path) const { return containerSet.contains(path); }

    bool isError() const override { return errorFlg; }
    int loadRemainCount() override { return loadRemain.GetLoadRemainCount(); }
    int64_t loadRemainSize() override { return loadRemain.GetLoadRemainSize(currentContainer, errorFlg); }
    int loadQueueSize() const override { return int(loadQueue.size()); }
    const std::string& currentAssetPath() const override { return currentPath; }
    void Retry() override;
    std::vector<std::string> GetLoadedAssetPaths() const override;

private:
    void WaitForNext();
    void LoadNextContainers(int serial);
    float ShareOfFrame(const std::string& path) const;
    bool ChooseNext();
    std::string DetectLoadAssetPathFromQueue() const;
    void InvokeEndCallback(const std::string& path, const Shared<Container>& container);
    void StartCurrent();
    void OnCurrentContainerLoadEnd(bool success, std::string message);
    void ForgetCurrent();

    ContainerFactory& containerFactory;
    WaitTimerFrame waitTimerFrame;
    ContainerQueue loadQueue;
    ContainerSet containerSet;
    ContainerLoaderLoadRemain loadRemain;
    Shared<Container> currentContainer; // the one being loaded, or the failed one
    std::string currentPath;
    int nextQueueSerial = 0;
    bool errorFlg = false;
};

} // namespace Kesh::Asset
