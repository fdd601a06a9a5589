#pragma once
#include "engine/core/Ref.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <type_traits>

template <class... Arguments> class Action;

// In place of an owner, for a lambda that holds all that it uses: values, handles, other callbacks.
inline constexpr struct HoldsAll {
} holdsAll;

namespace engine {
template <class T> constexpr bool isAction = false;
template <class... Arguments> constexpr bool isAction<Action<Arguments...>> = true;
template <class F> constexpr bool needsNoOwner = std::is_empty_v<F> || std::is_pointer_v<F> || isAction<F>;
template <class Owner, class F> struct AnyAction {};
} // namespace engine

// A callback that falls silent with its owner:
//
//     button->onClickAction = {this, &Shop::Buy};
//     dialog->OpenWindow(point, Action(this, [this](bool yes) {
//         if (yes) Buy();
//     }));
//
// In a function or routine, a local `Watched` can be the owner of what uses the other locals. Two callbacks are equal
// when they name the same object and method, or are copies of one another. Calling an unset one does nothing.
template <class... Arguments> class Action {
public:
    Action() = default;
    Action(std::nullptr_t) {}
    template <class T, class Method>
        requires std::is_member_function_pointer_v<Method>
    Action(Ref<T> object, Method method) : _call(std::make_shared<MethodCall<T, Method>>(object, method)) {}
    template <class T, class Method>
        requires std::is_member_function_pointer_v<Method>
    Action(T* object, Method method) : Action(Ref<T>(object), method) {}
    template <class F>
        requires(std::invocable<F&, Arguments...> && !std::same_as<std::remove_cvref_t<F>, Action>)
    Action(F call) : _call(std::make_shared<PlainCall<F>>(std::move(call))) {
        static_assert(engine::needsNoOwner<F>, "A lambda that captures needs an owner: {this, [this] { ... }}");
    }
    template <std::invocable<Arguments...> F>
    Action(HoldsAll, F call) : _call(std::make_shared<PlainCall<F>>(std::move(call))) {}
    template <std::invocable<Arguments...> F>
    Action(Ref<Watched> owner, F call) : _call(std::make_shared<OwnedCall<F>>(owner, std::move(call))) {}

    explicit operator bool() const { return bool(_call); }
    bool IsHeard() const { return _call && _call->IsHeard(); } // else a call does nothing
    void operator()(Arguments... arguments) const {
        // The copy lives on when the call replaces this action.
        if (auto call = _call; call && call->IsHeard()) call->Run(arguments...);
    }
    bool operator==(const Action& other) const {
        return _call == other._call || (_call && other._call && _call->IsSame(*other._call));
    }

    // The same callback, but silent when nobody listens any more.
    Action While(std::function<bool()> isHeard) const {
        Action heard;
        if (_call) heard._call = std::make_shared<HeardCall>(*this, std::move(isHeard));
        return heard;
    }

private:
    struct Call {
        virtual ~Call() = default;
        virtual void Run(Arguments... arguments) = 0;
        virtual bool IsHeard() const { return true; }
        virtual bool IsSame(const Call&) const { return false; }
    };
    template <class F> struct PlainCall : Call {
        explicit PlainCall(F call) : call(std::move(call)) {}
        void Run(Arguments... arguments) override { call(arguments...); }
        F call;
    };
    template <class F> struct OwnedCall : PlainCall<F> {
        OwnedCall(Ref<Watched> owner, F call) : PlainCall<F>(std::move(call)), owner(owner) {}
        bool IsHeard() const override { return engine::IsReadable(owner); }
        Ref<Watched> owner;
    };
    struct HeardCall : Call {
        HeardCall(Action call, std::function<bool()> isHeard) : call(std::move(call)), isHeard(std::move(isHeard)) {}
        void Run(Arguments... arguments) override { call._call->Run(arguments...); }
        bool IsHeard() const override { return isHeard() && call.IsHeard(); }
        Action call;
        std::function<bool()> isHeard;
    };
    template <class T, class Method> struct MethodCall : Call {
        MethodCall(Ref<T> object, Method method) : object(object), method(method) {}
        void Run(Arguments... arguments) override { ((*object).*method)(arguments...); }
        bool IsHeard() const override { return engine::IsReadable(object); }
        bool IsSame(const Call& other) const override {
            auto* same = dynamic_cast<const MethodCall*>(&other);
            return same && same->object.Key() == object.Key() && same->method == method;
        }
        Ref<T> object;
        Method method;
    };
    std::shared_ptr<Call> _call;
};

// Action(owner, call) without the types of the arguments: it becomes what is asked for.
template <class Owner, class F> class Action<engine::AnyAction<Owner, F>> {
public:
    Action(Owner owner, F call) : _owner(owner), _call(std::move(call)) {}
    template <class... Arguments> operator Action<Arguments...>() const { return {_owner, _call}; }

private:
    Owner _owner;
    F _call;
};
template <class Owner, class F> Action(Owner, F) -> Action<engine::AnyAction<Owner, F>>;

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
    bool IsHeard() const { return std::ranges::any_of(_actions, &Action<Arguments...>::IsHeard); }
    size_t Count() const { return _actions.size(); }
    void operator()(Arguments... arguments) const {
        auto running = _actions;
        for (auto& action : running) action(arguments...);
    }

private:
    std::vector<Action<Arguments...>> _actions;
};
