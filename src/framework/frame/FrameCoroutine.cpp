#include "framework/frame/FrameCoroutine.h"

namespace Kesh {

int FrameCoroutine::Start(Routine routine) {
    return SharedWaits::Start({std::move(routine)});
}

void FrameCoroutine::Stop(const Routine& routine) {
    auto found = std::ranges::find_if(*waits, [&](auto& wait) { return wait.second->routine == routine; });
    if (found != waits->end()) SharedWaits::Stop(found->first);
}

} // namespace Kesh
