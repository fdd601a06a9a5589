/*
 * Walks the load queue at most once for each SetNeedUpdate and answers both questions from the
 * sums it kept.
 */
#include "framework/asset/ContainerLoaderLoadRemain.h"
#include "framework/asset/ContainerFactory.h"

namespace Kesh::Asset {

void ContainerLoaderLoadRemain::UpdateNotLoadedContainerSize() {
    if (!std::exchange(needUpdateFlg, false)) return;
    notLoadedContainerSize.clear();
    notLoadedContainerSizeTotal = 0;
    for (auto& entry : loadQueue) {
        const std::string& path = entry.assetPath;
        // A path that is queued twice counts once, and one that already has a container does not
        // count.
        if (notLoadedContainerSize.contains(path) || containerSet.contains(path)) continue;
        int size = containerFactory.ContainerSize(path);
        notLoadedContainerSize[path] = size;
        notLoadedContainerSizeTotal += size;
    }
}

int ContainerLoaderLoadRemain::GetLoadRemainCount() {
    UpdateNotLoadedContainerSize();
    return int(notLoadedContainerSize.size());
}

int64_t ContainerLoaderLoadRemain::GetLoadRemainSize(const Shared<Container>& current, bool errorflg) {
    UpdateNotLoadedContainerSize();
    // With a total of 1000 and 300 loaded of the current container this gives 700; after an error
    // the whole 1000 remains.
    return notLoadedContainerSizeTotal - (current && !errorflg ? current->GetLoadedSize() : 0);
}

} // namespace Kesh::Asset
