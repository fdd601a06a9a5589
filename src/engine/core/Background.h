#pragma once
#include <functional>

// Work that must not hold up a frame. It runs on threads of its own; what follows from it runs on the main thread, at
// the beginning of a later frame.
class Background {
public:
    static void Run(std::function<void()> work, std::function<void()> then); // one after the other
    // One of many pieces that several threads share out in any order. Nothing that Run was given waits for them.
    static void Share(std::function<void()> work, std::function<void()> then = nullptr);

    // The same for whoever needs them now: it helps, and returns when the last one is done. It throws what the first
    // failed one threw.
    static void ShareAll(size_t count, std::function<void(size_t)> work);

    static void Deliver();            // runs what is due; called by the frame loop alone
    static void SetThreaded(bool on); // off: the work runs inside Deliver, so that a test sees the same every time
    static bool IsThreaded();
    static bool IsBusy(); // something is still to be done, or to follow
    static bool IsHere(); // whether this thread is one of the background's
    static void Finish(); // waits until all work is done; nothing follows from it any more
};
