#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "framework/frame/WaitEntries.h"

namespace Kesh {

// The same callbacks, bound to one object: they rest while it is hidden and go with it. A derived class runs them out
// of its own frame.
class UpdateEventListenerComponent : public Component {
protected:
    int AddListener(Action<int> callback);
    void RemoveListener(int serial); // a serial that is not held is worth a warning
    void OnListenerUpdate();
    virtual void ClearListener();

private:
    static inline PerRun<int> nextSerial;
    WaitEntries<> entries;
};

} // namespace Kesh
