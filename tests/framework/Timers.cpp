// The frame hub, its listeners, frame routines and timers.
#include "framework/frame/FrameCoroutine.h"
#include "framework/frame/RepeatTimerFrame.h"
#include "framework/frame/UpdateEventComponent.h"
#include "framework/frame/WaitTimerFrame.h"
#include "framework/frame/WaitTimerSecond.h"
#include "harness/SceneTest.h"

using namespace Kesh;

namespace {
// Drives listeners, routines and timers frame by frame and compares what they write into one log.
// All of them take their turn in the same update pass, so the order in which they were added
// decides who comes first within a frame. Log() empties the text, so each check shows the frames
// since the last one. Changes made by a callback, such as adding, removing or stopping, are part
// of what is tested.
struct Timers : SceneTest {
    std::string log;
    void Note(std::string text) { log += text + " "; }
    std::string Log() { return std::exchange(log, {}); }
    Action<int> Writer(std::string text) {
        return {this, [this, text](int) { Note(text); }};
    }
    Routine Count(std::string name, int steps) {
        for (int i = 1; i <= steps; ++i) {
            Note(name + std::to_string(i));
            // The condition holds at once, but the wait still costs a frame. Count("a", 2)
            // therefore writes a1, a2 and aend in three frames, and with 0 steps the end comes in
            // its first turn.
            co_await Until{[] { return true; }};
        }
        Note(name + "end");
    }
};
} // namespace

TEST_F(Timers, ListenersCallInOrderAndKeepTheirPassWhole) {
    UpdateEventListener listener(UpdateEventListener::UpdateEventType::Update);
    int first = 0, third = 0, late = -1;
    first = listener.AddListener(Action(this, [&](int serial) {
        Note("first" + std::to_string(serial));
        if (late >= 0) return;
        // A removal counts at once, so the third is silent in this very pass. An addition waits:
        // "late" is first called in the next pass, and "never" is gone before it has a turn.
        listener.RemoveListener(third); // its turn would still come
        late = listener.AddListener(Writer("late"));
        listener.RemoveListener(listener.AddListener(Writer("never")));
    }));
    listener.AddListener(Action(this, [&](int) {
        Note("second");
        listener.RemoveListener(first);
    }));
    third = listener.AddListener(Writer("third"));
    EXPECT_EQ(first, 0);
    Step();
    EXPECT_EQ(Log(), "first0 second ");
    Step();
    EXPECT_EQ(Log(), "second late ");
    listener.Clear();
    Step();
    EXPECT_EQ(Log(), "");
}

TEST_F(Timers, ADroppedListenerIsSilent) {
    auto listener = std::make_unique<UpdateEventListener>(UpdateEventListener::UpdateEventType::Update);
    listener->AddListener(Writer("called"));
    Step();
    // Destroying the listener takes its callbacks out of the hub, with no Clear needed.
    listener = nullptr;
    Step();
    EXPECT_EQ(Log(), "called ");
}

TEST_F(Timers, AnErrorEndsThePassAndLosesNothing) {
    UpdateEventListener listener(UpdateEventListener::UpdateEventType::Update);
    bool broken = true;
    listener.AddListener(Action(this, [&](int) {
        listener.AddListener(Writer("added"));
        // The exception ends the pass before "second" has its turn, but the addition made just
        // before is kept. It joins after the next complete pass, together with the one made there,
        // so the third pass calls "added" twice.
        if (std::exchange(broken, false)) throw FatalError("broken");
    }));
    listener.AddListener(Writer("second"));
    Step();
    EXPECT_EQ(Log(), "");
    EXPECT_EQ(Errors(), std::vector<std::string>{"broken"});
    Step();
    EXPECT_EQ(Log(), "second ");
    Step();
    EXPECT_EQ(Log(), "second added added ");
    listener.Clear();
}

TEST_F(Timers, TheHubTellsFocusAndPause) {
    EXPECT_TRUE(UpdateEventComponent::hasFocus());
    UpdateEventComponent::AddApplicationPause({this, [&](bool paused) { Note(paused ? "pause" : "resume"); }});
    Scenes::Focus(false);
    Scenes::Pause(true);
    Scenes::Pause(false);
    EXPECT_FALSE(UpdateEventComponent::hasFocus());
    // Pause and focus are passed on at once, as no step lies between the calls and this check.
    EXPECT_EQ(Log(), "pause resume ");
}

TEST_F(Timers, RoutinesTakeOneStepAFrame) {
    FrameCoroutine owner, other;
    auto routine = Count("a", 2);
    EXPECT_EQ(owner.Start(routine), 0);
    other.Start(Count("b", 1));
    // Starting only enlists a routine; its first part runs in the next step.
    EXPECT_EQ(Log(), "");
    Step();
    EXPECT_EQ(Log(), "a1 b1 ");
    Step();
    EXPECT_EQ(Log(), "a2 bend ");
    // Routine "a" still waits after a2, so stopping it here means aend is not written. Stopping it
    // a second time does no harm.
    owner.Stop(routine);
    owner.Stop(routine);
    EXPECT_EQ(owner.Count() + other.Count(), 0);
    Step();
    EXPECT_EQ(Log(), "");
    {
        FrameCoroutine dropped;
        // The owner is gone before the first step, yet its routines run on.
        dropped.Start(Count("c", 1));
        // The pointers are parameters, not captures: a coroutine keeps its parameters, but the
        // lambda itself is destroyed as soon as this statement ends.
        dropped.Start([](Timers* self, FrameCoroutine* started) -> Routine {
            // This routine is started in the middle of the pass and gets its first turn a frame
            // later, so dend comes together with cend.
            started->Start(self->Count("d", 0));
            self->Note("starts");
            co_return;
        }(this, &other));
    }
    Step();
    EXPECT_EQ(Log(), "c1 starts ");
    Step();
    EXPECT_EQ(Log(), "cend dend ");
}

