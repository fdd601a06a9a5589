#pragma once
#include "engine/app/GameLoop.h"
#include "engine/draw/Graphic.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "harness/SceneTest.h"

// Something that can be seen, without a picture.
struct Plate : Graphic {
    FIELDS(Graphic)
    void Draw(Painter&) override {}
};

// Frames of an eighth of a second with everything that moves.
struct MotionTest : SceneTest {
    Ref<SceneObject> object = SceneObject::Make("Object");

    void TearDown() override {
        SceneTest::TearDown();
        Tween::Pass();
        EXPECT_EQ(Tween::Count(), 0u);
        Clock::SetTimeScale(1);
    }
    static void Frame(int count = 1, float seconds = 0.125f) {
        for (int i = 0; i < count; ++i) GameLoop::Frame(seconds);
    }
};
