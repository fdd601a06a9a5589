#include "framework/net/RequestHttpPostAsync.h"
#include "engine/data/EnumNames.h"

namespace Kesh {

void RequestHttpPostAsync::Send(const std::string& url, std::string senddata) {
    Log::Assert(!nowBusy(), "すでに通信中");
    Log::Info("url:{0}", url);
    received.clear();
    message.clear();
    error = RequestHttpErrorType::None;
    watch.Begin();
    request = HttpRequest::PostBytes(url, std::move(senddata), contentType, RequestHttpString::wholeTransfer);
}

bool RequestHttpPostAsync::nowBusy() {
    if (!request) return false;
    watch.HasGrown(request->Progress());
    if (!request->IsDone()) {
        if (watch.Stalled() < connectionTimeout) return true;
        AbortInternal(RequestHttpErrorType::Timeout, Format("Timeout connectionTimeout:{0}", connectionTimeout));
    } else if (!request->Error().empty()) {
        AbortInternal(RequestHttpErrorType::Connection, request->Error());
    } else {
        received = request->Body();
        Log::Info("recvData length:{0}", received.size());
        request = nullptr;
    }
    return false;
}

void RequestHttpPostAsync::AbortInternal(RequestHttpErrorType type, std::string text) {
    if (!request) return;
    Log::Warning("Error type:{0} [msg:{1}]", NameOf(type), text);
    request = nullptr;
    error = type;
    message = std::move(text);
}

} // namespace Kesh
