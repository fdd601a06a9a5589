#include "framework/net/RequestGroup.h"

namespace Kesh {

void RequestGroup::Push(RequestBuffer::Param param) {
    mBuffer->Push(param);
    requestList.push_back(std::move(param));
    if (requestList.size() == 1) mBuffer->onRequestRemoved += {this, &RequestGroup::OnRequestRemoved};
}

void RequestGroup::OnRequestRemoved(const RequestBuffer::Param& param, bool) {
    if (std::erase(requestList, param) == 0 || !requestList.empty()) return;
    mBuffer->onRequestRemoved -= {this, &RequestGroup::OnRequestRemoved};
    std::exchange(endAction, nullptr)();
}

void RequestGroup::WaitRequestEmpty(Action<> action) {
    Log::Assert(!action || !endAction, "WaitRequestEmptyを多重に登録しようとしている");
    if (action && requestList.empty())
        action();
    else
        endAction = std::move(action);
}

void RequestGroup::Clear() {
    endAction = nullptr;
    mBuffer->onRequestRemoved -= {this, &RequestGroup::OnRequestRemoved};
    for (auto& param : std::exchange(requestList, {})) mBuffer->Abort(param);
}

} // namespace Kesh
