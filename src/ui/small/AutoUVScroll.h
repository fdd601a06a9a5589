#pragma once
#include "engine/draw/Graphic.h"
#include "engine/scene/SceneObject.h"

namespace Game {

// Lets a repeated picture run on and on.
class AutoUVScroll : public Component {
public:
    FIELDS(Component, scrollSpeed)
    Vector2 scrollSpeed; // whole pictures a second

    void OnBegin() override;
    void OnFrame() override;

private:
    Shared<Material> _material; // the picture's own copy
    Vector2 baseUV;
};

// Turns its object about its upright axis, there and back.
class RotatePingPong : public Component {
public:
    FIELDS(Component, Rotation, Speed)
    float Rotation = 20; // degrees to either side
    float Speed = 5;     // degrees a second

    void OnBegin() override;
    void OnFrame() override;

private:
    float _startAngle = 0, _endAngle = 0;
};

} // namespace Game
