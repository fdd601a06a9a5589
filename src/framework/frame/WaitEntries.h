#pragma once
#include "engine/core/Action.h"

#include <algorithm>
#include <map>
#include <vector>

namespace Kesh {

struct WaitEntry {
    int serial = 0;
    bool enabled = true;
    Action<int> endCallback;
};

enum class Removal { Done, Unknown, AlreadyStopped };
void WarnUnlessDone(Removal removal, int serial);

// Callbacks by serial that are called in ascending order, one pass after another. What a callback adds or removes
// during a pass takes effect after it; only a removed one that still had its turn to come is skipped at once.
template <class Entry = WaitEntry> class WaitEntries {
public:
    bool IsEmpty() const { return waitDictionary.empty(); }

    void Add(Entry entry) {
        if (nowUpdate)
            startReserveList.push_back(std::move(entry));
        else
            waitDictionary.emplace(entry.serial, std::move(entry));
    }

    Removal Remove(int serial) {
        auto found = waitDictionary.find(serial);
        if (!nowUpdate) return waitDictionary.erase(serial) ? Removal::Done : Removal::Unknown;
        if (found != waitDictionary.end()) {
            if (std::ranges::find(stopList, serial) != stopList.end()) return Removal::AlreadyStopped;
            found->second.enabled = false;
            stopList.push_back(serial);
            return Removal::Done;
        }
        auto reserved = std::ranges::find(startReserveList, serial, &Entry::serial);
        if (reserved == startReserveList.end()) return Removal::Unknown;
        startReserveList.erase(reserved);
        return Removal::Done;
    }

    // An error in a callback leaves the pass as it stands; the next one puts things in order. `changed` is called after
    // each of the two steps that move entries.
    template <class Call, class Changed> void Run(Call&& call, Changed&& changed) {
        nowUpdate = true;
        for (auto& [serial, entry] : waitDictionary)
            if (entry.enabled) call(entry);
        nowUpdate = false;
        if (!stopList.empty()) {
            for (int serial : stopList) waitDictionary.erase(serial);
            stopList.clear();
            changed();
        }
        if (!startReserveList.empty()) {
            for (auto& entry : startReserveList) waitDictionary.emplace(entry.serial, std::move(entry));
            startReserveList.clear();
            changed();
        }
    }

    // During a pass, what was added in it stays.
    void Clear() {
        if (nowUpdate) {
            for (auto& [serial, entry] : waitDictionary) Remove(serial);
            return;
        }
        waitDictionary.clear();
        stopList.clear();
        startReserveList.clear();
    }

private:
    std::map<int, Entry> waitDictionary;
    std::vector<int> stopList;
    std::vector<Entry> startReserveList;
    bool nowUpdate = false;
};

} // namespace Kesh
