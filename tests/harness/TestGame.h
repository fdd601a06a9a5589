#pragma once
#include "engine/core/Action.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/input/RawInput.h"
#include "engine/scene/SceneObject.h"

#include <gtest/gtest.h>

class Window;

// The whole engine without window, sound card and network. A test steps its frames, sets its clock and touches its
// objects by name, through real pointer events. A warning or error that nobody expects fails the test.
// It can own the callbacks of a test: {this, [&] { ... }}.
class TestGame : public testing::Test, public Watched {
public:
    TestGame();
    ~TestGame() override;

    void Step(int frames = 1, float seconds = 1 / 60.f);
    bool StepUntil(const std::function<bool()>& reached, int mostFrames = 1000);
    void Open(const std::string& scene); // and steps until it is there

    // By name or path: "Hub/ButtonMenu". The pointer goes to the middle of the object.
    void Press(std::string_view object);
    void PressAt(Vector2 screenPoint); // whatever lies there
    void Release();
    void Tap(std::string_view object);
    void Tap(const SceneObject& object);
    void Drag(std::string_view from, std::string_view to, int frames = 8);
    void MoveTo(Vector2 screenPoint);
    void Type(std::string_view text);
    void Key(std::string name);
    void Send(RawInput input); // in the next frame

    static void SetNow(std::string_view localTime); // "2019-05-20 12:00:00"
    void Expect(std::string part);                  // the next unexpected report that holds this text is fine
    std::vector<std::string> Reports();             // all warnings and errors since the last call; they are fine too

    static Vector2 ScreenPointOf(std::string_view object);
    static Vector2 ScreenPointOf(const SceneObject& object) { return Canvas::MiddleOf(object); }
    static Ref<SceneObject> Find(std::string_view path); // fails the test when there is none
    static Picture Shot();

protected:
    void TearDown() override;
    virtual void BeforeFrame() {}
    virtual void OnFrame() {} // after each one
    Window* window = nullptr; // a real one, which a test can open: what happens there counts too

private:
    std::vector<RawInput> _input;
    std::vector<std::string> _expected, _reports;
    Vector2 _pointer;
};
