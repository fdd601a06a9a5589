/*
 * Loads assets as background work and holds them. Each request is counted until its result is
 * taken, so that IsDone turns true even when files fail.
 */
#include "engine/files/ReadAhead.h"
#include "engine/core/Background.h"
#include "engine/core/Report.h"
#include "engine/files/Resources.h"

void ReadAhead::Add(const Shared<AssetSource>& source, const std::string& path, std::type_index kind) {
    if (path.empty() || !_asked.emplace(source.get(), path, kind).second) return;
    ++_missing;
    // Both steps share this: the first fills it, the second takes it. After a FatalError it stays
    // null.
    auto read = std::make_shared<Shared<Asset>>();
    Background::Share(
        [=, self = weak_from_this()] {
            // A weak reference, so that waiting work does not keep the holder alive.
            if (self.expired()) return;
            try {
                *read = Resources::LoadNamed(source, path, kind);
            } catch (const FatalError&) {
            }
        },
        [=, self = weak_from_this()] {
            if (auto held = self.lock()) held->Take(*read);
        });
}

void ReadAhead::Take(const Shared<Asset>& asset) {
    if (asset) _assets.push_back(asset);
    --_missing;
    if (_taken) _taken(asset);
}
