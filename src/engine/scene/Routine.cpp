/*
 * Runs coroutines that wait for conditions or for each other. Start puts a routine in the list and
 * takes its first step; Pass then resumes those whose condition holds, and one that ends wakes its
 * waiters at once. A routine that was not started has `onePass` set and moves only when somebody
 * calls Step, which also steps the routine it waits for. While `running` is set the frame must not
 * be destroyed, so Stop then only marks the end and the step cleans up.
 */
#include "engine/scene/Routine.h"
#include "engine/scene/Component.h"
#include "engine/time/Clock.h"

#include <algorithm>

static std::vector<std::shared_ptr<Routine::State>> running;

Until NextFrame() {
    // The frame number is taken at the call, so the condition first holds in a later frame.
    return {[from = Clock::FrameNumber()] { return Clock::FrameNumber() > from; }};
}
Until Seconds(float length) {
    return {[end = Clock::GameSeconds() + length] { return Clock::GameSeconds() >= end; }};
}

bool Routine::State::HasLostItsPlace() const {
    // A key of 0 means that no component was ever set, which is no loss. Only one that was set and
    // is gone counts.
    auto isLost = [](const Ref<Component>& component) { return component.Key() != 0 && !component; };
    return isLost(owner) || isLost(host);
}

bool Routine::State::IsForsaken() const {
    // A routine for which nobody ever waited is not forsaken.
    return !waiting.empty() && std::ranges::none_of(waiting, [](auto& weak) {
        auto waiter = weak.lock();
        return waiter && !waiter->ended && !waiter->HasLostItsPlace();
    });
}

void Routine::State::Drop() {
    over = nullptr;
    inner = {};
    // The handle is cleared before the frame goes, because destructors of the coroutine's locals
    // may lead back here.
    if (frame) std::exchange(frame, nullptr).destroy();
}

Routine Routine::promise_type::get_return_object() {
    state->frame = std::coroutine_handle<promise_type>::from_promise(*this);
    // The state moves out to the Routine. From here on the promise reaches it through the weak
    // `self`, so the frame does not keep its own owner alive.
    return Routine(std::move(state));
}

void Routine::promise_type::unhandled_exception() {
    const auto state = self.lock();
    try {
        throw;
    } catch (const GivenUp&) {
        // Giving up ends the routine without an error. Any other exception is kept for Step, which
        // throws it on once the frame is gone.
        state->isGivenUp = true;
    } catch (...) {
        state->error = std::current_exception();
    }
}

Routine::promise_type::Wait Routine::promise_type::await_transform(Routine inner) {
    auto waiter = self.lock();
    if (!inner._state) return {waiter.get(), [] { return true; }};
    auto& state = *inner._state;
    // A waiter that is stepped by hand takes the inner routine along in its own Step. One in the
    // list has the inner one started as well, under that one's owner or else under its own host.
    if (waiter->onePass)
        waiter->inner = inner;
    else if (state.onePass && !state.ended)
        RoutineRunner::Start(inner, state.owner ? state.owner : waiter->host);
    state.waiting.push_back(self);
    return {waiter.get(), [inner] { return inner.IsOver(); }, inner._state};
}

bool Routine::Step() {
    auto state = _state; // stays whole while the step runs, whatever the step does
    if (!state || state->ended || state->running) return false;
    if (state->HasLostItsPlace()) {
        Stop();
        return false;
    }
    state->running = true;
    Routine inner = state->inner;
    if (inner._state && inner._state->onePass) Guard([&] { inner.Step(); });
    // An empty inner routine counts as over, so one that waits for none goes straight on. The
    // inner step may have stopped this one, hence the second test.
    if (inner.IsOver() && !state->ended) {
        state->inner = {};
        state->frame.resume();
    }
    state->running = false;
    // The frame still exists here, as a Stop during the step left it alone. The error is thrown
    // last, when the state is already in order.
    if (state->frame.done()) state->ended = true;
    if (state->ended) state->Drop();
    if (state->error) std::rethrow_exception(std::exchange(state->error, nullptr));
    return !state->ended;
}

void Routine::Stop() {
    if (!_state || _state->ended) return;
    _state->ended = true;
    if (!_state->running) _state->Drop();
}

bool Routine::IsOver() const {
    return !_state || _state->ended || _state->HasLostItsPlace();
}

// A condition may stop its own routine, so it runs like a step.
static bool IsWaitOver(Routine::State& state) {
    if (state.ended || state.running || !state.over || state.HasLostItsPlace()) return false;
    state.running = true;
    bool over = false;
    bool whole = Guard([&] { over = state.over(); });
    state.running = false;
    // Marked by hand, since a condition that throws does not end the coroutine itself.
    if (!whole) state.ended = true; // it would fail again in every frame
    if (state.ended) state.Drop();
    return over && !state.ended;
}

Routine RoutineRunner::Start(Routine routine, Ref<Component> host) {
    auto state = routine._state;
    if (!state || state->ended || !state->onePass) return routine;
    state->host = host;
    // From now on the list drives it, and a second Start does nothing. It is listed before its
    // first step, so that StopAll reaches it even from within that step.
    state->onePass = false;
    running.push_back(state);
    Resume(state);
    return routine;
}

void RoutineRunner::Resume(const std::shared_ptr<Routine::State>& state) {
    Routine routine(state);
    Guard([&] { routine.Step(); });
    if (!state->ended) return;
    // The list is emptied before anyone goes on. Waiters that are stepped by hand are left to
    // whoever steps them.
    for (auto& weak : std::exchange(state->waiting, {})) // they go on in this same frame
        if (auto waiter = weak.lock(); waiter && !waiter->onePass && IsWaitOver(*waiter)) Resume(waiter);
}

void RoutineRunner::Pass() {
    // The count is fixed beforehand: routines started during the pass had their first step already
    // and wait for the next pass. `state` is a copy because such a start may move the vector's
    // contents, and ended ones are erased only after the loop, so that the indices hold.
    for (size_t i = 0, count = running.size(); i < count; ++i) {
        auto state = running[i];
        if (state->ended) continue;
        if (state->HasLostItsPlace())
            Routine(state).Stop();
        else if (IsWaitOver(*state))
            Resume(state);
    }
    std::erase_if(running, [](auto& state) { return state->ended; });
}

void RoutineRunner::StopAll(const Component& host) {
    // Only stops them; Pass takes them out of the list, so this may be called in the middle of a
    // pass.
    for (size_t i = 0; i < running.size(); ++i)
        if (auto state = running[i]; state->host.Get() == &host) Routine(state).Stop();
}

size_t RoutineRunner::Count() {
    // Includes those that have ended since the last pass.
    return running.size();
}