TEST_F(Timers, RoutinesWaitForOneAnother) {
    FrameCoroutine routines;
    routines.Start([](Timers* self) -> Routine {
        // The inner routine begins one frame after it is awaited, hence the empty first frame.
        // When it ends, the outer one goes on in the same frame.
        co_await self->Count("a", 2);
        self->Note("goes on");
        co_await [](Timers* self) -> Routine {
            self->Note("fails");
            throw FatalError("broken");
            // Not reached, but without this word the lambda would be a plain function and would
            // throw at the call.
            co_return;
        }(self);
        self->Note("after it");
    }(this));
    for (auto* expected : {"", "a1 ", "a2 ", "aend goes on ", "fails after it "}) {
        Step();
        EXPECT_EQ(Log(), expected);
    }
    // The error of an awaited routine is reported and does not pass to the one that waits, which
    // simply goes on.
    EXPECT_EQ(Errors(), std::vector<std::string>{"broken"});
    EXPECT_EQ(routines.Count(), 0);
}

TEST_F(Timers, ARoutineBeginsInTheSameFrameOnlyWhenItsTurnIsToCome) {
    struct Case {
        bool runsBefore, runsAfter; // another routine, begun before or after the timer
        std::vector<std::string> frames;
    };
    // If "a" was started after the timer, the routines have their turn after it, so "b" ends in
    // the same frame. If they had their turn already, or had nothing to run yet, "b" waits for the
    // next frame.
    for (auto& [runsBefore, runsAfter, frames] : {Case{false, true, {"timer a1 bend ", "aend "}},
             Case{true, false, {"a1 timer ", "aend bend "}}, Case{false, false, {"timer ", "bend "}}}) {
        FrameCoroutine routines;
        WaitTimerFrame timers;
        if (runsBefore) routines.Start(Count("a", 1));
        timers.Start(1, Action(this, [&](int) {
            Note("timer");
            routines.Start(Count("b", 0));
        }));
        if (runsAfter) routines.Start(Count("a", 1));
        for (auto& expected : frames) {
            Step();
            EXPECT_EQ(Log(), expected);
        }
    }
}

TEST_F(Timers, OneShotTimersCountPassesAndSeconds) {
    WaitTimerFrame frames;
    // One, zero and less than zero all mean the next pass, in the order of their start.
    frames.Start(1, Writer("one"));
    frames.Start(0, Writer("zero"));
    frames.Start(-5, Writer("minus"));
    frames.Start(3, Action(this, [&](int) {
        Note("three");
        frames.Start(1, Writer("next"));
        // The timer that is calling is no longer counted; the one left is "next".
        EXPECT_EQ(frames.Count(), 1);
    }));
    frames.Stop(frames.Start(1, Writer("never")));
    for (std::string expected : {"one zero minus ", "", "three ", "next ", ""}) {
        Step();
        EXPECT_EQ(Log(), expected);
    }
    WaitTimerSecond seconds;
    // These seconds ignore the time scale: with the clock at rest, 0.4 and 0.2 still add up to
    // more than 0.5.
    Clock::SetTimeScale(0);
    seconds.Start(0.5f, Writer("awake"));
    Step(0.4f);
    EXPECT_EQ(Log(), "");
    Step(0.2f);
    EXPECT_EQ(Log(), "awake ");
    Clock::SetTimeScale(1);
}

TEST_F(Timers, ComponentTimersRestWithTheirObject) {
    auto object = SceneObject::Make("owner");
    auto frames = object->Add<WaitTimerFrameComponent>();
    auto seconds = object->Add<WaitTimerSecondComponent>();
    seconds->ignoreTimescale = false;
    int ended = frames->StartTimer(2, Writer("two"));
    seconds->StartTimer(0.1f, Writer("second"));
    Step(0.06f);
    // While the object is inactive neither timer counts, so the long step in between changes
    // nothing.
    object->SetActive(false);
    Step(1);
    object->SetActive(true);
    Clock::SetTimeScale(0);
    // With the clock at rest the frame timer counts its second pass and ends. The other keeps its
    // 0.06 seconds, and another 0.06 later take it beyond 0.1.
    Step(1);
    EXPECT_EQ(Log(), "two ");
    Clock::SetTimeScale(1);
    Step(0.06f);
    EXPECT_EQ(Log(), "second ");
    // Stopping a timer that has already ended is reported as an error but does not throw.
    frames->StopTimer(ended);
    EXPECT_EQ(Errors().size(), 1u);
}

TEST_F(Timers, RepeatingOnesGoOnUntilStopped) {
    RepeatTimerFrame timers;
    int count = 0;
    timers.Start(2, Action(this, [&](int serial) {
        Note("beat");
        // Beats fall on the second and fourth step. Stopping from within its own call works, and
        // the other four steps stay silent.
        if (++count == 2) timers.Stop(serial);
    }));
    for (int i = 0; i < 8; ++i) Step();
    EXPECT_EQ(Log(), "beat beat ");
    timers.Stop(0);
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_NE(Errors()[0].find("Warning"), std::string::npos);
}
