#pragma once
#include "app/loading/CoverTask.h"
#include "framework/asset/AssetResourceManager.h"

// The loading screen with tips, on the way into a battle.
class NowLoadingTask : public CoverTask {
public:
    NowLoadingTask();
    const Shared<AssetResourceManager> assetResourceManager;

    void OnReady(Info info) override;

private:
    void OnLoaded();
    void AddTips();
};
