#pragma once
#include "engine/draw/Camera.h"

// What the interface is laid out on. Its object stands at the world's origin and always has the window's shape.
class Canvas : public Component {
public:
    FIELDS(Component, order, camera)

    Shown<int> order = 0;      // a higher one lies above; equal ones in the order of the tree
    Shown<Ref<Camera>> camera; // what it is seen through; without one as it stands

    // The window in units: at least 720 x 1280, and one of the two exactly.
    static Vector2 Size();
    static float Scale(); // pixels for one unit
    static void SetSmallest(Vector2 size);

    Vector2 ToLocal(Vector2 screenPoint) const; // pixels of the window, y upwards
    Vector2 ToScreen(Vector2 localPoint) const;
    static Vector2 MiddleOf(const SceneObject& object);  // where the window shows it, in pixels
    static Ref<Canvas> Above(const SceneObject& object); // the outermost one that an object stands on

    void Prepare() override { FitWindow(); }
    void OnCreated() override { FitWindow(); }
    void OnEnabled() override { FitWindow(); }
    void OnFrame() override { FitWindow(); }

private:
    void FitWindow();
};
