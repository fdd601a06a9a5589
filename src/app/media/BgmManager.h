#pragma once
#include "engine/core/PerRun.h"
#include "framework/asset/AssetResourceManager.h"

// The music of the screens outside battles. It stays loaded when the screen changes, and a screen that asks for what is
// playing already lets it play on.
class BgmManager {
public:
    static void Init(); // drops all music; the title screen calls it before anybody else
    static void Add(const std::string& strID, const std::string& strFolderPath, const std::string& strFileName);
    static void Add(const std::string& strID); // a piece that several screens have, from its usual place
    static void StartLoad(Action<> endCallback = nullptr);
    static void Play(const std::string& strID); // once it is loaded; of several the last one
    static void Clear();

    // That of the title, which the tutorial lets play on. It ships with the game and needs nothing of the above.
    static void PlayTitle();

private:
    static void PlayLoaded(const std::string& strID);

    static inline PerRun<Shared<Kesh::Asset::AssetHolder>> holder;
    static inline PerRun<Shared<AssetResourceManager>> assetBgmResourceManager;
    static inline PerRun<std::string> wantedID;
};
