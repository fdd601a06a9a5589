#pragma once
#include "engine/core/Ref.h"

#include <algorithm>
#include <memory>
#include <type_traits>

// A callback with an identity: two are equal when they name the same object and method, or are copies of one another.
// Calling an unset one, or one whose object is gone, does nothing.
template <class... Arguments> class Action {
public:
    Action() = default;
    Action(std::nullptr_t) {}
    template <class T, class Method>
        requires std::is_member_function_pointer_v<Method>
    Action(T* object, Method method) : _call(std::make_shared<MethodCall<T, Method>>(object, method)) {}
    template <class F>
        requires(std::invocable<F&, Arguments...> && !std::same_as<std::remove_cvref_t<F>, Action>)
    Action(F call) : _call(std::make_shared<PlainCall<F>>(std::move(call))) {}

    explicit operator bool() const { return bool(_call); }
    void operator()(Arguments... arguments) const {
        if (auto call = _call) call->Run(arguments...); // the copy lives on when the call replaces this action
    }
    bool operator==(const Action& other) const {
        return _call == other._call || (_call && other._call && _call->IsSame(*other._call));
    }

private:
    struct Call {
        virtual ~Call() = default;
        virtual void Run(Arguments... arguments) = 0;
        virtual bool IsSame(const Call&) const { return false; }
    };
    template <class F> struct PlainCall : Call {
        explicit PlainCall(F call) : call(std::move(call)) {}
        void Run(Arguments... arguments) override { call(arguments...); }
        F call;
    };
    template <class T, class Method> struct MethodCall : Call {
        using Target = std::conditional_t<std::derived_from<T, Watched>, Ref<T>, T*>;
        MethodCall(T* object, Method method) : object(object), address(object), method(method) {}
        void Run(Arguments... arguments) override {
            if constexpr (std::derived_from<T, Watched>) {
                if (!engine::IsReadable(object)) return;
            }
            ((*object).*method)(arguments...);
        }
        bool IsSame(const Call& other) const override {
            auto* same = dynamic_cast<const MethodCall*>(&other);
            return same && same->address == address && same->method == method;
        }
        Target object;
        const void* address;
        Method method;
    };
    std::shared_ptr<Call> _call;
};

// Subscribers in the order in which they came. A running call keeps the list that it started with: one removed
// meanwhile is still called, one added is not.
template <class... Arguments> class Event {
public:
    void operator+=(Action<Arguments...> action) { _actions.push_back(std::move(action)); }
    void operator-=(const Action<Arguments...>& action) {
        if (auto found = std::ranges::find(_actions, action); found != _actions.end()) _actions.erase(found);
    }
    void Clear() { _actions.clear(); }
    bool IsEmpty() const { return _actions.empty(); }
    size_t Count() const { return _actions.size(); }
    void operator()(Arguments... arguments) const {
        auto running = _actions;
        for (auto& action : running) action(arguments...);
    }

private:
    std::vector<Action<Arguments...>> _actions;
};
