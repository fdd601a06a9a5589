#pragma once
#include "engine/core/Shared.h"
#include "framework/net/RequestHttpString.h"

namespace Kesh {

class RequestBuffer;
struct RequestBufferError;

// A request that waits its turn in a RequestBuffer.
class RequestParam : public Watched {
public:
    Ref<RequestBuffer> requestBuffer; // the one that it is in

    virtual std::string GetURL() = 0;
    virtual RequestHttpString::Variables GetVariable() = 0;
    virtual bool Verification(const std::string& recvstring) = 0; // whether the answer will do
    virtual void OnSend() { AssertBuffer(); }
    virtual void OnSuccess() { AssertBuffer(); }
    virtual void OnAbort() { AssertBuffer(); }
    virtual void OnError(const RequestBufferError&) { AssertBuffer(); }

private:
    void AssertBuffer() const;
};

struct RequestBufferError {
    RequestHttpErrorType errorType = RequestHttpErrorType::None; // None: the request refused the answer
    std::string errorMessage;
    Shared<RequestParam> requestParam;
};

} // namespace Kesh
