#pragma once
#include "engine/scene/SceneLoad.h"
#include "framework/asset/AssetHolder.h"

// A screen that is read while the last one still fades: its scene, and the assets that it is likely to need.
class HeadStart : public Watched {
public:
    HeadStart(std::string scene, bool isBuiltIn, const std::vector<std::string>& assets);
    ~HeadStart() override;

    // The scene, for whoever opens it; none as long as its assets are missing, and when it is another one.
    Shared<SceneLoad> Take(std::string_view scene);

    static std::string PathOf(std::string_view scene) { return "/Archive/Scenes/" + std::string(scene); }

private:
    const std::string _scene;
    Shared<Kesh::Asset::AssetHolder> _holder;
    Shared<SceneLoad> _load;
};
