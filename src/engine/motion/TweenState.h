#pragma once
#include "engine/motion/Tween.h"

#include <string>

struct Tween::State {
    Ref<Watched> target;
    std::string property; // empty: shared with none
    double elapsed = 0, length = 0;
    uint64_t madeIn = 0; // the frame, whose length does not count
    Ease ease = Ease::quadOut;
    bool real = false;  // runs by the real clock
    bool writes = true; // until a later one takes the property over
    bool ended = false;
    std::function<void(double part)> apply;
    Action<> then;
    std::function<void()> after; // what a sequence does next

    void Write(double part);
    void Finish();
    void Drop() { apply = nullptr, then = nullptr, after = nullptr; } // they may hold the tween itself
};
