#pragma once
#include "engine/draw/Shown.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Component.h"

// Looks straight at the world. Screen points are pixels of the window, y upwards; their z is the depth before the
// camera.
class Camera : public Component {
public:
    FIELDS(Component, cullingMask, isMain)

    Shown<uint32_t> cullingMask = ~0u; // a bit for each render layer that it sees
    bool isMain = true;
    Shown<Shared<Texture>> target; // instead of the window

    static Ref<Camera> Main(); // of the open scenes; there may be none

    // Half the height of what it sees, in units; as long as code sets nothing else, half the canvas's height.
    float OrthographicSize() const;
    void SetOrthographicSize(float size);

    Vector3 ToWorld(Vector3 screenPoint) const;
    Vector3 ToScreen(Vector3 worldPoint) const;

private:
    float PixelsPerUnit() const;
    friend class SceneWalk;
    float _orthographicSize = 0; // 0: half the canvas's height
};
