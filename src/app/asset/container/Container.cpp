#include "app/asset/container/Container.h"

#include "app/asset/ContainerLoader.h"
#include "framework/log/Log.h"

namespace Kesh::Asset {

void Container::AddRef() {
    Log::Assert(containerLoader, "ContainerLoaderが関連づけられていない");
    ++refCount;
}

void Container::Release() {
    Log::Assert(containerLoader);
    if (refCount > 0 && --refCount > 0) return;
    Destruct();
    containerLoader->Remove(*this); // which may be the end of this object
}

} // namespace Kesh::Asset
