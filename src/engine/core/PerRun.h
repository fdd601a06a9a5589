#pragma once
#include <functional>
#include <optional>
#include <vector>

// Statics of one run of the game. Tests play many runs in one program, and each begins with fresh ones.
class AnyPerRun {
public:
    static void RenewAll();
    AnyPerRun(const AnyPerRun&) = delete;
    AnyPerRun& operator=(const AnyPerRun&) = delete;

protected:
    AnyPerRun() { All().push_back(this); }
    ~AnyPerRun() = default; // they live as long as the program
    virtual void Renew() = 0;

private:
    static std::vector<AnyPerRun*>& All();
};

// static inline PerRun<int> nextSerial;  static inline PerRun<Listener> shared{Listener::Kind::frame};
template <class T> class PerRun final : AnyPerRun {
public:
    template <class... Arguments>
    explicit PerRun(Arguments... arguments) : _renew([=, this] { _value.emplace(arguments...); }) {
        _renew();
    }
    T& operator*() { return *_value; }
    T* operator->() { return &*_value; }
    operator T&() { return *_value; }
    PerRun& operator=(T value) {
        *_value = std::move(value);
        return *this;
    }

private:
    void Renew() override { _renew(); }
    std::optional<T> _value;
    std::function<void()> _renew;
};
