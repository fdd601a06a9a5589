/*
 * Drives coroutines through a stepped scene and reads the order of events back from text logs. The
 * Worker routines wait for frames, time, callbacks or one another and append a word at the points
 * they reach; the tests start them on a host, advance with Step() and compare the words. Log()
 * empties the log of a as it reads it, while the log of b grows until a test empties it. The last
 * test instead lets Actor components act at random from a fixed seed and counts the Guest objects
 * that are left.
 */
#include "engine/core/AtEnd.h"
#include "harness/SceneTest.h"

#include <random>

namespace {
struct Worker : Component {
    std::string log;
    Routine self;
    // Observes the shared int held by a running StopsItself, so it expires only when that
    // routine's variables are destroyed.
    std::weak_ptr<int> watch;

    Routine Ask(int frames) {
        for (int i = 0; i < frames; ++i) co_await NextFrame();
        log += "reply ";
    }
    Routine Screen(Ref<Worker> store, int frames) {
        log += "ask ";
        co_await store->Ask(frames);
        log += "go on ";
    }
    Routine Answer(Action<int> callback) {
        co_await NextFrame();
        log += "stored ";
        callback(1);
    }
    Routine Listens(Ref<Worker> store) {
        int answer = 0;
        // The callback writes through a reference into this routine's own variables, so it may run
        // only while the routine still waits here. The component named as its owner can outlive
        // the routine.
        co_await store->Answer({this, [&](int given) { answer = given, log += "heard "; }});
        log += std::to_string(answer) + " ";
    }
    Routine StopsItself() {
        auto held = std::make_shared<int>(1);
        watch = held;
        co_await NextFrame();
        // self must hold this routine's handle by now. The step in progress still runs on, so
        // "last " is logged, and the routine ends at the next wait.
        self.Stop();
        log += "last ";
        co_await NextFrame();
        log += "never ";
    }
    Routine DestroysItsHost() {
        co_await NextFrame();
        Object()->Destroy();
        co_await NextFrame();
        log += "never ";
    }
    Routine Fails() {
        co_await NextFrame();
        throw FatalError("broken");
    }
    Routine WaitsForAFailure() {
        // A FatalError in the awaited routine is reported and merely ends the wait, so the next
        // line runs. GivenUp, thrown below, ends the waiting routines as well.
        co_await Fails();
        log += "after it ";
    }
    Routine GivesUp(bool atOnce) {
        if (!atOnce) co_await NextFrame();
        throw GivenUp();
    }
    Routine WaitsInVain(bool atOnce) {
        struct Cleaner {
            std::string& log;
            ~Cleaner() { log += "cleaned "; }
        } cleaner{log};
        co_await GivesUp(atOnce);
        log += "never ";
    }
    Routine WaitsForOneWhoDoes(bool atOnce) {
        co_await WaitsInVain(atOnce);
        log += "never ";
    }
    Routine ThirtyWaits() {
        // Each condition is true at once, so the runner passes all 30 waits in one go, while a
        // caller of Step() gets no further than one wait per call.
        for (int i = 0; i < 30; ++i) co_await Until{[] { return true; }};
        log += "all at once ";
    }
    Routine Shows(Ref<Worker> picture, bool fails) {
        // Lives among the routine's variables, so it runs when the routine ends, throws or is
        // stopped. It stays silent once its owner, this component, is destroyed.
        const AtEnd hide{this, [picture] { picture->log += "hidden "; }};
        co_await NextFrame();
        if (fails) throw FatalError("broken");
        co_await NextFrame();
    }
    Routine Sleeps(float seconds) {
        co_await Seconds(seconds);
        log += "awake ";
    }
};
CLASS(Worker)

struct Routines : SceneTest {
    Ref<Worker> a = SceneObject::Make("a")->Add<Worker>(), b = SceneObject::Make("b")->Add<Worker>();
    std::string Log() { return std::exchange(a->log, {}); }
};
} // namespace

TEST_F(Routines, GoOnInTheFrameInWhichTheirWaitEnds) {
    a->StartRoutine(a->Screen(b, 2));
    EXPECT_EQ(Log(), "ask "); // the first step is part of the start
    Step();
    EXPECT_EQ(Log(), "");
    Step();
    EXPECT_EQ(Log(), "go on ");
    a->StartRoutine(a->Screen(b, 0));
    EXPECT_EQ(Log(), "ask go on ");
    a->StartRoutine(a->ThirtyWaits());
    EXPECT_EQ(Log(), "all at once ");
    a->StartRoutine(a->Sleeps(0.1f));
    // One step of 0.06 s falls short of 0.1 s and two make 0.12 s, so the wait has to end in the
    // second, although the host is inactive by then.
    Step(0.06f);
    EXPECT_EQ(Log(), "");
    a->Object()->SetActive(false); // a hidden host keeps its routines
    Step(0.06f);
    EXPECT_EQ(Log(), "awake ");
}

