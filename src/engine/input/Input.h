#pragma once
#include "engine/input/RawInput.h"
#include "engine/scene/SceneObject.h"

struct Touch {
    enum class Phase { began, held, ended, cancelled };
    int finger = 1;
    Vector2 position;
    Phase phase = Phase::began;
};

// What the player does in this frame.
class Input {
public:
    // Hands the pointer events to the objects, and keeps the rest for the questions below. A press lasts until the next
    // frame at least: what follows a release that came too early waits for it.
    static void Frame(std::vector<RawInput> fromWindow);
    static const std::vector<RawInput>& Events(); // of this frame, for whoever reads the keyboard

    static bool IsBackKeyPressed();   // in one frame for each press
    static bool HasTouch();           // the last pointer was a finger, not the mouse
    static Vector2 PointerPosition(); // pixels of the window, y upwards; where it was last when there is none
    static bool IsPointerDown();
    static bool IsPressed(const SceneObject& area); // something in it: it would hear of a click
    static const std::vector<Touch>& Touches();

    static bool IsMultiTouch();
    static void SetMultiTouch(bool on); // off: only the first finger counts

    static Ref<SceneObject> Selected();
    static void Select(Ref<SceneObject> object); // none: nothing is selected

    // The one whose graphic lies in front and takes touches.
    static Ref<SceneObject> ObjectAt(Vector2 position);
    static Vector2 PointOn(const SceneObject& object, Vector2 position); // in the object's own units
    static void LookAgain(); // things move in this frame: the next one looks anew what lies below the pointers
    static void Reset();     // as if nobody had touched anything

    // Call it when you show something new; each new scene does. Until the player can have seen it, a press in the place
    // of the last one does nothing.
    static void AwaitGlance();
};
