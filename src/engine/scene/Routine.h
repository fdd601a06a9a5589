#pragma once
#include "engine/core/Action.h"

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

class Component;

// Thrown inside a routine: it ends without a report, and so do all that wait for it. What they wait for never comes.
struct GivenUp {};

// Work that goes on over frames. Parameters are taken by value. Callbacks among them fall silent when another routine
// has waited for this one and has gone; all else goes on. Component::StartRoutine takes the first step inside the call,
// and a wait that is over costs no frame. Code can also call Step once a pass: then every wait lasts one pass, but one
// for another routine, which takes its steps meanwhile.
class Routine {
public:
    struct promise_type;
    struct State;

    Routine() = default;
    bool Step();         // runs to the next wait; false when there is no further step
    void Stop();         // also from inside its own step, which then is the last
    bool IsOver() const; // ended, stopped, failed, or the component went that it runs on or belongs to
    bool operator==(const Routine& other) const { return _state == other._state; }

private:
    friend class RoutineRunner;
    explicit Routine(std::shared_ptr<State> state) : _state(std::move(state)) {}
    std::shared_ptr<State> _state;
};

// Waits: co_await NextFrame(); Seconds(0.2f); Until{[this] { return _loaded; }}; anotherRoutine;
struct Until {
    std::function<bool()> over; // asked once a frame
};
Until NextFrame();
Until Seconds(float gameTime);

// The engine's runner: one pass a frame, in the order in which the routines were started.
class RoutineRunner {
public:
    static Routine Start(Routine routine, Ref<Component> host);
    static void Pass();
    static void StopAll(const Component& host);
    static size_t Count();

private:
    static void Resume(const std::shared_ptr<Routine::State>& state);
};

struct Routine::State {
    std::coroutine_handle<> frame;
    std::function<bool()> over; // the wait at which it stands
    Routine inner;              // for which it waits, when it takes one step a pass
    Ref<Component> owner;       // whose own operation it is, if any
    Ref<Component> host;        // on which it was started
    bool running = false, ended = false;
    bool onePass = true; // until the engine's runner takes it
    bool isGivenUp = false;
    std::exception_ptr error;
    std::vector<std::weak_ptr<State>> waiting; // those that wait for this one

    bool HasLostItsPlace() const; // the routine ends with its owner and with its host
    bool IsForsaken() const;      // some waited for it, and all of them have gone
    void Drop();                  // frees what the routine holds; breaks circles of routines that wait for each other
    ~State() { Drop(); }
};

struct Routine::promise_type {
    std::shared_ptr<State> state = std::make_shared<State>(); // given to the handle; the frame must not own it
    std::weak_ptr<State> self = state;

    template <class... Parameters> explicit promise_type(Parameters&... parameters) { (Take(parameters), ...); }
    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();

    template <class Parameter> void Take(Parameter& parameter) {
        if constexpr (std::derived_from<Parameter, Component>)
            state->owner = &parameter; // a component's own operation lives on it, whatever waits for it
        else if constexpr (engine::isAction<Parameter>)
            parameter = parameter.While([routine = self] {
                auto state = routine.lock();
                return !state || !state->IsForsaken();
            });
    }

    struct Wait {
        State* state;
        std::function<bool()> over;
        std::shared_ptr<State> inner = nullptr; // the routine that is waited for, if any
        bool await_ready() { return !state->onePass && over(); }
        void await_suspend(std::coroutine_handle<>) { state->over = std::move(over); }
        void await_resume() {
            if (inner && inner->isGivenUp) throw GivenUp();
        }
    };
    Wait await_transform(Until until) { return {self.lock().get(), std::move(until.over)}; }
    Wait await_transform(Routine inner);
};
