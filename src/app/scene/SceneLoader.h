#pragma once
#include "app/scene/HeadStart.h"
#include "engine/core/PerRun.h"

// Opens the scenes of the screens, one at a time.
class SceneLoader : public Watched {
public:
    static SceneLoader& Get() { return *loader; }

    // Makes the assets ready. When their setting can't be read, the player can try again; false is his no.
    void Initialize(Action<bool> end);
    const Shared<Kesh::Asset::AssetHolder>& holder() const { return _holder; } // shared by all screens; none before

    // Opens a scene as soon as everything is there that the holder has been given, and hands over its view. It takes
    // the place of the open scenes; an additive one stands on top of them, and waits for its turn when the holder is
    // loading.
    template <class T>
    void SceneLoadAsset(const std::string& scene_name, Action<const Ref<T>&> loadend, bool additive = false) {
        const LoadEnd end = Action(holdsAll, [loadend](const Ref<Component>& view) {
            if (!loadend) return;
            const Ref<T> cast = As<T>(view);
            Kesh::Log::Assert(bool(cast), "{0}型へのキャストに失敗しました", ClassInfo::FullNameOf(typeid(T)));
            loadend(cast);
        });
        StartLoad(scene_name, end, additive);
    }
    void LoadCancel(); // and releases what the holder has; nobody is called back

    // The next screen: until it is there, what it is likely to need is read before anybody asks for it.
    void ReadAhead(const std::string& scene_name, const std::vector<std::string>& assets);
    void StopReadingAhead() { _headStart = nullptr; }

    void InvokeSceneLoadEnd(const Ref<Component>& rootobj); // a view says that it is there

private:
    using LoadEnd = Action<const Ref<Component>&>;
    struct Load {
        std::string name;
        bool isBuiltIn = false, additive = false;
        LoadEnd end;
        Shared<SceneLoad> scene = nullptr; // none until the assets are there
    };
    void StartLoad(const std::string& scene_name, LoadEnd loadend, bool additive);
    bool AdoptInitialScene();
    void LoadAssets();
    void OpenScene();
    Routine WaitForScene(Shared<Load> load);

    static PerRun<SceneLoader> loader;
    Shared<Kesh::Asset::AssetHolder> _holder;
    Shared<Load> running; // until the view is there
    Shared<HeadStart> _headStart;

    // The scene with which the game began is open before anybody asks for it.
    std::optional<std::string> initialLoadLevelName; // empty once the first load has been asked for
    Ref<Component> initialSceneRoot;
};
