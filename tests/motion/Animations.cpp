/*
 * Plays clips and controllers that are written as JSON into the test's files, and compares poses,
 * calls and states after a known number of frames. Play builds an object with an Animator and a
 * Listener from them; the Listener adds each call to one shared string, which Story hands out and
 * empties. A frame lasts an eighth of a second unless a test says otherwise, so Frame(4) stands
 * for half a second, and the expected values follow from that.
 */
#include "Fixture.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"

namespace {
// It lives outside the Listener, so that a test can still read the calls after the object is
// destroyed.
std::string story;

struct Listener : Component {
    FIELDS(Component)
    MESSAGES(Component, OnStep, OnSound, OnEnd)
    std::function<void()> then;
    void OnStep() { Tell("step "); }
    void OnSound(const std::string& id) { Tell(id + " "); }
    void OnEnd() { Tell("end "); }
    // The text is added before the action runs. A call that throws or destroys the object is
    // therefore still part of the story.
    void Tell(const std::string& what) {
        story += what;
        if (then) then();
    }
};
CLASS(Listener)

struct Animations : MotionTest {
    Ref<Animator> animator;
    std::string Story() { return std::exchange(story, {}); }

    // An object with a light below it that plays these states.
    void Play(std::string controller) {
        files->files["Test.controller"] = std::move(controller);
        files->files["Test.template"] = R"({ "name": "Window", "Listener": {}, "Animator": { "controller": "Test" },
            "children": [ { "name": "Light", "Image": {} }, { "name": "Panel", "children": [ { "name": "Text" } ] } ] })";
        // The files have the same names in each Play, so what was loaded from an earlier text has
        // to go before Load, or the old controller would be played again.
        Scenes::Sweep();
        Resources::FreeUnused();
        object = Resources::Load<Template>("Test")->Make();
        animator = object->Get<Animator>();
    }
    float X() { return object->At().x; }
};
} // namespace

TEST_F(Animations, MoveAllThatAClipCanName) {
    files->files["Spark.png"] = Picture(2, 2).ToPng();
    Play(R"({ "states": { "Show": { "keys": {
        ".": { "at": [[0, [0, 10]], [1, [8, 20], "linear"]], "turn": [[0, 0], [1, 90, "linear"]] },
        "Light": { "scale": [[0, 1], [1, 3, "linear"]], "size": [[0, [0, 0]], [1, [40, 20], "linear"]],
                   "alpha": [[0, 0], [1, 1, "linear"]], "color": [[0, "#FF0000"], [1, "#0000FF", "linear"]],
                   "sprite": [[0, null], [0.5, "Spark"]] },
        "Panel": { "alpha": [[0, 1], [1, 0, "quadOut"]] },
        "Panel/Text": { "active": [[0, false], [0.25, true], [0.75, false]], "scale": [[0, [1, 2]], [0.5, [1, 2]], [0.5, 5]] } } } } })");
    auto light = object->Find("Light"), text = object->Find("Panel/Text");
    auto image = light->Get<Image>();
    EXPECT_FALSE(text->IsActive()); // the first pose is there inside the call that shows the object
    EXPECT_EQ(text->Scale(), Vector3(1, 2, 1));
    Frame(4);
    // Half of the second is over, which puts the linear keys midway: (0, 10) and (8, 20) give (4,
    // 15).
    EXPECT_EQ(object->At(), Vector2(4, 15));
    EXPECT_EQ(object->Angles().z, 45);
    EXPECT_EQ(light->Scale(), Vector3(2, 2, 1));
    EXPECT_EQ(light->Size(), Vector2(20, 10));
    // Two tracks meet in one colour: "color" gives the half red and half blue, "alpha" the fourth
    // number.
    EXPECT_EQ(*image->color, (Color{0.5f, 0, 0.5f, 0.5f}));
    EXPECT_EQ(image->sprite.Get(), Resources::Load<Sprite>("Spark"));
    // The template gives Panel no group, yet its alpha arrives in one. At half time quadOut has
    // covered 1 - 0.5 * 0.5 = 0.75 of the way from 1 to 0, which leaves 0.25.
    EXPECT_EQ(object->Find("Panel")->Get<CanvasGroup>()->alpha, 0.25f);
    EXPECT_TRUE(text->IsActive());
    EXPECT_EQ(text->Scale(), Vector3(5, 5, 1)); // two keys at one time: a jump
    Frame(5);
    // Nine frames are 1.125 seconds, more than the clip has, and the last keys hold without going
    // beyond them.
    EXPECT_EQ(object->At(), Vector2(8, 20));
    EXPECT_FALSE(text->IsActive());
    object->SetAt({1, 1}); // the clip lets go at its end
    Frame();
    EXPECT_EQ(object->At(), Vector2(1, 1));
}

