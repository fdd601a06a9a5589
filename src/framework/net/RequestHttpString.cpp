#include "framework/net/RequestHttpString.h"

namespace Kesh {

void RequestHttpString::Send(const std::string& url, const Variables& variable, Action<bool> endaction) {
    Log::Assert(!busy, "すでに通信中");
    Log::Assert(bool(requestDataConvert), "requestDataConvertがnull");
    busy = true;
    SetError(RequestHttpErrorType::None, "");
    endAction = std::move(endaction);
    frameCoroutine.Start(Wait(this, url, variable));
}

void RequestHttpString::Abort() {
    if (!busy) return;
    busy = false;
    SetError(RequestHttpErrorType::None, "");
    endAction = nullptr;
    frameCoroutine.Clear();
}

void RequestHttpString::SetError(RequestHttpErrorType type, std::string text) {
    received.clear();
    error = type;
    message = std::move(text);
}

Routine RequestHttpString::Wait(Ref<RequestHttpString> self, std::string url, Variables variable) {
    if (!self) co_return;
    Log::Info("url : {0}", url);
    self->watch.Begin();
    auto request = HttpRequest::Post(url, {variable.begin(), variable.end()}, wholeTransfer);
    while (self && self->IsMoving(*request)) co_await NextFrame();
    if (self) self->End(*request);
}

bool RequestHttpString::IsMoving(const HttpRequest& request) {
    if (request.IsDone()) return false;
    watch.HasGrown(request.Progress());
    if (watch.Stalled() >= connectionTimeout) {
        Log::Warning("Progress Error {0}", watch.Stalled());
        SetError(RequestHttpErrorType::Timeout, Format("Timeout connectionTimeout:{0}", connectionTimeout));
        return false;
    }
    watch.Tell();
    return true;
}

void RequestHttpString::End(const HttpRequest& request) {
    if (error == RequestHttpErrorType::None) {
        if (request.Status() == 0)
            SetError(RequestHttpErrorType::Abort, request.Error());
        else if (auto text = requestDataConvert->RecvDataToString(request.Body()))
            received = *text;
        else
            SetError(RequestHttpErrorType::DataConvertError, "RecvDataToString Error");
    }
    busy = false;
    std::exchange(endAction, nullptr)(error == RequestHttpErrorType::None);
}

} // namespace Kesh
