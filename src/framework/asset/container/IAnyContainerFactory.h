#pragma once
#include "engine/core/Action.h"
#include "engine/files/Asset.h"
#include "engine/storage/BundleCache.h"

namespace Kesh::Asset {
class Container;

// Makes the containers of one kind. Their paths lie below the kind's own root.
class IAnyContainerFactory : public Watched {
public:
    virtual void Ready(Action<bool> action) = 0; // calls back when containers can be loaded, or never will be
    virtual Shared<Container> MakeContainer(const std::string& path) = 0;
    virtual int ContainerSize(const std::string& path) = 0; // in bytes where they are known
    virtual std::vector<std::string> GetDependencyAssetPaths(const std::string& path) { return {}; }
    virtual Shared<BundleCache::Opening> OpenSoon(const std::string& path) { return nullptr; } // in the background
};

} // namespace Kesh::Asset