TEST_F(Animations, ComeFromOutsideOfAnyWindow) {
    files->files["Comes.clip"] = R"({ "keys": { ".": { "at": [[0, [-600, 5, -1]], [1, [0, 5], "linear"]] } } })";
    files->files["Screen.template"] = R"({ "name": "Screen", "Canvas": {}, "children": [
        { "name": "Column", "rect": { "size": [0, 0] }, "children": [{ "name": "Unit", "Animator": { "clip": "Comes" } }] }
        ] })";
    // A start that lies outside a narrow window would be visible in a wide one. The key with -1 is
    // moved further to the left there, and the shift fades on the way: -600 - 920 = -1520, then
    // -300 - 460 = -760, then 0.
    for (const auto& [window, beside] : {std::pair(Vector2(360, 640), 0), {Vector2(1280, 640), 920}}) {
        Screen::SetSize(window);
        const auto screen = Resources::Load<Template>("Screen")->Make();
        const auto unit = screen->Find("Column/Unit");
        EXPECT_EQ(unit->At(), Vector2(-600 - beside, 5));
        Frame(4);
        EXPECT_EQ(unit->At(), Vector2(-300 - beside / 2, 5));
        Frame(4);
        EXPECT_EQ(unit->At(), Vector2(0, 5));
        screen->Destroy();
    }
    // The size is static and would otherwise stay for the tests that run later.
    Screen::SetSize({720, 1280});
}

TEST_F(Animations, CallEachKeyOnceAPass) {
    struct Case {
        const char* what;
        bool loops;
        std::vector<float> frames;
        std::string story;
    };
    // A bar marks the end of each frame. In the fourth case the second frame goes from 0.75 to
    // 1.25, so it calls the key at 1 and then the one at 0 of the new round. In the last case it
    // reaches 3.25 and passes every key more than once, yet each is called a single time.
    Case cases[] = {
        {"short frames", false, {0.25f, 0.25f, 0.25f, 0.25f, 0.25f}, "step | se_1 | | end | | "},
        {"a long frame", false, {5, 1}, "step se_1 end | | "},
        {"a loop", true, {0.5f, 0.5f, 0.5f, 0.5f}, "step se_1 | end step | se_1 | end step | "},
        {"a frame over the joint", true, {0.75f, 0.5f}, "step se_1 | end step | "},
        {"a frame longer than the loop", true, {0.75f, 2.5f}, "step se_1 | se_1 end step | "},
    };
    for (auto& [what, loops, frames, expected] : cases) {
        SCOPED_TRACE(what);
        Play(std::string(R"({ "states": { "Run": { "loop": )") + (loops ? "true" : "false") +
             R"(, "calls": [[0, "OnStep"], [0.5, "OnSound", "se_1"], [1, "OnEnd"]] } } })");
        for (float seconds : frames) {
            Frame(1, seconds);
            story += "| ";
        }
        EXPECT_EQ(Story(), expected);
        // A looping object that stayed in the scene could go on writing into the story of the next
        // case.
        object->Destroy();
    }
}

