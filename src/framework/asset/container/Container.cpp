/*
 * Loads assets from the place that PlaceOf names and counts the container's users, so that the
 * last Release takes it out of its loader.
 */
#include "framework/asset/container/Container.h"
#include "engine/files/Resources.h"
#include "engine/files/TextFile.h"
#include "framework/asset/ContainerLoader.h"
#include "framework/log/Log.h"

namespace Kesh::Asset {

Shared<::Asset> Container::LoadObject(const std::string& name, std::type_index type) {
    const auto [source, path] = PlaceOf(name);
    return Resources::LoadFrom(source, path, type);
}

std::optional<std::string> Container::GetString(const std::string& name) {
    // The cast does not check the type; it relies on LoadFrom giving the kind that was asked for,
    // or none.
    auto file = std::static_pointer_cast<TextFile>(LoadObject(name, typeid(TextFile)));
    return file ? std::optional(file->text) : std::nullopt;
}

void Container::AddRef() {
    Log::Assert(containerLoader, "ContainerLoaderが関連づけられていない");
    ++refCount;
}

void Container::Release() {
    Log::Assert(containerLoader);
    // A count of 2 drops to 1 and returns; 1 drops to 0 and goes on, as does a count that was 0
    // already.
    if (refCount > 0 && --refCount > 0) return;
    Destruct();
    containerLoader->Remove(*this); // which may be the end of this object
}

} // namespace Kesh::Asset
