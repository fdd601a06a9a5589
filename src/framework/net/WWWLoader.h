#pragma once
#include "engine/net/HttpRequest.h"
#include "framework/frame/FrameCoroutine.h"
#include "framework/net/TransferWatch.h"

namespace Kesh {

// Downloads one plain file at a time, and calls back once with the finished request or with none. A transfer that
// stands still for too long has failed.
class WWWLoader : public Watched {
public:
    using EndAction = Action<const Shared<HttpRequest>&>;

    void Load(const std::string& url, EndAction action);
    void LoadCacheBusting(const std::string& url, EndAction action) { Load(AddCacheBusting(url), std::move(action)); }
    void Clear(); // without a callback
    static std::string AddCacheBusting(const std::string& url);

    const Shared<HttpRequest>& www() const { return request; }
    const std::string& errorMessage() const { return error; } // of the last download; empty after a success
    bool nowLoading() const { return loadingFlg; }

    Event<float> onProgress;
    int timeoutMilliseconds = 30000;

private:
    static Routine Watch(Ref<WWWLoader> self);
    bool Look(); // false when the download has ended
    void LoadEnd();

    FrameCoroutine frameCoroutine;
    Shared<HttpRequest> request;
    EndAction endAction;
    std::string wwwURL, error;
    bool loadingFlg = false;
    TransferWatch watch;
};

} // namespace Kesh
