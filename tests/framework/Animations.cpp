// How objects come and go.
#include "engine/motion/Animator.h"
#include "framework/animation/ShowHideAnimAnimator.h"
#include "framework/animation/ShowHideAnimScale.h"
#include "framework/animation/ShowHideAnimSlide.h"
#include "framework/animation/WaitForAnimation.h"
#include "harness/TestGame.h"

using namespace Kesh;

namespace {
// The begin and end events and the callbacks given to Show and Hide all write into one string, so
// a single comparison also proves their order.
struct Animations : TestGame {
    std::string log;
    Ref<SceneObject> object = SceneObject::Make("Panel");

    template <class T> Ref<T> Add() {
        object->AddRect();
        object->Add<CanvasGroup>();
        auto animation = object->Add<T>();
        animation->onAnimation += {this, [this](bool begins) { log += begins ? "begin " : "end "; }};
        return animation;
    }
    Action<> Note(std::string text) {
        return {this, [this, text] { log += text + " "; }};
    }
};
} // namespace

TEST_F(Animations, ShrinkIntoTheirPlace) {
    auto animation = Add<ShowHideAnimScale>();
    object->SetScale({2, 2, 1});
    // The animation starts from this scale and shrinks the object from 4 to the 2 it had before
    // Show.
    animation->showScale = {4, 4, 1};
    // The animation has to run even while the game's time stands still. The time scale is global,
    // so the last line sets it back to 1.
    Clock::SetTimeScale(0);
    animation->Show(Note("shown"));
    EXPECT_EQ(log, "begin ");
    EXPECT_NEAR(object->Scale().x, 4, 0.1f); // not for one frame at its full size
    EXPECT_NEAR(animation->alpha(), 0, 0.05f);
    Step(4, 0.0375f); // the call itself was a step
    // The scale has arrived by now, but the state changes and the end is reported one step later.
    EXPECT_EQ(animation->animationState, ShowHideAnim::AnimationState::Show);
    EXPECT_EQ(object->Scale().x, 2);
    Step();
    EXPECT_EQ(log, "begin end shown "); // the action comes last
    Clock::SetTimeScale(1);
}

TEST_F(Animations, SlideOutOfThePlaceWhereTheyRest) {
    auto animation = Add<ShowHideAnimSlide>();
    object->SetAt({5, 100});
    // Hide interrupts this one, so its callback is dropped and the log shows two begins before the
    // first end.
    animation->Show(Note("never"));
    Step(4);
    EXPECT_GT(object->At().y, 101);
    animation->Hide(Note("hidden")); // cuts the other one short
    // Hide starts from the resting place, not from the height that Show had reached.
    EXPECT_NEAR(object->At().y, 100, 1);
    EXPECT_GT(animation->alpha(), 0.9f);
    Step(6);
    EXPECT_GT(object->At().y, 110);
    Step(6);
    // Once hidden, the object is put back where it rested, so that a later Show finds the right
    // place.
    EXPECT_EQ(object->At(), Vector2(5, 100));
    EXPECT_EQ(animation->alpha(), 0);
    EXPECT_EQ(log, "begin begin end hidden ");

    animation->Show(Note("ended"));
    animation->EndAnimation();
    Step();
    EXPECT_EQ(animation->alpha(), 1);
    animation->Hide(Note("never"));
    // When the object dies in the middle of hiding, neither the end event nor the callback
    // follows.
    object->Destroy();
    Step(20);
    EXPECT_EQ(log, "begin begin end hidden begin end ended begin ");
}

TEST_F(Animations, FollowAnAnimator) {
    auto controller = std::make_shared<AnimatorController>();
    // Adds a state whose clip moves alpha from one value to the other in 0.2 s, which is 12 steps
    // of 1/60 s.
    auto add = [&](std::string name, float from, float to) {
        auto clip = std::make_shared<AnimationClip>();
        clip->length = 0.2f;
        clip->tracks = {{".", AnimationClip::Property::alpha, {{.value = {from}}, {.time = 0.2f, .value = {to}}}}};
        controller->states.push_back({name, clip, clip});
    };
    add("Away", 0, 0), add("Come", 0, 1), add("Go", 1, 0);
    // Setting the flag leads from Away to Come, and clearing it leads from Come to Go.
    controller->changes = {{"showFlg", true, "Away", "Come"}, {"showFlg", false, "Come", "Go"}};
    auto animation = Add<ShowHideAnimAnimator>();
    auto animator = object->Add<Animator>();
    animator->SetController(controller);
    Step(30);

    bool waited = false;
    // The animator is copied into the routine, but waited is a reference, so that local has to
    // outlive the routine.
    auto wait = [](Ref<Animator> animator, bool& waited) -> Routine {
        co_await WaitForAnimation(animator);
        waited = true;
    };
    animation->Show(Note("shown"));
    animation->StartRoutine(wait(animator, waited));
    // After 11 of the 12 steps alpha is about 0.92, and nothing may be reported yet.
    Step(11);
    EXPECT_EQ(log, "begin ");
    EXPECT_FALSE(waited);
    EXPECT_NEAR(animation->alpha(), 0.9f, 0.1f);
    Step(4);
    EXPECT_EQ(log, "begin end shown ");
    EXPECT_TRUE(waited);

    // The argument resets the flag and passes it on in one expression. With the animation over,
    // the routine runs to its end inside StartRoutine, without a step.
    animation->StartRoutine(wait(animator, waited = false)); // over already
    EXPECT_TRUE(waited);
    animator->Play("Come");
    animation->StartRoutine(wait(animator, waited = false));
    // A disabled animator makes no progress, so the wait has to give up by itself.
    animator->SetEnabled(false);
    Step();
    EXPECT_TRUE(waited) << "it would never end";
    animator->SetEnabled(true);
    Step(15);
    animation->Hide(Note("hidden"));
    Step(11);
    EXPECT_EQ(log, "begin end shown begin ");
    Step(4);
    EXPECT_EQ(log, "begin end shown begin end hidden ");
    EXPECT_EQ(animation->alpha(), 0);
}
