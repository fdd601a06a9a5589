/*
 * Places objects on a canvas, feeds them input frame by frame and gathers what they say in one
 * text that they share, so the order among different objects shows as well. Put makes an object at
 * a place, Frame plays one frame, and Log hands out the text and empties it for the next check.
 */
#pragma once
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Input.h"
#include "engine/input/PointerHandlers.h"
#include "harness/SceneTest.h"

// Objects of a screen of 720 x 1280 that note what they hear. Positions count from its lower left corner.
struct InputTest : SceneTest {
    Ref<SceneObject> screen;
    static inline std::string log;

    void SetUp() override {
        SceneTest::SetUp();
        log.clear();
        screen = SceneObject::Make("screen");
        screen->Add<Canvas>();
    }
    void TearDown() override {
        screen->Destroy();
        Input::Reset();
        SceneTest::TearDown();
    }
    template <class T> Ref<T> Put(std::string name, Rect place, Ref<SceneObject> parent = nullptr) {
        auto object = SceneObject::Make(std::move(name), parent ? parent : screen);
        // Anchors and pivot in the lower left corner make the corner of place the position itself.
        // A nested object therefore counts from its parent's corner.
        object->SetAnchors({0, 0}, {0, 0});
        object->SetPivot({0, 0});
        object->SetAt(place.Min());
        object->SetSize(place.Size());
        object->Add<Image>();
        return object->Add<T>();
    }
    static void Say(const Component& who, const std::string& what) {
        log += (log.empty() ? "" : ", ") + who.Object()->Name() + " " + what;
    }
    static std::string Log() { return std::exchange(log, {}); }

    void Frame(std::vector<RawInput> inputs = {}, float seconds = 1 / 60.f) {
        // The clock moves first, so the input is judged at the time of its own frame.
        Clock::Advance(seconds);
        Input::Frame(std::move(inputs));
        Pass();
    }
    static PointerInput Down(float x, float y, int finger = 0) { return {PointerInput::Phase::down, finger, {x, y}}; }
    static PointerInput Move(float x, float y, int finger = 0) { return {PointerInput::Phase::move, finger, {x, y}}; }
    static PointerInput Up(float x, float y, int finger = 0) { return {PointerInput::Phase::up, finger, {x, y}}; }
    static PointerInput Cancel(float x, float y, int finger = 0) {
        return {PointerInput::Phase::cancelled, finger, {x, y}};
    }
};
