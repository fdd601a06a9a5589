#pragma once
#include "framework/asset/ContainerDependency.h"
#include "framework/util/Util.h"

class ReadAhead;
class SoundClip;
class Texture;

namespace Kesh::Asset {

// Assets that are loaded together and stay until the holder is cleared or dropped. Paths begin with "/Archive/"; what
// lies in one container is loaded with it.
class AssetHolder : public Watched {
public:
    AssetHolder(ContainerLoader& loader, ContainerFactory& factory)
        : containerLoader(&loader), containerFactory(factory) {}
    ~AssetHolder() override;

    // ---- loading: collect the paths, then start; nothing can be added until the batch has ended
    void AddLoadAsset(const std::string& path, int priority = 0);
    void StartLoadAsset(Action<> action); // calls back inside the call when everything is there already
    bool nowLoading() const;
    void LoadCancel();
    void Clear();
    void LoadFromAssetHolder(const AssetHolder& src); // shares what the other one has loaded
    // Runs each call as soon as nothing is loading, in their order. Clearing the holder drops the waiting ones.
    void WhenIdle(Action<> call);

    // ---- what is loaded; none when it is missing or of another kind
    template <class T> Shared<T> LoadObject(const std::string& path) const {
        return std::static_pointer_cast<T>(LoadObject(path, typeid(T)));
    }
    Shared<::Asset> LoadObject(const std::string& path, std::type_index type) const;
    template <class T> Ref<T> Instantiate(const std::string& path) const { // a copy of a template
        auto found = LoadObject<Template>(path);
        return found ? Util::Instantiate<T>(found, false) : nullptr;
    }
    std::optional<std::string> GetString(const std::string& path) const;
    std::optional<std::string> GetBytes(const std::string& path) const;
    Shared<SceneLoad> LoadSceneAsync(const std::string& path, bool additive) const;
    Shared<Texture> GetTexture2D(const std::string& path) const;
    Shared<Material> GetMaterial(const std::string& path) const;
    Shared<SoundClip> GetAudioClip(const std::string& path) const;

    // "/A/@B/c.png" is "@B/c.png" in the container "/A/"; without an "@" the container is the file's folder.
    static void SplitPath(const std::string& path, std::string& container, std::string& filename);

    Action<int, int> progress; // containers that are there, and all of the batch

private:
    struct PathEntry {
        std::string assetPath;
        int priority = 0;
    };
    struct Place {
        Shared<Container> container; // none when it is not held
        std::string filename;
    };
    Place Find(const std::string& path) const;
    Shared<Container> GetContainer(const std::string& containerpath) const;
    void OnEntryEnd();
    void InvokeLoadEnd();
    void DecodeFiles();
    void StartWaiting();

    Ref<ContainerLoader> containerLoader;
    ContainerFactory& containerFactory;
    std::vector<Shared<ContainerDependency>> dependencyList;
    std::vector<PathEntry> loadAssetPathList; // the next batch
    std::vector<std::string> filesToDecode;   // of them, what takes long
    Shared<ReadAhead> decoding;               // on their way, when all containers are there
    Action<> loadEnd;
    std::vector<Action<>> waitingCalls;
    int doneCount = 0, batchCount = 0;
};

// All holders that somebody still uses.
class AssetHolderCollection {
public:
    void Add(const Shared<AssetHolder>& holder);
    bool Exists(const Shared<AssetHolder>& holder) const;
    void Clean();
    std::vector<Shared<AssetHolder>> ActiveAssetHolders();
    void Clear() { collection.clear(); }

private:
    std::vector<std::weak_ptr<AssetHolder>> collection;
};

} // namespace Kesh::Asset
