/*
 * Reads texts by name and counts a container's users. The last Release destroys its contents
 * before the loader drops it.
 */
#include "app/asset/container/Container.h"
#include "app/asset/ContainerLoader.h"
#include "engine/files/TextFile.h"
#include "framework/log/Log.h"

namespace Kesh::Asset {

std::optional<std::string> Container::GetString(const std::string& name) {
    auto file = std::static_pointer_cast<TextFile>(LoadObject(name, typeid(TextFile)));
    return file ? std::optional(file->text) : std::nullopt;
}

void Container::AddRef() {
    Log::Assert(containerLoader, "ContainerLoaderが関連づけられていない");
    ++refCount;
}

void Container::Release() {
    Log::Assert(containerLoader);
    // From 2 the count falls to 1 and nothing else happens; from 1, or if already 0, the container
    // goes.
    if (refCount > 0 && --refCount > 0) return;
    Destruct();
    containerLoader->Remove(*this); // which may be the end of this object
}

} // namespace Kesh::Asset
