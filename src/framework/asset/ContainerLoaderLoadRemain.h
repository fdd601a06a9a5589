#pragma once
#include "engine/storage/BundleCache.h"
#include "framework/asset/container/Container.h"

#include <map>

namespace Kesh::Asset {
class ContainerFactory;

// One request for a container.
struct ContainerQueueEntry {
    std::string assetPath;
    Action<int, const std::string&, const Shared<Container>&> loadEndAction; // gets the serial and the path too
    int queueSerial = 0;
    int priority = 0;
    Shared<BundleCache::Opening> opening; // on its way meanwhile; none when it is not on this device
};
using ContainerQueue = std::vector<ContainerQueueEntry>;
using ContainerSet = std::map<std::string, Shared<Container>>; // by path

// How much the loader still has to load, in containers and in bytes. It looks at the loader's own queue and containers,
// and counts anew only after `SetNeedUpdate`.
class ContainerLoaderLoadRemain {
public:
    ContainerLoaderLoadRemain(const ContainerQueue& queue, const ContainerSet& containers, ContainerFactory& factory)
        : loadQueue(queue), containerSet(containers), containerFactory(factory) {}

    void SetNeedUpdate() { needUpdateFlg = true; }
    int GetLoadRemainCount();
    int64_t GetLoadRemainSize(const Shared<Container>& current, bool errorflg);

private:
    void UpdateNotLoadedContainerSize();

    const ContainerQueue& loadQueue;
    const ContainerSet& containerSet;
    ContainerFactory& containerFactory;
    std::map<std::string, int> notLoadedContainerSize;
    int64_t notLoadedContainerSizeTotal = 0;
    bool needUpdateFlg = false;
};

} // namespace Kesh::Asset
