/*
 * Keeps one reader for each asset type, in a table filled while the program starts.
 */
#include "engine/files/Asset.h"

#include <unordered_map>

static auto& Kinds() {
    // Made at the first call, because static initialisers of other files may add kinds before this
    // file's own run.
    static std::unordered_map<std::type_index, AssetKinds::Kind> kinds;
    return kinds;
}

bool AssetKinds::Add(std::type_index type, Kind kind) {
    return Kinds().insert_or_assign(type, std::move(kind)).second;
}

const AssetKinds::Kind* AssetKinds::Find(std::type_index type) {
    auto found = Kinds().find(type);
    return found == Kinds().end() ? nullptr : &found->second;
}
