#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/files/AssetFields.h"
#include "engine/scene/SceneObject.h"

namespace Game {

// Lets the image on its object fade out towards its top and bottom. It gives the image a material of its own.
class VerticalImageEdgeFader : public Component {
public:
    FIELDS(Component, _update, _topIn, _topOut, _bottomOut, _bottomIn, _baseMaterial)

    // Distances from the edges, in units: nothing is seen up to "in", all of it from "out" on.
    float _topIn = 10, _topOut = 20, _bottomOut = 20, _bottomIn = 10;
    bool _update = false; // follow them when they change

    void UpdateFade();
    void OnBegin() override { UpdateFade(); }
    void OnLateFrame() override;

    // The row of a sprite's picture, counted from its bottom, that is seen at a height of an image.
    static float GetSlicedSpritePositionY(float height, const Sprite& sprite, float srcY);

private:
    struct Applied {
        float height, topIn, topOut, bottomOut, bottomIn;
        bool operator==(const Applied&) const = default;
    };
    Applied Now() const { return {Object()->Size().y, _topIn, _topOut, _bottomOut, _bottomIn}; }

    Shared<Material> _baseMaterial, instanceMaterial;
    Applied _applied{};
};

} // namespace Game
