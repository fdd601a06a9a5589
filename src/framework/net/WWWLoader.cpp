/*
 * Runs one download from a coroutine that looks at the request once a frame, until it is done or
 * its progress has stood still too long. Load starts it, Look judges it, and LoadEnd gives the
 * callback the request, or null after an error. Clear drops the request and the callback together,
 * so nobody is called.
 */
#include "framework/net/WWWLoader.h"
#include "engine/net/Uri.h"
#include "framework/util/UtilEx.h"

namespace Kesh {

static std::string RemoveQueryStringIfFile(const std::string& url) {
    auto uri = Uri::Parse(url);
    return uri && uri->scheme == "file" ? uri->WithQuery("") : url;
}

// The time goes behind a query that is already there: "a=1" becomes "a=1&1700000000". Without a
// query it stands alone.
std::string WWWLoader::AddCacheBusting(const std::string& url) {
    auto uri = Uri::Parse(url);
    if (!uri) return url;
    auto now = int32_t(UtilEx::GetUnixTime(Clock::Local(Clock::Now())));
    return uri->WithQuery((uri->query.empty() ? "" : uri->query + "&") + std::to_string(now));
}

void WWWLoader::Load(const std::string& url, EndAction action) {
    Log::Assert(!loadingFlg, "すでにロード中");
    Clear();
    endAction = std::move(action);
    loadingFlg = true;
    wwwURL = RemoveQueryStringIfFile(url);
    Log::Info("url:{0}", wwwURL);
    request = HttpRequest::Get(wwwURL);
    frameCoroutine.Start(Watch(this));
}

Routine WWWLoader::Watch(Ref<WWWLoader> self) {
    if (!self) co_return;
    self->watch.Begin();
    while (self && self->Look()) co_await NextFrame();
    if (self) self->LoadEnd();
}

bool WWWLoader::Look() {
    if (request->IsDone()) return false;
    if (watch.HasGrown(request->Progress())) {
        onProgress(request->Progress());
        if (!request) return true; // stopped by the one who was told
    }
    if (watch.Stalled() >= timeoutMilliseconds) {
        error = Format("Progress Error {0}", watch.Stalled());
        return false;
    }
    watch.Tell();
    return true;
}

void WWWLoader::LoadEnd() {
    loadingFlg = false;
    // Taken out before the call, with loadingFlg already down: a Load from inside the callback
    // passes the assertion and can set its own endAction.
    auto action = std::exchange(endAction, nullptr);
    if (error.empty()) error = request->Error();
    if (!error.empty()) {
        Log::Warning("ロード失敗 wwwURL:{0} errorMessage:{1}", wwwURL, error);
        request = nullptr;
    }
    action(Shared<HttpRequest>(request));
}

void WWWLoader::Clear() {
    loadingFlg = false;
    request = nullptr;
    endAction = nullptr;
    wwwURL.clear();
    frameCoroutine.Clear();
    error.clear();
}

} // namespace Kesh