TEST_F(Animations, JumpOverCalls) {
    Play(R"({ "states": { "Show": { "length": 4, "keys": { ".": { "at": [[0, [0, 0]], [4, [8, 0], "linear"]] } },
        "calls": [[1, "OnStep"], [2, "OnEnd"], [2.5, "OnSound", "late"]] } } })");
    Frame(2);
    // The calls at 1 and 2 are left out, also the one that lies exactly on the target. One second
    // later the time is 3, so only the call at 2.5 has been made, and x is 8 * 3 / 4 = 6.
    animator->JumpTo(2);
    EXPECT_EQ(X(), 4) << "at once";
    EXPECT_EQ(animator->Time(), 2);
    Frame(8);
    EXPECT_EQ(Story(), "late ");
    EXPECT_EQ(X(), 6);
    Frame(20);
    EXPECT_GE(animator->NormalizedTime(), 1) << "stays past its end";
    EXPECT_EQ(X(), 8);
}

TEST_F(Animations, GoOnWhateverACallDoes) {
    std::pair<const char*, std::function<void()>> cases[] = {
        {"destroy", [&] { object->Destroy(); }},
        {"hide", [&] { object->SetActive(false); }},
        {"another state", [&] { animator->Play("Other"); }},
        {"an error", [&] { throw FatalError("broken"); }},
    };
    for (auto& [what, then] : cases) {
        Play(R"({ "states": { "Run": { "calls": [[0, "OnStep"], [0.5, "OnEnd"]] }, "Other": null } })");
        // This is early enough although the state already plays: the call at time 0 comes with the
        // first frame and not inside Play.
        object->Get<Listener>()->then = then;
        // One frame covers both calls, so the action of the first decides about the second within
        // the same frame. Destroying, hiding or changing the state drops it; an error does not.
        Frame(1, 1);
        EXPECT_EQ(Story(), what == std::string("an error") ? "step end " : "step ") << what;
        Frame();
    }
    // Both calls of the last case throw, and each error is reported for itself.
    EXPECT_EQ(Errors(), (std::vector<std::string>{"broken", "broken"}));
}

TEST_F(Animations, PlayStatesAtOnceAndAnew) {
    Play(R"({ "states": { "Idle": { "loop": true, "keys": { ".": { "at": [[0, [0, 0]], [0.5, [4, 0], "linear"]] } } },
                          "Open": { "keys": { ".": { "at": [[0, [10, 0]], [1, [18, 0], "linear"]] } } } } })");
    EXPECT_EQ(animator->State(), "Idle");
    Frame(5);
    // Five frames are 0.625 seconds, or 1.25 rounds of a loop of 0.5. A quarter of the way from 0
    // to 4 is 1.
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(animator->NormalizedTime(), 1.25); // in loops too
    for (int i = 0; i < 2; ++i) {
        animator->Play("Open"); // the second time while it plays
        EXPECT_EQ(animator->StateHash(), Animator::HashOf("Open"));
        EXPECT_EQ(animator->NormalizedTime(), 0);
        EXPECT_EQ(X(), 10);
        Frame(2);
        EXPECT_EQ(X(), 12);
    }
    // A speed of 0 halts the pose, but the state still counts as playing.
    animator->speed = 0;
    Frame(3);
    EXPECT_EQ(X(), 12);
    EXPECT_TRUE(animator->IsPlaying());
    // Advance moves the time although the speed is 0.
    animator->Advance(10000);
    EXPECT_EQ(X(), 18);
    EXPECT_GT(animator->NormalizedTime(), 1);
    EXPECT_FALSE(animator->IsPlaying());

    animator->speed = 1;
    animator->Play("Lost"); // counts as played
    EXPECT_EQ(Errors(), std::vector<std::string>{"Window has no animation state \"Lost\""});
    EXPECT_FALSE(animator->IsPlaying());
    Frame();
    // Code that waits for the normalized time to pass 1 would otherwise wait forever for a state
    // that does not exist.
    EXPECT_GT(animator->NormalizedTime(), 1);
}

