/*
 * Runs one main download, held in www, beside those that LoadSoon has begun. Start resets the
 * state, and Watch then calls Look once a frame until it gives a text: an empty one for success, a
 * message for failure. LoadEnd keeps that text as the error and hands over the bundle. Whether www
 * is set also tells if a load is running, so it has to be let go before the next Start.
 */
#include "framework/asset/bundle/AssetBundleLoader.h"
#include "engine/net/Uri.h"
#include "engine/time/Random.h"

namespace Kesh::Asset {

// No cache between the game and its content host may answer with an older file.
static std::string AddQuery(const std::string& url, const std::string& query) {
    // "host/a" with the query "12" becomes "host/a?12"; a local file keeps its address.
    auto uri = Uri::Parse(url);
    return uri && uri->scheme == "file" ? url : url + "?" + query;
}

static bool HasFailed(const Download<Bundle>& load) {
    return load.IsDone() && !load.Result();
}

void AssetBundleLoader::LoadFromCacheOrDownload(
    const std::string& url, const std::string& hash, uint32_t crc, LoadEndAction action) {
    Start(AddQuery(url, hash), std::move(action));
    // Taken out of the map, so that Look does not add its progress twice. One that has failed is
    // dropped and begun anew.
    const auto begun = soon.extract(assetBundleURL);
    www = begun && !HasFailed(*begun.mapped()) ? begun.mapped() : BundleCache::Load(assetBundleURL, hash, crc);
    // Look gives nothing until the download is done, so this relies on a download with a result
    // being done.
    if (www->Result()) return LoadEnd(*Look(true, hash));
    frameCoroutine.Start(Watch(this, true, hash));
}

void AssetBundleLoader::LoadSoon(const std::string& url, const std::string& hash, uint32_t crc) {
    const std::string address = AddQuery(url, hash);
    // A second call for the same address keeps the first download, even a failed one.
    if (!soon.contains(address)) soon[address] = BundleCache::Load(address, hash, crc);
}

float AssetBundleLoader::ProgressOf(const std::string& url, const std::string& hash) const {
    const std::string address = AddQuery(url, hash);
    const auto begun = soon.find(address);
    // The address carries the hash just as in LoadFromCacheOrDownload, so the two can be compared.
    // Unknown and failed downloads count as 0.
    const auto load = address == assetBundleURL ? www : begun == soon.end() ? nullptr : begun->second;
    return !load || HasFailed(*load) ? 0 : load->Progress();
}

void AssetBundleLoader::LoadFromDownload(const std::string& url, LoadEndAction action) {
    // A random number stands where the hash would be, so that repeated loads seldom share an
    // address: a fraction of 0.5 gives "5000".
    Start(AddQuery(url, std::to_string(int(Random::Fraction() * 10000))), std::move(action));
    www = BundleCache::LoadPastCache(assetBundleURL);
    frameCoroutine.Start(Watch(this, false, ""));
}

void AssetBundleLoader::Start(std::string url, LoadEndAction action) {
    Log::Assert(!nowLoading(), "すでにロード中");
    error.clear();
    endAction = std::move(action);
    assetBundleURL = std::move(url);
    Log::Info("url:{0}", assetBundleURL);
    progressValue = 0;
    cachingFailed = false;
}

// The hash is taken by value because the coroutine can outlive the string of its caller.
Routine AssetBundleLoader::Watch(Ref<AssetBundleLoader> self, bool usecaching, std::string hash) {
    if (!self) co_return;
    self->watch.Begin();
    while (usecaching && !BundleCache::IsReady()) co_await NextFrame();
    // Asked again after each wait, as the loader may be gone by the next frame.
    while (self) {
        if (auto end = self->Look(usecaching, hash)) {
            self->LoadEnd(*end);
            co_return;
        }
        co_await NextFrame();
    }
}

std::optional<std::string> AssetBundleLoader::Look(bool usecaching, const std::string& hash) {
    if (www->IsDone()) {
        // The cache is asked only after a download without an error, and only when both caching
        // and the check are on.
        cachingFailed = www->Error().empty() && cachingCheckOnLoadFromCacheOrDownload && usecaching &&
                        !BundleCache::MarkUsed(assetBundleURL, hash);
        if (cachingFailed) return Format("Caching Failure url:{0}", assetBundleURL);
        progressValue = 1;
        if (www->Result()) return "";
        return Format("AssetBundle Load Failure assetBundleURL:{0} error:{1}", assetBundleURL,
            www->Error().empty() ? "(null)" : www->Error());
    }
    progressValue = www->Progress();
    float all = progressValue; // on a slow line, one may stand still while others move
    // If the main download stays at 0.4 while another goes from 0.1 to 0.2, the sum still grows
    // from 0.5 to 0.6.
    for (auto& [address, other] : soon) all += other->Progress();
    watch.HasGrown(all);
    const int stalled = int(watch.Stalled());
    // At the default limit, 29999 goes on and 30000 ends the load. Finished downloads stay in the
    // map for later loads.
    if (stalled >= timeoutMilliseconds) {
        std::erase_if(soon, [](auto& begun) { return !begun.second->IsDone(); }); // the line has died for all of them
        return Format("Progress Error {0} url:{1}", stalled, assetBundleURL);
    }
    if (watch.IsTimeToTell()) Log::Info("progress:{0} stoptime:{1}", progressValue, stalled);
    return std::nullopt;
}

void AssetBundleLoader::LoadEnd(const std::string& message) {
    error = message;
    if (!message.empty()) Log::Warning("LoadFailure assetBundleURL:{0} errorMessage:{1}", assetBundleURL, message);
    // The bundle is taken before www is let go, and all is reset before the callback, which may
    // then start the next load at once.
    auto bundle = message.empty() ? www->Result() : nullptr;
    www = nullptr;
    assetBundleURL.clear();
    std::exchange(endAction, nullptr)(bundle);
}

void AssetBundleLoader::LoadCancel() {
    // Stands before the check because these downloads can run without a main one.
    soon.clear();
    if (!nowLoading()) return;
    www = nullptr;
    Log::Warning("Dispose");
    endAction = nullptr;
    assetBundleURL.clear();
    progressValue = 0;
    // Otherwise Watch would go on to Look, which uses www without a check.
    frameCoroutine.Clear();
}

} // namespace Kesh::Asset
