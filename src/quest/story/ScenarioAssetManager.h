#pragma once
#include "engine/core/PerRun.h"
#include "engine/story/StoryFile.h"
#include "framework/asset/AssetResourceManager.h"

namespace Game {

// What one story shows and plays: it is loaded as a whole, and given out file by file.
class ScenarioAssetManager {
public:
    static constexpr const char* CsvBasePath = "/Archive/Adv/Csv"; // the list of each story's files

    ScenarioAssetManager();
    void LoadAsset(const std::string& startScenario, Action<> action); // in the place of the story before
    void Dispose();
    static void FindAsset(const std::string& fileName, Shared<StoryFile>& asset) {
        asset = std::make_shared<ScenarioAssetFile>(fileName);
    }

private:
    class ScenarioAssetFile : public StoryFile {
    public:
        explicit ScenarioAssetFile(std::string name);
        bool Load() override;
        void Unload() override;

    private:
        std::string fileExt; // ".png"
        std::string loadFilePath;
    };
    static inline PerRun<Shared<AssetResourceManager>> assetResourceManager;
};

} // namespace Game
