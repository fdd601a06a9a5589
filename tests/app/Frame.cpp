/*
 * Checks in which order one step of the game runs its parts, by letting them append words to a
 * shared story. Witness writes from its hooks, its routine and a tween, Leaf from its destruction,
 * and the test compares the whole text. Overlay paints in the GUI pass instead, to show that the
 * drawing of the same step already holds it.
 */
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Image.h"
#include "engine/input/PointerHandlers.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Changes.h"
#include "engine/ui/Gui.h"
#include "harness/TestGame.h"

namespace {
std::string story;

struct Witness : Component, PressHandler {
    Routine Wait() {
        for (;;) {
            co_await NextFrame();
            story += "routine ";
        }
    }
    void OnCreated() override {
        StartRoutine(Wait());
        Tween::Delay(this, 0, [] { story += "tween "; });
    }
    void OnPointerDown(const PointerEvent&) override { story += "input "; }
    void OnFixedFrame() override { story += "fixed "; }
    void OnBegin() override { story += "begin "; }
    void OnFrame() override { story += "frame "; }
    void OnLateFrame() override {
        story += "late ";
        // Destroyed in the late hook, the child is swept after it and still before the GUI pass,
        // hence "late sweep gui".
        if (auto child = Object()->Find("Child")) child->Destroy();
    }
    void OnGuiPass() override { story += "gui "; }
};
CLASS(Witness)

struct Leaf : Component {
    void OnDestroyed() override { story += "sweep "; }
};
CLASS(Leaf)

struct Overlay : Component {
    void OnGuiPass() override { Gui::Fill({0, 0, 720, 1280}, {1, 0, 0, 1}); }
};
CLASS(Overlay)
} // namespace

using Frame = TestGame;

TEST_F(Frame, ShowsTheGuiPassAtOnce) {
    SceneObject::Make("Object")->Add<Overlay>();
    Step();
    EXPECT_FALSE(Changes::drawing);
    EXPECT_EQ(Drawing::Build().quads.size(), 1u);
}

TEST_F(Frame, RunsItsStepsInOneOrder) {
    auto canvas = SceneObject::Make("Canvas");
    canvas->Add<Canvas>();
    auto object = SceneObject::Make("Object", canvas);
    object->Add<Image>();
    object->SetSize({100, 100});
    auto witness = object->Add<Witness>();
    Step();
    // The first step has already told of "begin" and of the tween from OnCreated. The story starts
    // afresh, and a new tween is made below.
    story.clear();
    SceneObject::Make("Child", object)->Add<Leaf>();
    Tween::Delay(witness, 0, [] { story += "tween "; });
    Press("Object");
    EXPECT_EQ(story, "input fixed frame routine tween late sweep gui ");
    object->Destroy();
    Release();
}