TEST_F(Animations, FollowTheirObject) {
    const char* states = R"({ "states": { "Idle": { "keys": { ".": { "at": [[0, [0, 0]], [1, [8, 0], "linear"]] } } },
                                          "Open": { "keys": { ".": { "at": [[0, [10, 0]], [1, [18, 0], "linear"]] } } } } })";
    auto hide = [&] { object->SetActive(false); };
    auto show = [&] { object->SetActive(true); };
    auto off = [&] { animator->SetEnabled(false); };
    auto on = [&] { animator->SetEnabled(true); };
    auto play = [&] { animator->Play("Open"); };
    struct Case {
        const char* what;
        std::vector<std::function<void()>> steps; // with two frames after each
        std::vector<float> x;
    };
    // Two frames are a quarter of the clip, so Open stands at 12 and Idle at 2 after them. Hiding
    // forgets the state, and showing begins with the first one, Idle, unless another was asked for
    // meanwhile. Switching the Animator off only pauses it: Open goes on from 12 to 14. While
    // hidden or off, a Play does not move the object, which stays at 0.
    Case cases[] = {
        {"shown again: from the beginning", {play, hide, show}, {12, 12, 2}},
        {"asked for while hidden", {hide, play, show}, {0, 0, 12}},
        {"off and on: goes on", {play, off, on}, {12, 12, 14}},
        {"asked for while off", {off, play, on}, {0, 0, 12}},
    };
    for (auto& [what, steps, x] : cases) {
        SCOPED_TRACE(what);
        Play(states);
        Frame(2);
        for (size_t i = 0; i < steps.size(); ++i) {
            // Takes the time back to 0, so that the two frames before the loop do not count in the
            // expected numbers.
            if (i == 0) animator->Play("Idle");
            steps[i]();
            EXPECT_EQ(animator->IsPlaying(), animator->IsActiveAndEnabled());
            Frame(2);
            EXPECT_EQ(X(), x[i]) << i;
        }
    }
}

TEST_F(Animations, ChangeStatesByBooleans) {
    Play(R"({ "states": { "start": null, "Push": { "length": 1 }, "Open": null, "Closed": null }, "changes": [
        { "when": "Push", "to": "Push", "clear": true }, { "when": "Init", "to": "start", "clear": true },
        { "when": "shown", "from": "start", "to": "Open" }, { "when": "!shown", "from": "Open", "to": "Closed" } ] })");
    // Returns the state right after the boolean is set, which shows that a change happens inside
    // SetBool and does not wait for a frame.
    auto set = [&](const char* name, bool value = true) {
        animator->SetBool(name, value);
        return animator->State();
    };
    EXPECT_EQ(set("Init"), "start");
    EXPECT_EQ(set("Push"), "Push"); // the button never clears what it sets
    Frame(2);
    // A rule with "clear" takes its boolean back when it is used. Setting it again therefore
    // starts the same state anew, as the time of 0 shows.
    EXPECT_EQ(set("Push"), "Push");
    EXPECT_EQ(animator->NormalizedTime(), 0);
    // The rule for "shown" holds only from "start", so nothing happens yet. The boolean stays set
    // and takes effect once Init has led to "start" and a frame has passed.
    EXPECT_EQ(set("shown"), "Push");
    EXPECT_EQ(set("Init"), "start");
    Frame();
    EXPECT_EQ(animator->State(), "Open"); // one change at a time
    EXPECT_EQ(set("shown", false), "Closed");
    // The state is Closed here, from which no rule leads to Open. Showing begins again at "start",
    // and the boolean set meanwhile leads on from there.
    object->SetActive(false);
    set("shown");
    object->SetActive(true);
    EXPECT_EQ(animator->State(), "Open"); // already when it is shown

    object->SetActive(false);
    set("shown", false);
    set("Push");
    // Setting a controller, even the same one, must not lose the booleans that were set while the
    // object was hidden.
    animator->SetController(animator->Controller());
    object->SetActive(true);
    EXPECT_EQ(animator->State(), "Push");
}

