#include "engine/core/Ref.h"
#include "engine/core/Demangle.h"

#include <dlfcn.h>
#include <string>
#include <vector>

namespace {
struct Slots {
    std::vector<engine::Slot> all = std::vector<engine::Slot>(1);
    std::vector<uint32_t> free;
};
// Made at the first use and never freed: statics are watched too, and begin and end in any order.
Slots& TheSlots() {
    static auto& slots = *new Slots;
    return slots;
}
} // namespace

void engine::ThrowMissing(const char* function) {
    std::string text = function;
    auto from = text.find("T = "), to = text.find_first_of("];", from);
    text = "use of a missing " + (from == text.npos ? text : text.substr(from + 4, to - from - 4));
    Dl_info user; // a lambda, a routine and a static function have no name there
    const auto call = static_cast<char*>(__builtin_return_address(0)) - 1; // what follows it may be another function
    if (dladdr(call, &user) && user.dli_sname) {
        const std::string name = engine::Demangle(user.dli_sname);
        text += " in " + name.substr(0, name.find('('));
    }
    throw FatalError(text);
}

Watched::Watched() {
    auto& [all, free] = TheSlots();
    if (free.empty()) {
        _slot = uint32_t(all.size());
        all.push_back({1, engine::Life::alive});
        engine::slots = all.data();
    } else {
        _slot = free.back();
        free.pop_back();
        engine::slots[_slot].life = engine::Life::alive;
    }
}

Watched::~Watched() {
    auto& slot = engine::slots[_slot];
    slot.life = engine::Life::gone;
    ++slot.generation;
    TheSlots().free.push_back(_slot);
}

size_t Watched::Count() {
    return TheSlots().all.size() - 1 - TheSlots().free.size();
}
