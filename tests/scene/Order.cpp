// When which notification comes.
#include "harness/SceneTest.h"

namespace {
// All Tellers write into this one line, which is how the order between different objects can be
// seen.
std::string story;

struct Teller : Component {
    FIELDS(Component, id)
    std::string id;
    std::function<void(std::string_view step)> then; // what else happens in a step
    void Tell(std::string_view step) {
        // The step is written down before then runs, so it is in the story even when then throws
        // or destroys the object.
        story += id + "." + std::string(step) + " ";
        if (then) then(step);
    }
    void OnCreated() override { Tell("created"); }
    void OnEnabled() override { Tell("enabled"); }
    void OnDisabled() override { Tell("disabled"); }
    void OnBegin() override { Tell("begin"); }
    void OnFrame() override { Tell("frame"); }
    void OnLateFrame() override { Tell("late"); }
    void OnDestroyed() override { Tell("destroyed"); }
};
CLASS(Teller)

struct Order : SceneTest {
    void SetUp() override {
        SceneTest::SetUp();
        // The story is global and outlives a test, so the leavings of the one before must go.
        story.clear();
    }
    static Ref<Teller> Make(std::string id, Ref<SceneObject> parent = nullptr) {
        auto object = SceneObject::Make(id, parent);
        // Hidden before the component is added, so that nothing is told until the id is set and
        // the test itself picks the moment of waking.
        object->SetActive(false);
        auto teller = object->Add<Teller>();
        teller->id = id;
        return teller;
    }
    // Reading also empties the story, so each check sees only what happened since the last one.
    static std::string Story() { return std::exchange(story, {}); }
};
} // namespace

TEST_F(Order, OfOneLife) {
    auto a = Make("a"), b = Make("b", a->Object());
    EXPECT_EQ(Story(), "");
    b->Object()->SetActive(true);
    Step();
    EXPECT_EQ(Story(), ""); // hidden by its parent
    a->Object()->SetActive(true);
    // Showing a wakes the whole branch at once, the parent before its child.
    EXPECT_EQ(Story(), "a.created a.enabled b.created b.enabled ");
    Step();
    // Each kind of call goes round to all objects before the next kind starts. begin comes once in
    // a life, and later frames lack it.
    EXPECT_EQ(Story(), "a.begin b.begin a.frame b.frame a.late b.late ");
    a->SetEnabled(false);
    b->Object()->SetActive(false);
    Step();
    // a is stopped by its component and b by its object; both are told at once, and neither gets a
    // frame.
    EXPECT_EQ(Story(), "a.disabled b.disabled ");
    b->Object()->SetActive(true);
    a->SetEnabled(true);
    Step();
    EXPECT_EQ(Story(), "b.enabled a.enabled a.frame b.frame a.late b.late "); // the order in which they were created
    a->Object()->Destroy();
    // A second Destroy adds nothing: each ending is told once, and only when the Step sweeps.
    a->Object()->Destroy();
    EXPECT_EQ(Story(), "");
    Step();
    EXPECT_EQ(Story(), "a.disabled a.destroyed b.disabled b.destroyed ");
    EXPECT_FALSE(a);
}

TEST_F(Order, OfWhatIsMadeInsideAFrame) {
    auto a = Make("a");
    Ref<Teller> b, c;
    a->then = [&](std::string_view step) {
        // b is woken while the begin calls are running, so it still gets its begin and its first
        // frame in the same Step.
        if (step == "begin") b = Make("b"), b->Object()->SetActive(true);
        // frame comes in each Step, so without the check for c another one would be made each
        // time.
        if (step == "frame" && !c) c = Make("c"), c->Object()->SetActive(true);
    };
    a->Object()->SetActive(true);
    Step();
    // c is created and enabled at once, but gets no frame or late before it has had its begin.
    EXPECT_EQ(Story(), "a.created a.enabled a.begin b.created b.enabled b.begin "
                       "a.frame c.created c.enabled b.frame a.late b.late ");
    Step(); // c was made after the first-frame calls
    EXPECT_EQ(Story(), "c.begin a.frame b.frame c.frame a.late b.late c.late ");
}

TEST_F(Order, SurvivesStepsThatChangeTheTree) {
    struct Case {
        const char *when, *what;
        std::function<void(Ref<SceneObject> a)> act;
        // What stands before the bar comes from showing the parent, what follows from Begin and
        // Sweep.
        std::string then;
    };
    // An object that goes or hides during created is never enabled, so it gets no disabled either.
    // In each case b must get its own calls, whatever a does to the list that is being walked.
    Case cases[] = {
        {"created", "destroys itself", [](auto a) { a->Destroy(); },
            "a.created b.created b.enabled | b.begin a.destroyed "},
        {"created", "hides itself", [](auto a) { a->SetActive(false); }, "a.created b.created b.enabled | b.begin "},
        {"created", "goes to the end", [](auto a) { a->SetLast(); },
            "a.created a.enabled b.created b.enabled | a.begin b.begin "},
        {"enabled", "leaves its parent", [](auto a) { a->SetParent(nullptr, Keep::local); },
            "a.created a.enabled b.created b.enabled | a.begin b.begin "},
        {"begin", "destroys the parent", [](auto a) { a->Parent()->Destroy(); },
            "a.created a.enabled b.created b.enabled | a.begin a.disabled a.destroyed b.disabled b.destroyed "},
    };
    for (auto& [when, what, act, expected] : cases) {
        SCOPED_TRACE(std::string(when) + ": " + what);
        auto top = SceneObject::Make("top");
        top->SetActive(false);
        auto a = Make("a", top), b = Make("b", top);
        a->then = [&](std::string_view step) {
            if (step == when) act(a->Object());
        };
        // Still hidden by top, so nothing is told yet. Showing top then wakes both in one walk,
        // and a acts in the midst of it.
        a->Object()->SetActive(true);
        b->Object()->SetActive(true);
        top->SetActive(true);
        story += "| ";
        // Begin and Sweep are called by themselves, without the frame calls that a whole Step
        // would bring into the story.
        Scenes::Begin();
        Scenes::Sweep();
        EXPECT_EQ(Story(), expected);
        SceneLoad::Reset();
        // Clearing the scene may tell of more endings, which must not run into the next case.
        Story();
    }
}

TEST_F(Order, AnErrorEndsItsOwnCallOnly) {
    auto a = Make("a"), b = Make("b");
    // Thrown after the step has been written, so the story shows that the call came and the errors
    // show that it failed.
    a->then = [](std::string_view step) {
        if (step == "frame" || step == "created") throw FatalError("broken " + std::string(step));
    };
    a->Object()->SetActive(true);
    b->Object()->SetActive(true);
    Story();
    Step();
    // Neither error stops anything else: a still begins after its failed created and gets late
    // after its failed frame, and b misses nothing.
    EXPECT_EQ(Story(), "a.begin b.begin a.frame b.frame a.late b.late ");
    EXPECT_EQ(Errors(), (std::vector<std::string>{"broken created", "broken frame"}));
}
