#pragma once
#include "app/asset/AssetHolder.h"
#include "engine/core/PerRun.h"

// What screens are loaded with.
class SceneLoader : public Watched {
public:
    static SceneLoader& Get() { return *loader; }

    // Makes the assets ready. When their setting can't be read, the player can try again; false is his no.
    void Initialize(Action<bool> end);
    const Shared<Kesh::Asset::AssetHolder>& holder() const { return _holder; } // shared by all screens; none before

private:
    static PerRun<SceneLoader> loader;
    Shared<Kesh::Asset::AssetHolder> _holder;
};