TEST_F(Routines, InnerOnesOutliveThoseThatWait) {
    a->StartRoutine(a->Screen(b, 2));
    // Screen goes with its host a, but the Ask it waited for belongs to b and still logs after its
    // two frames.
    a->Object()->Destroy();
    Step();
    Step();
    EXPECT_EQ(b->log, "reply ");
}

TEST_F(Routines, CallNobodyBackWhoHasStoppedWaiting) {
    a->StartRoutine(a->Listens(b));
    Step();
    EXPECT_EQ(Log() + b->log, "heard 1 stored ");
    a->StartRoutine(a->Listens(b)).Stop(); // its variables are gone, though it lives on
    Step();
    // b still has the first "stored " and adds a second. The missing "heard " shows that the
    // callback was skipped.
    EXPECT_EQ(Log() + b->log, "stored stored ");
    a->StartRoutine(b->Answer({a, [this](int) { a->log += "heard "; }})); // nobody waits
    Step();
    EXPECT_EQ(Log(), "heard ");
}

TEST_F(Routines, EndWithTheirOwnerAndWithTheirHost) {
    for (bool ownerGoes : {true, false}) {
        Ref<Worker> owner = SceneObject::Make("owner")->Add<Worker>(), host = SceneObject::Make("host")->Add<Worker>();
        // Starting runs the first step, so watch is already set when it is copied below. The copy
        // is needed because the owner may be destroyed.
        auto routine = host->StartRoutine(owner->StopsItself()); // its second step would use the owner
        auto held = owner->watch;
        EXPECT_FALSE(held.expired());
        (ownerGoes ? owner : host)->Object()->Destroy();
        // The routine is over at once, but its variables need only be gone after the next step.
        EXPECT_TRUE(routine.IsOver());
        Step();
        EXPECT_TRUE(held.expired());
    }
}

TEST_F(Routines, MayEndThemselves) {
    // The first step ends at NextFrame, so self is assigned before the second step uses it.
    a->self = a->StartRoutine(a->StopsItself());
    Step();
    EXPECT_TRUE(a->watch.expired());
    Step();
    EXPECT_EQ(Log(), "last ");
    a->StartRoutine(a->WaitsForAFailure());
    Step();
    EXPECT_EQ(Log(), "after it ");
    EXPECT_EQ(Errors(), std::vector<std::string>{"broken"});
    a->StartRoutine(a->DestroysItsHost());
    Step();
    EXPECT_FALSE(a);
    Step();
}

TEST_F(Routines, TakeAwayWhatTheyHaveShown) {
    const auto picture = [this] { return std::exchange(b->log, {}); };
    a->StartRoutine(a->Shows(b, true));
    EXPECT_EQ(picture(), "");
    Step();
    EXPECT_EQ(picture(), "hidden ");
    EXPECT_EQ(Errors(), std::vector<std::string>{"broken"});
    // Stop() alone has to run the AtEnd, with no step in between.
    a->StartRoutine(a->Shows(b, false)).Stop();
    EXPECT_EQ(picture(), "hidden ");
    a->StartRoutine(a->Shows(b, false));
    a->Object()->Destroy();
    Step();
    EXPECT_EQ(picture(), "") << "it goes with its screen";
}

TEST_F(Routines, EndWithoutAWordWhenWhatTheyWaitForIsGivenUp) {
    for (bool atOnce : {true, false}) {
        auto outer = a->StartRoutine(a->WaitsForOneWhoDoes(atOnce));
        // With atOnce the whole chain ends inside StartRoutine; otherwise the innermost routine
        // first waits a frame.
        EXPECT_EQ(outer.IsOver(), atOnce);
        Step();
        EXPECT_TRUE(outer.IsOver());
        EXPECT_EQ(Log(), "cleaned ");
        auto stepped = a->WaitsForOneWhoDoes(atOnce);
        for (int i = 0; i < 5; ++i) stepped.Step();
        EXPECT_TRUE(stepped.IsOver());
        EXPECT_EQ(Log(), "cleaned ");
    }
}

