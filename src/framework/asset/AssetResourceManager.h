#pragma once
#include "engine/files/TextFile.h"
#include "framework/asset/AssetHolder.h"

#include <unordered_map>

// The assets of a screen or a service, named by ids within groups. It loads them through a holder, which others may
// share; what no download has comes out of the built-in resources.
class AssetResourceManager : public Watched {
public:
    using AssetHolder = Kesh::Asset::AssetHolder;
    struct Row { // of an asset list; one without an id sets the folder of those after it
        std::string ID, path;
        FIELDS(NoBase, ID, path)
    };
    using AssetList = std::vector<std::pair<std::string, std::string>>; // id and path, in the order of their arrival

    explicit AssetResourceManager(Shared<AssetHolder> holder) : holder(std::move(holder)) {}

    bool IsLoading() const { return holder->nowLoading(); }
    void Clear(); // releases everything that the holder has, for all who share it
    void SetProgress(Action<int, int> progress) { holder->progress = std::move(progress); }
    static void SplitPath(const std::string& path, std::string& container, std::string& filename) {
        AssetHolder::SplitPath(path, container, filename);
    }

    // ---- what is to be loaded; the first path of an id stays. A .prefab means a .template.
    void AddAsset(const std::string& id, const std::string& path, const std::string& group);
    void SetAssetCSV(const std::string& csv_path, const std::string& group); // for every later LoadCSV
    void AddAssetCSV(const std::string& base_path, std::string_view csv, const std::string& group);
    void LoadCSV(Action<> end = nullptr);
    void SetAsset();                        // adds all of it to the holder's next batch
    void StartLoad(Action<> end = nullptr); // waits for its turn when the holder is loading
    const AssetList* GetAssetList(const std::string& group) const;
    std::vector<std::string> GetPaths() const; // of all

    // ---- assets by id or by path. An id that nobody has added gives none; a missing file is an error.
    template <class T> Shared<T> GetAsset(const std::string& id, const std::string& group) const {
        auto path = FindPath(id, group);
        return path ? Found(FindAsset<T>(*path), id) : nullptr;
    }
    template <class T> Shared<T> GetAssetPath(const std::string& path) const { return Found(FindAsset<T>(path), path); }
    // A copy of a template, as an object or as a component of it.
    template <class T> Ref<T> Instantiate(const std::string& id, const std::string& group) const {
        auto path = FindPath(id, group);
        return path ? Found(MakeCopy<T>(*path), id) : nullptr;
    }
    template <class T> Ref<T> InstantiatePath(const std::string& path) const { return Found(MakeCopy<T>(path), path); }

    // ---- the built-in resource for a path; none when it is missing
    template <class T> Shared<T> GetResourcePath(const std::string& path) const {
        return Kesh::Util::ResourceLoad<T>(BuiltInPath(path), false);
    }
    template <class T> Ref<T> GetResourceInstance(const std::string& path) const {
        return Kesh::Util::ResourceInstantiate<T>(BuiltInPath(path), false);
    }

    std::string resources_path; // stands for "/Archive/" among the built-in resources

private:
    struct Group {
        AssetList assets;
        std::unordered_map<std::string, size_t> places; // in `assets`, by id
    };
    const Group* FindGroup(const std::string& name) const;
    const std::string* FindPath(const std::string& id, const std::string& group) const;
    std::string BuiltInPath(std::string path) const;
    void ApplyCSV();

    template <class T> Shared<T> FindAsset(const std::string& path) const {
        auto found = holder->LoadObject<T>(path);
        return found ? found : GetResourcePath<T>(path);
    }
    template <class T> Ref<T> MakeCopy(const std::string& path) const {
        auto made = holder->Instantiate<T>(path);
        return made ? made : GetResourceInstance<T>(path);
    }
    template <class Handle> static Handle Found(Handle obj, const std::string& name) {
        if (!obj) Kesh::Log::Error("obj is null:" + name);
        return obj;
    }

    Shared<AssetHolder> holder;
    std::vector<std::pair<std::string, Group>> item_list;
    std::vector<std::pair<std::string, std::string>> csv_list; // group and path
};
