#include "engine/core/PerRun.h"

#include <cstdlib>
#include <memory>
#include <mutex>
#include <ranges>
#include <utility>
#include <vector>

namespace {
struct Begun {
    std::atomic<void*>* place;
    std::unique_ptr<void, void (*)(void*)> value;
};
struct AllBegun {
    std::recursive_mutex lock; // one may use another while it is made
    std::vector<Begun> list;
};

// Never destroyed: what ends with the program may still use one.
AllBegun& All() {
    static auto& all = *new AllBegun;
    return all;
}
} // namespace

void* AnyPerRun::Begin(void* (*make)(const AnyPerRun&), void (*end)(void*)) {
    [[maybe_unused]] static const int endsWithProgram = std::atexit(RenewAll);
    auto& all = All();
    std::lock_guard guard(all.lock);
    if (!_value) {
        all.list.push_back({&_value, {make(*this), end}});
        _value = all.list.back().value.get();
    }
    return _value;
}

// The last one first, as it may hold others.
void AnyPerRun::RenewAll() {
    auto& all = All();
    std::unique_lock guard(all.lock);
    auto ended = std::exchange(all.list, {});
    guard.unlock(); // some wait for a thread that uses others
    for (auto& [place, value] : std::views::reverse(ended)) {
        *place = nullptr;
        value.reset();
    }
}
