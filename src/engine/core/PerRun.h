#pragma once
#include <atomic>
#include <string>
#include <type_traits>

// Statics of one run of the game. Tests play many runs in one program, and each begins with fresh ones: at the end of
// a run, all that was made is gone.
class AnyPerRun {
public:
    static void RenewAll();
    AnyPerRun(const AnyPerRun&) = delete;
    AnyPerRun& operator=(const AnyPerRun&) = delete;

protected:
    constexpr AnyPerRun() = default;
    void* Value(void* (*make)(const AnyPerRun&), void (*end)(void*)) {
        void* value = _value.load(std::memory_order_acquire);
        return value ? value : Begin(make, end);
    }

private:
    void* Begin(void* (*make)(const AnyPerRun&), void (*end)(void*));
    std::atomic<void*> _value = nullptr;
};

// static inline PerRun<int> nextSerial, hpOfPlayer{3000};
//
// It is made at its first use. Until then it costs nothing, so that a header may hold many: a source that includes them
// has nothing to build for those that it doesn't name.
template <class T> class PerRun final : AnyPerRun {
    struct Nothing {};
    using First = std::conditional_t<std::is_same_v<T, std::string>, std::string_view,
        std::conditional_t<std::is_scalar_v<T>, T, Nothing>>;

public:
    constexpr PerRun() = default;
    constexpr explicit PerRun(First first) : _first(first) {}
    T& operator*() { return *operator->(); }
    T* operator->() { return static_cast<T*>(Value(Make, End)); }
    operator T&() { return *operator->(); }
    PerRun& operator=(T value) {
        *operator->() = std::move(value);
        return *this;
    }

private:
    static void* Make(const AnyPerRun& held) {
        if constexpr (std::is_same_v<First, Nothing>)
            return new T();
        else
            return new T(static_cast<const PerRun&>(held)._first);
    }
    static void End(void* value) { delete static_cast<T*>(value); }

    [[no_unique_address]] First _first{};
};
