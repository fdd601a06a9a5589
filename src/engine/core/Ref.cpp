#include "engine/core/Ref.h"

#include <string>

static std::vector<uint32_t> freeSlots;

void engine::ThrowMissing(const char* function) {
    std::string text = function;
    auto from = text.find("T = "), to = text.find_first_of("];", from);
    throw FatalError("use of a missing " + (from == text.npos ? text : text.substr(from + 4, to - from - 4)));
}

Watched::Watched() {
    if (freeSlots.empty()) {
        _slot = uint32_t(engine::slots.size());
        engine::slots.push_back({1, engine::Life::alive});
    } else {
        _slot = freeSlots.back();
        freeSlots.pop_back();
        engine::slots[_slot].life = engine::Life::alive;
    }
}

Watched::~Watched() {
    auto& slot = engine::slots[_slot];
    slot.life = engine::Life::gone;
    ++slot.generation;
    freeSlots.push_back(_slot);
}
