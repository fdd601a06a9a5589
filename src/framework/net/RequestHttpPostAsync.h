#pragma once
#include "framework/net/RequestHttpString.h"

namespace Kesh {

// Posts bytes as they are, one transfer at a time, without a callback: ask whether it is still busy, then read what
// came. An error status is a failure here.
class RequestHttpPostAsync {
public:
    std::string contentType = "application/x-www-form-urlencoded";
    int connectionTimeout = 10000; // milliseconds in which nothing comes

    void Send(const std::string& url, std::string senddata);
    void Abort() { AbortInternal(RequestHttpErrorType::Abort, "Abort"); }

    bool nowBusy();
    const std::string& recvData() { return Result(received); } // these three when it is not busy
    RequestHttpErrorType errorType() { return Result(error); }
    const std::string& errorMessage() { return Result(message); }

private:
    template <class T> const T& Result(const T& value) {
        Log::Assert(!nowBusy(), "nowBusy");
        return value;
    }
    void AbortInternal(RequestHttpErrorType type, std::string text);

    Shared<HttpRequest> request;
    TransferWatch watch;
    std::string received, message;
    RequestHttpErrorType error = RequestHttpErrorType::None;
};

} // namespace Kesh
