#pragma once
#include "framework/net/RequestBuffer.h"

namespace Kesh {

// Follows some of a buffer's requests, and tells when all of them have left it.
class RequestGroup : public Watched {
public:
    explicit RequestGroup(Ref<RequestBuffer> buffer) : mBuffer(buffer) {}

    void Push(RequestBuffer::Param param);
    void Clear(); // drops them without the callback
    void WaitRequestEmpty(Action<> action);
    void ClearWaitRequestEmpty() { endAction = nullptr; }

    int requestCount() const { return int(requestList.size()); }
    Ref<RequestBuffer> requestBuffer() const { return mBuffer; }

private:
    void OnRequestRemoved(const RequestBuffer::Param& param, bool success);

    std::vector<RequestBuffer::Param> requestList;
    Action<> endAction;
    Ref<RequestBuffer> mBuffer;
};

} // namespace Kesh
