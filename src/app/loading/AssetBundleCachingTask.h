#pragma once
#include "app/loading/CoverTask.h"
#include "framework/asset/AssetBundleCaching.h"

// Downloads everything that is not on this device yet, then leads on. Each way into the game passes here.
class AssetBundleCachingTask : public CoverTask {
public:
    AssetBundleCachingTask();

    void OnReady(Info info) override;
    void OnOpening(Info info) override;
    void OnSwitched(Info info) override;
    void OnExit(Info info) override;

private:
    using DownloadStatus = Kesh::Asset::AssetBundleCaching::DownloadStatus;
    void OnCollected();
    void ShowDownloadConfirm();
    std::string NeedFreeSpaceString() const;
    void StartAssetBundleCaching();
    void OnCollectedAgain();
    void OnEndAssetBundleCaching(DownloadStatus status);
    void ShowDownloadErrorMessage(const std::string& text);
    void TryAgain();
    void GoOn();

    const Shared<Kesh::Asset::AssetBundleCaching> assetBundleCaching;
    Tween pause;
};
