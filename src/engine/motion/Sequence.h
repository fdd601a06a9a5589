#pragma once
#include "engine/motion/Tween.h"

// Tweens, calls and pauses, one after the other. It ends without a word with its owner.
//
//     _tips = Sequence(this)
//                 .Call([this] { ShowNextTip(); })
//                 .Then([this] { return Tween::Alpha(_text, 1, 1); })
//                 .Pause(3)
//                 .Then([this] { return Tween::Alpha(_text, 0, 1); })
//                 .Repeat();
class Sequence {
public:
    Sequence() = default;
    explicit Sequence(Ref<Watched> owner);

    Sequence& Then(std::function<Tween()> make); // made when its turn comes
    Sequence& Call(std::function<void()> call);
    Sequence& Pause(float seconds);

    Sequence& Play();   // the first part is made inside the call
    Sequence& Repeat(); // without end
    void Kill();
    bool IsRunning() const;

private:
    struct State;
    static void Next(const std::shared_ptr<State>& state);
    std::shared_ptr<State> _state;
};
