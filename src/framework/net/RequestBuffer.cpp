#include "framework/net/RequestBuffer.h"
#include "engine/data/EnumNames.h"

namespace Kesh {

void RequestParam::AssertBuffer() const {
    Log::Assert(bool(requestBuffer));
}

void RequestBuffer::Push(Param param) {
    Log::Assert(!param->requestBuffer, "すでにこのリクエストはRequestBufferに追加されている");
    param->requestBuffer = this;
    requestList.push_back(param);
    onRequestPushed(param);
    NextRequest();
}

void RequestBuffer::NextRequest() {
    nextRequestWaitTimer.Clear();
    nextRequestWaitTimer.Start(0.01f, {this, &RequestBuffer::OnNextRequest});
}

void RequestBuffer::OnNextRequest(int) {
    if (currentRequest) return;
    Log::Assert(!http.nowBusy(), "requestHttpが動作中");
    if (requestList.empty()) return;
    currentRequest = std::move(requestList.front());
    requestList.pop_front();
    SendCurrentRequest();
}

void RequestBuffer::SendCurrentRequest() {
    currentRequest->OnSend();
    onSend(currentRequest);
    http.Send(currentRequest->GetURL(), currentRequest->GetVariable(), {this, &RequestBuffer::OnEndRequestHttp});
}

void RequestBuffer::OnEndRequestHttp(bool success) {
    if (success && currentRequest->Verification(http.recvString())) {
        Remove(std::exchange(currentRequest, nullptr), true);
        return NextRequest();
    }
    Log::Warning("errorType:{0} errorMessage:{1}", NameOf(http.errorType()), http.errorMessage());
    paused = true;
    const RequestBufferError error{http.errorType(), http.errorMessage(), currentRequest};
    error.requestParam->OnError(error);
    onError(error);
}

void RequestBuffer::Remove(const Param& param, bool success) {
    success ? param->OnSuccess() : param->OnAbort();
    param->requestBuffer = nullptr;
    onRequestRemoved(param, success);
}

bool RequestBuffer::EndPause() {
    if (!paused) {
        Log::Warning("Ignore");
        return false;
    }
    Log::Assert(bool(currentRequest), "currentRequest is null");
    paused = false;
    return true;
}

void RequestBuffer::Retry() {
    if (EndPause()) SendCurrentRequest();
}

void RequestBuffer::RetryAbort() {
    if (EndPause()) Abort(currentRequest);
}

bool RequestBuffer::Abort(Param param) {
    auto waiting = std::ranges::find(requestList, param);
    if (param && param == currentRequest) {
        http.Abort();
        paused = false;
        currentRequest = nullptr;
        Remove(param, false);
        NextRequest();
    } else if (param && waiting != requestList.end()) {
        requestList.erase(waiting);
        Remove(param, false);
    } else {
        Log::Warning(param ? "Abort Failure" : "param is null");
        return false;
    }
    return true;
}

void RequestBuffer::AbortAll() {
    if (currentRequest) Abort(currentRequest);
    Log::Assert(!currentRequest);
    while (!requestList.empty()) Abort(requestList.front());
}

void RequestBuffer::Clear() {
    AbortAll();
    nextRequestWaitTimer.Clear();
    onError.Clear();
    onSend.Clear();
    onRequestRemoved.Clear();
    onRequestPushed.Clear();
}

RequestBuffer::Param RequestBuffer::GetRequestAt(int index) const {
    Log::Assert(index >= 0 && index < requestCount());
    if (!currentRequest) return requestList[size_t(index)];
    return index == 0 ? currentRequest : requestList[size_t(index) - 1];
}

bool RequestBuffer::Exists(const Param& param) const {
    return param && (param == currentRequest || std::ranges::find(requestList, param) != requestList.end());
}

} // namespace Kesh
