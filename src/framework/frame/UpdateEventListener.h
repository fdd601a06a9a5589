#pragma once
#include "engine/core/PerRun.h"
#include "framework/frame/WaitEntries.h"

namespace Kesh {

// Callbacks of each frame, or of each fixed step, in the order in which they were added. It costs nothing while it has
// none.
class UpdateEventListener : public Watched {
public:
    enum class UpdateEventType : int { Update, FixedUpdate };

    explicit UpdateEventListener(UpdateEventType type = UpdateEventType::Update) : updateEventType(type) {}

    int AddListener(Action<int> callback); // its serial, which the callback gets
    void RemoveListener(int serial);
    void Clear();

private:
    void OnUpdate();
    void RegistUpdateEvent();

    static inline PerRun<int> nextSerial;
    WaitEntries<> entries;
    bool registUpdateEventFlg = false;
    UpdateEventType updateEventType;
};

} // namespace Kesh