TEST_F(Animations, ExchangeClipsAndControllers) {
    // Each clip has a single key with its own x, so the position tells which clip was played.
    auto clip = [](int x) { return R"({ "keys": { ".": { "at": [[0, [)" + std::to_string(x) + ", 0]]] } } }"; };
    files->files["Effect/Reach01.clip"] = clip(1);
    files->files["Effect/Reach02.clip"] = clip(2);
    files->files["Effect/Complete.clip"] = clip(3);
    Play(R"({ "states": { "Wait": null, "Reach": "Effect/Reach01", "Complete": "Effect/Complete" } })");
    auto xOf = [&](const char* state) {
        animator->Play(state);
        return X();
    };
    EXPECT_EQ(xOf("Reach"), 1);
    // The clip to be replaced is named without its folder: "Reach01" for "Effect/Reach01".
    animator->ReplaceClip("Reach01", Resources::Load<AnimationClip>("Effect/Reach02"));
    EXPECT_EQ(xOf("Reach"), 2);
    EXPECT_EQ(xOf("Complete"), 3);
    animator->ReplaceClip("Complete", Resources::Load<AnimationClip>("Effect/Reach02"));
    EXPECT_EQ(xOf("Reach"), 1); // the plain controller otherwise
    EXPECT_EQ(xOf("Complete"), 2);

    files->files["Next.controller"] =
        R"({ "states": { "Wait": null, "Enemy": null }, "changes": [{ "when": "Enemy", "to": "Enemy" }] })";
    // The present controller has no rule for this boolean. It is kept all the same, and the next
    // controller follows it at once when it is set.
    animator->SetBool("Enemy", true);
    animator->SetController(Resources::Load<AnimatorController>("Next"));
    EXPECT_EQ(animator->State(), "Enemy");
}

TEST_F(Animations, HurryInTests) {
    Play(R"({ "states": { "Run": { "length": 60, "calls": [[30, "OnStep"]] } } })");
    Animator::hurries = true;
    // Two frames are only a quarter of a second, but in a hurry they pass the whole minute. The
    // call at 30 is made on the way and not left out as by JumpTo.
    Frame(2);
    EXPECT_GT(animator->NormalizedTime(), 1);
    EXPECT_EQ(Story(), "step ");
}

TEST_F(Animations, NameTheFileOfAMistake) {
    std::pair<const char*, const char*> cases[] = {
        {R"({ "keys": { ".": { "width": [[0, 1]] } } })", "there is no property \"width\""},
        {R"({ "keys": { ".": { "alpha": [[1, 1], [0, 1]] } } })", ".: the times of alpha go back"},
        {R"({ "keys": { ".": { "alpha": [[0, 1, "bouncy"]] } } })", "there is no ease \"bouncy\""},
        {R"({ "keys": { ".": { "alpha": 1 } } })", ".: alpha has no key"},
        {R"({ "keys": { ".": { "alpha": [[0]] } } })", "a key is [time, value] or [time, value, ease]"},
        {R"({ "length": 1, "calls": [[2, "OnEnd"]] })", "it has keys behind its length"},
        {R"({ "speed": 1 })", "there is no setting \"speed\""},
    };
    for (auto& [text, error] : cases) {
        // Each case uses the same name, so a load that failed must not be remembered, or the next
        // text would never be read.
        files->files["Wrong.clip"] = text;
        try {
            Resources::Load<AnimationClip>("Wrong");
            ADD_FAILURE() << text;
        } catch (const FatalError& found) {
            EXPECT_EQ(found.what(), std::string("Wrong.clip: ") + error);
        }
    }
}
