/*
 * Loads a scene and its likely assets early, and holds the scene back until Take hands it over.
 * The assets come first, and the scene itself begins to load when they are there.
 */
#include "app/scene/HeadStart.h"
#include "framework/asset/AssetResource.h"

HeadStart::HeadStart(std::string scene, bool isBuiltIn, const std::vector<std::string>& assets)
    : _scene(std::move(scene)), _holder(Kesh::Asset::AssetResource::MakeAssetHolder()) {
    constexpr int priority = -1; // what is waited for comes first
    for (auto& path : assets) _holder->AddLoadAsset(path, priority);
    // A scene that is not built in is an asset too, and is read with the others before
    // LoadSceneAsync opens it.
    if (!isBuiltIn) _holder->AddLoadAsset(PathOf(_scene), priority);
    _holder->StartLoadAsset(Action(this, [this, isBuiltIn] {
        _load = isBuiltIn ? SceneLoad::Start(_scene) : _holder->LoadSceneAsync(PathOf(_scene), false);
        if (_load) _load->allowActivation = false;
    }));
}

HeadStart::~HeadStart() {
    // Only a scene that was not taken is cancelled, since Take leaves _load empty.
    if (_load) _load->Cancel();
}

Shared<SceneLoad> HeadStart::Take(std::string_view scene) {
    if (scene != _scene || !_load) return nullptr;
    _load->allowActivation = true;
    return std::exchange(_load, nullptr);
}
