#pragma once
#include "engine/core/Action.h"
#include "engine/files/Asset.h"

class SceneLoad;

namespace Kesh::Asset {
class ContainerLoader;

// Files that are loaded as one: a bundle, or a folder. Each holder of a loaded container adds a reference. When the
// last one is released, the container lets go of what it holds and leaves its loader.
class Container : public Watched {
public:
    using LoadEndAction = Action<bool, const std::string&>; // whether it went well, and else why not

    virtual void Destruct() = 0;
    virtual void LoadStart(const std::string& assetpath, LoadEndAction end) = 0;
    virtual void LoadCancel() = 0; // without a callback
    virtual int GetLoadedSize() = 0;

    // By file name in the container; none when there is no such file, or it is of another kind.
    Shared<::Asset> LoadObject(const std::string& name, std::type_index type);
    struct Place {
        Shared<AssetSource> source; // none for a file that can be no asset
        std::string path;           // without its ending
    };
    virtual Place PlaceOf(const std::string& name) = 0;
    virtual std::optional<std::string> GetString(const std::string& name);
    virtual std::optional<std::string> GetBytes(const std::string& name) { return GetString(name); }
    virtual Shared<SceneLoad> LoadSceneAsync(const std::string& name, bool additive) = 0;

    void AddRef();
    void Release();

    ContainerLoader* containerLoader = nullptr; // the one that made it
    int refCount = 0;
};

} // namespace Kesh::Asset
