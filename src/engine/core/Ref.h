#pragma once
#include "engine/core/Report.h"

#include <concepts>
#include <cstdint>
#include <functional>

namespace engine {
enum class Life : uint8_t { gone, destroyed, alive };
struct Slot {
    uint32_t generation = 0;
    Life life = Life::gone;
};
inline constinit Slot none;
inline constinit Slot* slots = &none; // entry 0 stands for "none"
[[noreturn]] void ThrowMissing(const char* function);
} // namespace engine

// Base of everything that a Ref can watch. Made, destroyed and asked about on the main thread only.
class Watched {
public:
    Watched();
    virtual ~Watched();
    Watched(const Watched&) = delete;
    Watched& operator=(const Watched&) = delete;

    static size_t Count(); // of all that there are: a test sees by it what stays behind
    bool IsDestroyed() const { return engine::slots[_slot].life != engine::Life::alive; }

protected:
    void MarkDestroyed() { engine::slots[_slot].life = engine::Life::destroyed; }

private:
    template <class T> friend class Ref;
    uint32_t _slot;
};

// A checked handle. It tests as none from the moment its target is destroyed. The target can still be read until the
// end of that frame; after it every use throws.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(U* target) : _target(target), _slot(target ? target->_slot : 0), _generation(engine::slots[_slot].generation) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : _target(other._target), _slot(other._slot), _generation(other._generation) {}

    explicit operator bool() const {
        const auto& slot = engine::slots[_slot];
        return slot.generation == _generation && slot.life == engine::Life::alive;
    }
    T* operator->() const {
        if (_slot == 0 || engine::slots[_slot].generation != _generation) engine::ThrowMissing(__PRETTY_FUNCTION__);
        return _target;
    }
    T& operator*() const { return *operator->(); }
    T* Get() const { return *this ? _target : nullptr; } // null when the target is none

    // All handles to missing things are equal.
    template <class U> bool operator==(const Ref<U>& other) const { return Get() == other.Get(); }
    bool operator==(std::nullptr_t) const { return !*this; }

    // The same for all handles to one thing, also after its end: a key for tables.
    uint64_t Key() const { return uint64_t(_generation) << 32 | _slot; }

private:
    template <class U> friend class Ref;
    T* _target = nullptr;
    uint32_t _slot = 0;
    uint32_t _generation = 0;
};

template <class T> Ref(T*) -> Ref<T>;

namespace engine {
// Alive, or destroyed in this frame only: its data can still be used.
template <class T> bool IsReadable(const Ref<T>& ref) {
    return uint32_t(ref.Key()) != 0 && slots[uint32_t(ref.Key())].generation == ref.Key() >> 32;
}
} // namespace engine

// The target as a derived type; none when it is of another one.
template <class T, class U> Ref<T> As(const Ref<U>& ref) {
    return dynamic_cast<T*>(ref.Get());
}
