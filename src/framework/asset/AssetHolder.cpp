/*
 * Splits paths into a container and a name inside it, loads the containers in batches, and answers
 * lookups from those it holds. AddLoadAsset gathers a batch and StartLoadAsset gives each
 * container an entry in dependencyList; when the last one ends, DecodeFiles runs, then
 * InvokeLoadEnd calls back and releases the calls that waited. Lookups start no loading: they
 * search dependencyList and give nothing for a container that isn't there. The collection at the
 * end holds its holders weakly, so it keeps none of them alive.
 */
#include "framework/asset/AssetHolder.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Material.h"
#include "engine/files/ReadAhead.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundClip.h"
#include "framework/asset/ContainerFactory.h"
#include "framework/asset/container/AssetPathUtil.h"

#include <algorithm>

namespace Kesh::Asset {

AssetHolder::~AssetHolder() {
    if (!containerLoader || Scenes::Tops().empty()) return; // the game has ended, and all containers go with it
    Clear();
}

// ---- loading
// Of what takes long to decode.
static const std::type_info* KindToDecode(std::string_view path) {
    if (path.ends_with(".png") || path.ends_with(".jpg")) return &typeid(Sprite);
    if (path.ends_with(".wav")) return &typeid(SoundClip);
    return path.ends_with(".spriteatlas") ? &typeid(Atlas) : nullptr;
}

void AssetHolder::AddLoadAsset(const std::string& path, int priority) {
    Log::Assert(!nowLoading(), "ロード中です");
    Log::Assert(AssetPathUtil::IsAbsolutePath(path), "\"/\"から始まるパスを指定してください path:{0}", path);
    std::string container, filename;
    SplitPath(containerFactory.PathConvert(path), container, filename);
    // Noted even when the container is held already: the file is then decoded along with a batch
    // that loads other containers.
    if (KindToDecode(path)) filesToDecode.push_back(path);
    if (GetContainer(container)) return;
    // Each container is listed once, with the highest priority asked for: 0, 5 and 2 for files of
    // the same folder give 5.
    auto known = std::ranges::find(loadAssetPathList, container, &PathEntry::assetPath);
    if (known == loadAssetPathList.end())
        loadAssetPathList.push_back({container, priority});
    else
        known->priority = std::max(known->priority, priority);
}

void AssetHolder::StartLoadAsset(Action<> action) {
    Log::Assert(!nowLoading(), "ロード中です");
    loadEnd = std::move(action);
    auto records = std::exchange(loadAssetPathList, {});
    // A container may have come since it was added, for instance through LoadFromAssetHolder.
    std::erase_if(records, [&](auto& record) { return bool(GetContainer(record.assetPath)); });
    // With nothing to load the list of files to decode is dropped too, and the callback runs
    // inside this call.
    if (records.empty()) return InvokeLoadEnd();
    doneCount = 0;
    batchCount = int(records.size());
    progress(0, batchCount);
    for (auto& [path, priority] : records) {
        auto entry = std::make_shared<ContainerDependency>(*containerLoader, containerFactory);
        // In the list before it loads, because nowLoading looks only there for containers on their
        // way.
        dependencyList.push_back(entry);
        entry->Load(path, priority, {this, &AssetHolder::OnEntryEnd});
    }
}

void AssetHolder::OnEntryEnd() {
    progress(++doneCount, batchCount);
    if (!nowLoading()) DecodeFiles();
}

// Decodes the files before anybody hears that they are loaded: else it would hold up the frame in which they are shown.
void AssetHolder::DecodeFiles() {
    // While this is set nowLoading stays true, so nothing can be added between the last container
    // and the end of the decoding.
    decoding = std::make_shared<ReadAhead>([this](const Shared<::Asset>&) {
        if (decoding->IsDone()) InvokeLoadEnd();
    });
    // Files whose container did not come are passed over, so a failed container does not keep the
    // batch from ending.
    for (auto& path : std::exchange(filesToDecode, {}))
        if (auto [container, filename] = Find(path); container) {
            auto place = container->PlaceOf(filename);
            if (place.source) decoding->Add(place.source, place.path, *KindToDecode(path));
        }
    // With no file to decode the callback above never runs, so the end has to be told here.
    if (decoding->IsDone()) InvokeLoadEnd();
}

void AssetHolder::InvokeLoadEnd() {
    // This makes nowLoading false before the callback, which may therefore add paths and start the
    // next batch.
    decoding = nullptr;
    filesToDecode.clear();
    Ref<AssetHolder> self = this; // the callback may drop the holder
    // The action is taken out before it runs, so one that the callback sets for a new batch is
    // kept.
    Guard([&] { std::exchange(loadEnd, nullptr)(); });
    if (self) StartWaiting();
}

void AssetHolder::WhenIdle(Action<> call) {
    // Runs at once only if no earlier call waits; otherwise it would overtake that one.
    if (!nowLoading() && waitingCalls.empty()) return call();
    waitingCalls.push_back(std::move(call));
    StartWaiting();
}

void AssetHolder::StartWaiting() {
    Ref<AssetHolder> self = this;
    // Tested again after each call, since a call may start a batch or drop the holder. If the
    // first of three starts a batch, the other two stay until InvokeLoadEnd comes back here.
    while (self && !nowLoading() && !waitingCalls.empty()) {
        auto next = waitingCalls.front();
        // Taken out before it runs, so a WhenIdle from inside the call doesn't run it a second
        // time.
        waitingCalls.erase(waitingCalls.begin());
        Guard(next);
    }
}

bool AssetHolder::nowLoading() const {
    return decoding || std::ranges::any_of(dependencyList, [](auto& entry) { return entry->nowLoading(); });
}

// Drops only what is still on its way: containers that have arrived stay usable. Neither the end
// callback nor the waiting calls run.
void AssetHolder::LoadCancel() {
    if (!nowLoading()) return;
    decoding = nullptr;
    loadEnd = nullptr;
    waitingCalls.clear();
    std::erase_if(dependencyList, [](auto& entry) {
        bool wasLoading = entry->nowLoading();
        if (wasLoading) Guard([&] { entry->Clear(); });
        return wasLoading;
    });
}

// One that fails keeps none of the others, and no error leaves the destructor.
void AssetHolder::Clear() {
    // The list is emptied first, so a lookup made while the entries are cleared finds nothing.
    for (auto& entry : std::exchange(dependencyList, {})) Guard([&] { entry->Clear(); });
    loadAssetPathList.clear();
    filesToDecode.clear();
    decoding = nullptr;
    loadEnd = nullptr;
    waitingCalls.clear();
}

void AssetHolder::LoadFromAssetHolder(const AssetHolder& src) {
    Log::Assert(!nowLoading(), "ロード中です");
    if (&src == this) return;
    for (auto& theirs : src.dependencyList) {
        // What this holder has already is not taken twice. The rest gets entries of its own, so
        // that each holder clears only its own.
        if (GetContainer(theirs->assetPath())) continue;
        auto entry = std::make_shared<ContainerDependency>(*containerLoader, containerFactory);
        entry->LoadFromContainerDependency(*theirs);
        dependencyList.push_back(entry);
    }
}

// ---- what is loaded
void AssetHolder::SplitPath(const std::string& path, std::string& container, std::string& filename) {
    // The first match counts: "/A/@B/@C/d.png" gives the container "/A/" and the name
    // "@B/@C/d.png". The slash stays with the container.
    size_t inner = path.find("/@");
    if (inner != path.npos) {
        container = path.substr(0, inner + 1);
        filename = path.substr(inner + 1);
    } else if (AssetPathUtil::IsDirectory(path)) {
        container = path;
        filename.clear();
    } else {
        container = AssetPathUtil::GetDirectory(path);
        filename = AssetPathUtil::GetFileName(path);
    }
}

Shared<Container> AssetHolder::GetContainer(const std::string& containerpath) const {
    for (auto& entry : dependencyList)
        if (auto found = entry->GetContainer(containerpath)) return found;
    return nullptr;
}

AssetHolder::Place AssetHolder::Find(const std::string& path) const {
    std::string container, filename;
    SplitPath(containerFactory.PathConvert(path), container, filename);
    return {GetContainer(container), filename};
}

// The type goes along to the container because the template that calls this casts the result
// without a check of its own.
Shared<::Asset> AssetHolder::LoadObject(const std::string& path, std::type_index type) const {
    auto [container, filename] = Find(path);
    return container ? container->LoadObject(filename, type) : nullptr;
}

std::optional<std::string> AssetHolder::GetString(const std::string& path) const {
    auto [container, filename] = Find(path);
    return container ? container->GetString(filename) : std::nullopt;
}

std::optional<std::string> AssetHolder::GetBytes(const std::string& path) const {
    auto [container, filename] = Find(path);
    return container ? container->GetBytes(filename) : std::nullopt;
}

Shared<SceneLoad> AssetHolder::LoadSceneAsync(const std::string& path, bool additive) const {
    auto [container, filename] = Find(path);
    return container ? container->LoadSceneAsync(filename, additive) : nullptr;
}

Shared<Texture> AssetHolder::GetTexture2D(const std::string& path) const {
    return LoadObject<Texture>(path);
}
Shared<Material> AssetHolder::GetMaterial(const std::string& path) const {
    return LoadObject<Material>(path);
}
Shared<SoundClip> AssetHolder::GetAudioClip(const std::string& path) const {
    return LoadObject<SoundClip>(path);
}

// ---- all holders
void AssetHolderCollection::Add(const Shared<AssetHolder>& holder) {
    if (!holder || Exists(holder)) return;
    // Sweeping at each new holder keeps the list from growing with those that are gone.
    Clean();
    collection.push_back(holder);
}

bool AssetHolderCollection::Exists(const Shared<AssetHolder>& holder) const {
    return holder && std::ranges::any_of(collection, [&](auto& known) { return known.lock() == holder; });
}

void AssetHolderCollection::Clean() {
    std::erase_if(collection, [](auto& known) { return known.expired(); });
}

// The result owns the holders, so none of them can go while the caller walks through it.
std::vector<Shared<AssetHolder>> AssetHolderCollection::ActiveAssetHolders() {
    std::vector<Shared<AssetHolder>> holders;
    for (auto& known : collection)
        if (auto holder = known.lock()) holders.push_back(holder);
    return holders;
}

} // namespace Kesh::Asset
