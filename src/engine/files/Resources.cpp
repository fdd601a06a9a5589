/*
 * Finds assets by path and kind, reads them through the reader of that kind, and shares each one
 * for as long as it lives. A source remembers its assets weakly, and while it is open also holds
 * them, so closing or freeing drops only the hold. LoadNamed looks in the given source first and
 * then in the built-in one. The lock of a source guards its tables but is not held while a file is
 * read.
 */
#include "engine/files/Resources.h"
#include "engine/core/Report.h"

#include <filesystem>
#include <fstream>

static Shared<AssetSource> builtIn;

void Resources::SetBuiltIn(Shared<AssetSource> source) {
    // Closing comes before the reopening below, so setting the same source again empties its hold
    // and leaves it open.
    if (builtIn) Close(*builtIn);
    builtIn = std::move(source);
    if (builtIn) builtIn->_isOpen = true;
}
const Shared<AssetSource>& Resources::BuiltIn() {
    return builtIn;
}

Shared<Asset> Resources::Load(std::string_view path, std::type_index kind) {
    return LoadFrom(builtIn, path, kind);
}

static Shared<Asset> Read(const AssetKinds::Kind& kind, const AssetFile& file) {
    try {
        return kind.read(file);
    } catch (const FatalError& error) {
        throw FatalError(file.name + file.ending + ": " + error.what());
    }
}

Shared<Asset> Resources::LoadFrom(const Shared<AssetSource>& source, std::string_view path, std::type_index kind) {
    auto* known = AssetKinds::Find(kind);
    // Comes before the check for an empty path: an unknown kind is an error even then.
    if (!known) throw FatalError("nothing reads files of this kind: " + std::string(path));
    if (!source || path.empty()) return nullptr;
    std::pair key(std::string(path), kind);
    {
        // Held for the lookup only. Two threads may therefore both miss and read the same file,
        // which is settled below.
        std::lock_guard guard(source->_lock);
        if (auto found = source->_loaded.find(key); found != source->_loaded.end())
            if (auto asset = found->second.asset.lock()) return asset;
    }
    // The first ending that the source has decides; the others are not tried, even if reading it
    // fails.
    for (auto& ending : known->endings) {
        auto bytes = source->Read(key.first + ending);
        if (!bytes) continue;
        auto asset = Read(*known, {key.first, ending, std::move(*bytes), source});
        // Name and source are set before the asset enters the table, where other threads can find
        // it.
        asset->name = key.first;
        asset->_source = source;
        std::lock_guard guard(source->_lock);
        auto& loaded = source->_loaded[std::move(key)];
        if (auto first = loaded.asset.lock()) return first; // another thread was faster
        // A closed source gets only the weak reference, so the asset lives as long as its users
        // hold it.
        loaded = {asset, source->_isOpen ? asset : nullptr};
        return asset;
    }
    return nullptr;
}

// A downloaded scene names hundreds of built-in files: where they are is found out once.
Shared<Asset> Resources::LoadNamed(const Shared<AssetSource>& source, std::string_view path, std::type_index kind) {
    const AssetSource::Key key(path, kind);
    const bool hasOwn = source && source != builtIn;
    if (hasOwn) {
        std::lock_guard guard(source->_lock);
        if (auto known = source->_builtIn.find(key); known != source->_builtIn.end())
            if (auto asset = known->second.lock()) return asset;
    }
    auto found = LoadFrom(source, path, kind);
    if (!found && hasOwn && (found = Load(path, kind))) {
        std::lock_guard guard(source->_lock);
        // Remembered weakly: once the asset is gone, the next call searches again.
        source->_builtIn[key] = found;
    }
    if (!found) throw FatalError("there is no \"" + key.first + "\" of that kind");
    return found;
}

void Resources::FreeUnused() {
    if (!builtIn) return;
    std::lock_guard guard(builtIn->_lock);
    // A count of 1 is the source's own hold, 0 an asset already gone. It repeats until nothing is
    // erased, since a dropped asset may have held another: if A holds B, B can go only in the
    // round after A or later.
    while (std::erase_if(builtIn->_loaded, [](auto& entry) { return entry.second.asset.use_count() <= 1; })) {
    }
}

void Resources::Free(const Asset& asset) {
    auto source = asset._source.lock();
    if (!source) return;
    Shared<Asset> freed; // only after the lock, as below
    // Locked after `freed` is declared, so it is unlocked before `freed` lets go of the asset.
    std::lock_guard guard(source->_lock);
    for (auto& [key, loaded] : source->_loaded)
        if (loaded.held.get() == &asset) freed = std::move(loaded.held);
}

void Resources::Close(AssetSource& source) {
    std::vector<Shared<Asset>> freed; // only after the lock: the last one may end the source
    std::lock_guard guard(source._lock);
    source._isOpen = false;
    // The weak references stay, so LoadFrom still finds assets that are in use.
    for (auto& [key, loaded] : source._loaded) freed.push_back(std::move(loaded.held));
}

static bool LeadsOut(std::string_view path) {
    // Goes from slash to slash: "a/../b" is refused at its second part, while "a..b" is an
    // ordinary name.
    for (size_t from = 0; from <= path.size();) {
        size_t to = std::min(path.find('/', from), path.size());
        if (path.substr(from, to - from) == "..") return true;
        from = to + 1;
    }
    return path.starts_with('/') || path.find('\0') != path.npos;
}

std::optional<std::string> FolderSource::Read(const std::string& path) {
    if (!Has(path)) return std::nullopt;
    std::ifstream file(_folder + "/" + path, std::ios::binary | std::ios::ate);
    // The file is opened at its end, so the position is its size.
    std::string bytes(file ? size_t(file.tellg()) : 0, '\0');
    // Fails too when the file could not be opened. An empty file gives an empty string, not none.
    if (!file.seekg(0).read(bytes.data(), std::streamsize(bytes.size()))) return std::nullopt;
    return bytes;
}

bool FolderSource::Has(const std::string& path) {
    std::error_code error;
    // With the error code, a path that cannot be looked up counts as missing and throws nothing.
    return !LeadsOut(path) && std::filesystem::is_regular_file(_folder + "/" + path, error);
}
