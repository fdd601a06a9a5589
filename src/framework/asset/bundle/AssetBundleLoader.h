#pragma once
#include "engine/storage/BundleCache.h"
#include "framework/frame/FrameCoroutine.h"
#include "framework/net/TransferWatch.h"

#include <unordered_map>

namespace Kesh::Asset {

// Fetches one bundle at a time and looks after it each frame. When it stands still for too long, and so does all that
// LoadSoon has begun, it has failed.
class AssetBundleLoader : public Watched {
public:
    using LoadEndAction = Action<const Shared<Bundle>&>; // gets none after a failure

    // Calls back inside the call when the bundle is there already.
    void LoadFromCacheOrDownload(const std::string& url, const std::string& hash, uint32_t crc, LoadEndAction action);
    // Lets another one come meanwhile, so that LoadFromCacheOrDownload has it sooner.
    void LoadSoon(const std::string& url, const std::string& hash, uint32_t crc);
    float ProgressOf(const std::string& url, const std::string& hash) const; // of either
    void LoadFromDownload(const std::string& url, LoadEndAction action);
    void LoadCancel(); // all of it, without a callback

    bool nowLoading() const { return bool(www); }
    float progress() const { return progressValue; }
    const std::string& errorMessage() const { return error; } // of the last load; empty after a success
    bool isCachingFailure() const { return cachingFailed; }   // the bundle came, but the cache did not keep it

    int timeoutMilliseconds = 30000;
    bool cachingCheckOnLoadFromCacheOrDownload = false; // a bundle that the cache did not keep has failed too

private:
    void Start(std::string url, LoadEndAction action);
    static Routine Watch(Ref<AssetBundleLoader> self, bool usecaching, std::string hash);
    std::optional<std::string> Look(bool usecaching, const std::string& hash); // the end, with a text for a failure
    void LoadEnd(const std::string& message);

    Shared<Download<Bundle>> www;
    std::unordered_map<std::string, Shared<Download<Bundle>>> soon; // what LoadSoon has begun, by its address
    FrameCoroutine frameCoroutine;
    LoadEndAction endAction;
    std::string assetBundleURL, error;
    float progressValue = 0;
    bool cachingFailed = false;
    TransferWatch watch;
};

} // namespace Kesh::Asset
