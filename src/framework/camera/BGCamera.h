#pragma once
#include "engine/scene/Component.h"

class Camera;
class Canvas;

// The one camera that stays when scenes come and go. What must stand above every scene, or outlive it, is placed on its
// canvases. The first use makes it.
class BGCamera : public Component {
public:
    FIELDS(Component, canvas, dialog_canvas, tap_canvas)

    static void Initialize();
    static Ref<Canvas> GetCanvas(); // covers and loading screens
    static Ref<Canvas> GetDialogCanvas();
    static Ref<Canvas> GetTapCanvas(); // above all others
    static Ref<Camera> CameraComponent();

    static inline Ref<BGCamera> firstBGCamera;

    void OnCreated() override { Register(); }

private:
    static Ref<BGCamera> Make();
    void Register();

    Ref<Canvas> canvas, dialog_canvas, tap_canvas;
};
