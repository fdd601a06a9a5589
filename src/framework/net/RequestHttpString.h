#pragma once
#include "engine/core/Shared.h"
#include "engine/net/HttpRequest.h"
#include "framework/frame/FrameCoroutine.h"
#include "framework/net/RequestDataConvert.h"
#include "framework/net/TransferWatch.h"

namespace Kesh {

enum class RequestHttpErrorType : int { None, Connection, Timeout, Abort, DataConvertError };

// Posts form variables, one request at a time, and gives the answer as a text, whatever its HTTP status is.
class RequestHttpString : public Watched {
public:
    using Variables = IRequestDataConvert::Variables;
    static constexpr float wholeTransfer = 24 * 3600; // seconds: only one that stands still is given up

    void Send(const std::string& url, const Variables& variable, Action<bool> endaction); // with success
    void Abort();                                                                         // without a callback
    void Clear() { Abort(); }

    bool nowBusy() const { return busy; }
    const std::string& recvString() const { return received; } // empty after a failure
    RequestHttpErrorType errorType() const { return error; }
    const std::string& errorMessage() const { return message; }

    Shared<IRequestDataConvert> requestDataConvert = std::make_shared<RequestDataConvertUTF8>();
    int connectionTimeout = 10000; // milliseconds in which nothing comes

private:
    static Routine Wait(Ref<RequestHttpString> self, std::string url, Variables variable);
    bool IsMoving(const HttpRequest& request);
    void End(const HttpRequest& request);
    void SetError(RequestHttpErrorType type, std::string text);

    FrameCoroutine frameCoroutine;
    TransferWatch watch;
    Action<bool> endAction;
    std::string received, message;
    RequestHttpErrorType error = RequestHttpErrorType::None;
    bool busy = false;
};

} // namespace Kesh
