#include "engine/core/Ref.h"

#include <string>
#include <vector>

// They are never freed: statics may be watched too, and end in any order.
static std::vector<uint32_t>& FreeSlots() {
    static auto& free = *new std::vector<uint32_t>;
    return free;
}
static uint32_t AddSlot() {
    static auto& all = *new std::vector<engine::Slot>(1);
    all.push_back({1, engine::Life::alive});
    engine::slots = all.data();
    return uint32_t(all.size() - 1);
}

void engine::ThrowMissing(const char* function) {
    std::string text = function;
    auto from = text.find("T = "), to = text.find_first_of("];", from);
    throw FatalError("use of a missing " + (from == text.npos ? text : text.substr(from + 4, to - from - 4)));
}

Watched::Watched() {
    auto& free = FreeSlots();
    if (free.empty()) {
        _slot = AddSlot();
        return;
    }
    _slot = free.back();
    free.pop_back();
    engine::slots[_slot].life = engine::Life::alive;
}

Watched::~Watched() {
    auto& slot = engine::slots[_slot];
    slot.life = engine::Life::gone;
    ++slot.generation;
    FreeSlots().push_back(_slot);
}
