/*
 * Runs parts in turn by hooking onto the end of each tween. Next makes parts until one returns a
 * running tween, leaves itself in that tween's after, and returns; Tween::State::Finish calls it
 * again. The state is shared with that hook, so a sequence goes on when its Sequence object is
 * gone.
 */
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenState.h"

struct Sequence::State {
    Ref<Watched> owner;
    std::vector<std::function<Tween()>> parts;
    size_t next = 0;
    bool endless = false, running = false, waited = false;
    bool plays = false;                  // a tween, while it is its turn
    // Weak, because a shared pointer would close a circle with the tween's after.
    std::weak_ptr<Tween::State> current; // which holds this state; both go with the owner

    Tween Current() const {
        Tween tween;
        tween._state = current.lock();
        return tween;
    }
};

Sequence::Sequence(Ref<Watched> owner) : _state(std::make_shared<State>()) {
    _state->owner = owner;
}

Sequence& Sequence::Then(std::function<Tween()> make) {
    _state->parts.push_back(std::move(make));
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    return Then([call = std::move(call)] {
        call();
        // An empty tween is not running, so Next goes straight on to the following part.
        return Tween();
    });
}

Sequence& Sequence::Pause(float seconds) {
    return Then([owner = _state->owner, seconds] { return Tween::Delay(owner, seconds, nullptr); });
}

Sequence& Sequence::Play() {
    _state->running = true;
    Next(_state);
    return *this;
}

Sequence& Sequence::Repeat() {
    _state->endless = true;
    return Play();
}

void Sequence::Kill() {
    if (!_state) return;
    // Comes first, so that a Kill from inside a part also stops the loop in Next.
    _state->running = false;
    _state->Current().Kill();
}

bool Sequence::IsRunning() const {
    // If someone kills the current tween, its after is never called, so the sequence counts as
    // ended too.
    return _state && _state->running && _state->owner && (!_state->plays || _state->Current().IsRunning());
}

void Sequence::Next(const std::shared_ptr<State>& state) {
    state->plays = false;
    while (state->running && state->owner) {
        if (state->next == state->parts.size()) {
            state->running = state->endless && state->waited; // calls alone would repeat for ever in here
            state->next = 0;
            continue;
        }
        Tween part;
        try {
            // The index moves on before the call, so the next turn finds the following part.
            part = state->parts[state->next++]();
        } catch (...) {
            state->running = false;
            throw;
        }
        if (!state->running) part.Kill(); // the part has ended its own sequence
        if (!part.IsRunning()) continue;
        // Even a tween of length 0 gets here, as it completes only in a later pass.
        state->waited = state->plays = true;
        state->current = part._state;
        part._state->after = [state] { Next(state); };
        return;
    }
}
