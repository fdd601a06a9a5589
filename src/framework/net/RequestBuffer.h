#pragma once
#include "engine/core/Shared.h"
#include "framework/frame/WaitTimerSecond.h"
#include "framework/net/RequestParam.h"

#include <deque>

namespace Kesh {

// Sends requests one at a time, in their order. After a failure it rests until that request is sent again or dropped.
class RequestBuffer : public Watched {
public:
    using Param = Shared<RequestParam>;

    Event<const RequestBufferError&> onError;
    Event<const Param&> onSend, onRequestPushed;
    Event<const Param&, bool> onRequestRemoved; // with success

    void Push(Param param);
    bool Abort(Param param);
    void AbortAll();
    void Clear(); // those who listen go too
    void Retry();
    void RetryAbort();

    int requestCount() const { return int(requestList.size()) + (currentRequest ? 1 : 0); }
    Param GetRequestAt(int index) const; // the one that is being sent comes first
    bool Exists(const Param& param) const;
    bool isPause() const { return paused; }
    const RequestHttpString& requestHttp() const { return http; }

private:
    void NextRequest();
    void OnNextRequest(int);
    void SendCurrentRequest();
    void OnEndRequestHttp(bool success);
    bool EndPause();
    void Remove(const Param& param, bool success);

    std::deque<Param> requestList; // those that wait
    Param currentRequest;
    WaitTimerSecond nextRequestWaitTimer;
    RequestHttpString http;
    bool paused = false;
};

} // namespace Kesh
