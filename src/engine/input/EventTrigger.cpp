/*
 * Runs the callbacks of the entries that match an event, while those callbacks may change the
 * list.
 */
#include "engine/input/EventTrigger.h"

#include <algorithm>

CLASS(EventTrigger)

void EventTriggerBase::Add(PointerEventType type, Action<const PointerEvent&> action) {
    entries.emplace_back().type = type;
    entries.back().callback += std::move(action);
}

void EventTriggerBase::Execute(PointerEventType type, const PointerEvent& event) {
    // An entry may add others, which come with the next event, or take some away.
    size_t count = entries.size();
    // The smaller number counts: with 3 entries at first, a fourth waits, and if one is removed
    // the loop ends at 2.
    for (size_t i = 0; i < std::min(count, entries.size()); ++i)
        if (entries[i].type == type) {
            // A copy, because the callback may move or remove its own entry while it runs.
            auto callback = entries[i].callback;
            callback(event);
        }
}

bool EventTriggerBase::OnScroll(const PointerEvent& event) {
    Execute(PointerEventType::scroll, event);
    return std::ranges::any_of(entries, [](auto& entry) { return entry.type == PointerEventType::scroll; });
}
