#pragma once
#include "framework/frame/UpdateEventListener.h"
#include "framework/log/Log.h"

#include <memory>

namespace Kesh {

// What one owner waits for, each frame asked by a listener that all owners of the kind share. It goes on when the
// owner is dropped. An entry says whether its wait is over in `Pass`; it is gone before its `End` runs.
template <class WaitEntry> class SharedWaits {
public:
    int Start(WaitEntry entry) {
        auto held = waits;
        int serial = listener->AddListener({holdsAll, [held](int serial) { OnPass(held, serial); }});
        waits->emplace(serial, std::make_shared<WaitEntry>(std::move(entry)));
        return serial;
    }
    void Stop(int serial) {
        waits->erase(serial);
        listener->RemoveListener(serial);
    }
    void Clear() {
        for (auto& [serial, entry] : *waits) listener->RemoveListener(serial);
        waits->clear();
    }
    int Count() const { return int(waits->size()); }

protected:
    using Waits = std::map<int, std::shared_ptr<WaitEntry>>;
    std::shared_ptr<Waits> waits = std::make_shared<Waits>();

private:
    static void OnPass(const std::shared_ptr<Waits>& waits, int serial) {
        auto found = waits->find(serial);
        if (found == waits->end()) {
            Log::Warning("Can not find out serial:{0}", serial);
            return listener->RemoveListener(serial);
        }
        auto entry = found->second; // its step may clear the owner
        if (!entry->Pass()) return;
        listener->RemoveListener(serial);
        waits->erase(serial);
        entry->End(serial);
    }

    static inline PerRun<UpdateEventListener> listener;
};

} // namespace Kesh