// The first 30 calls each halt at a wait and return true; the 31st runs to the end, returns false
// and isn't counted. Without the runner an error isn't collected in Errors() but thrown to the
// caller, and the routine is over afterwards.
TEST_F(Routines, TakeOneStepAPassWithoutTheRunner) {
    auto routine = a->ThirtyWaits();
    int steps = 0;
    while (routine.Step()) ++steps;
    EXPECT_EQ(steps, 30);
    auto failing = a->Fails();
    EXPECT_TRUE(failing.Step());
    EXPECT_THROW(failing.Step(), FatalError);
    EXPECT_FALSE(failing.Step());
}

// Random steps of nested and circular waits, stops, errors and destroyed hosts: nothing may leak, hang or be used after
// its end.
namespace {
// Each running Act holds one Guest, so a count of 0 means that the variables of all of them were
// destroyed.
int alive = 0;
struct Guest {
    Guest() { ++alive; }
    ~Guest() { --alive; }
    std::string text = "long enough to lie on the heap, where a late use shows";
};
struct Actor : Component {
    static inline std::vector<Ref<Actor>> all;
    static inline std::vector<Routine> handles;
    static inline std::mt19937 dice{7};
    // n must be above 0, as a remainder by 0 is undefined; this is why handles is tested for being
    // empty before a roll.
    static int Roll(int n) { return int(dice() % unsigned(n)); }

    // note is taken by value so that the coroutine keeps its own copy; a reference could dangle
    // after the first wait. depth limits how far routines can nest, whether awaited or started.
    Routine Act(int depth, std::string note) {
        Guest guest;
        // Roll(4) gives 0 to 3 and the loop runs down to 0, so there are one to four actions.
        for (int i = Roll(4); i >= 0; --i) {
            Ref<Actor> other = all[size_t(Roll(int(all.size())))];
            switch (Roll(12)) {
            case 0: co_await NextFrame(); break;
            case 1: co_await Seconds(float(Roll(5)) * 0.01f); break;
            case 2:
                // With n = 2 the condition is false twice and true at the third check. It may also
                // stop routines while it is being evaluated, and it reads its captured note, so a
                // use after destruction can show.
                co_await Until{[this, note, n = Roll(3)]() mutable {
                    if (Roll(9) == 0) StopRoutines();
                    return n-- <= 0 || note.empty();
                }};
                break;
            case 3:
            case 4:
                if (depth < 6 && other) co_await other->Act(depth + 1, note + "x");
                break;
            case 5:
                if (depth < 6 && other) handles.push_back(other->StartRoutine(other->Act(depth + 1, note)));
                break;
            case 6:
                if (!handles.empty()) handles[size_t(Roll(int(handles.size())))].Stop();
                break;
            case 7:
                if (Roll(3) == 0 && other) other->Object()->Destroy();
                break;
            case 8:
                if (Roll(3) == 0) Object()->Destroy();
                break;
            case 9:
                if (Roll(3) == 0) throw FatalError(note);
                break;
            case 10:
                if (Roll(2) == 0) StopRoutines();
                break;
            case 11:
                // The routine behind the handle may be over already or may itself wait for this
                // one, so waits can form circles.
                if (!handles.empty()) co_await handles[size_t(Roll(int(handles.size())))];
                break;
            }
        }
    }
    void OnFrame() override {
        if (Roll(3) == 0) handles.push_back(StartRoutine(Act(0, "start")));
    }
};
CLASS(Actor)
} // namespace

TEST_F(Routines, BearAnything) {
    Actor::all.resize(20);
    for (int frame = 0; frame < 3000; ++frame) {
        for (auto& actor : Actor::all)
            if (!actor) actor = SceneObject::Make("actor")->Add<Actor>();
        Step();
        // Drops the 30 oldest handles to keep the list short, so a routine may lose its handle
        // while it still runs.
        if (Actor::handles.size() > 60) Actor::handles.erase(Actor::handles.begin(), Actor::handles.begin() + 30);
    }
    // The static lists outlive the scene, so their references and handles must go before the count
    // is taken. The step after the reset lets the remaining routines be cleared away.
    Actor::all.clear();
    Actor::handles.clear();
    SceneLoad::Reset();
    Step();
    EXPECT_EQ(alive, 0);
    // Shows that the run really threw errors often, rather than passing because little happened.
    EXPECT_GT(Errors().size(), 100u);
}
