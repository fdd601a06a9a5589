/*
 * Turns distances from an image's edges into rows of its sprite's picture, and hands them to a
 * copied material as shares of the picture's height. OnLateFrame() applies them again when the
 * height has changed, and for changed distances only with `_update`.
 */
#include "ui/layout/VerticalImageEdgeFader.h"
#include "engine/draw/Image.h"

namespace Game {
CLASS(VerticalImageEdgeFader)

void VerticalImageEdgeFader::OnLateFrame() {
    const Applied now = Now();
    if (now.height != _applied.height || (_update && now != _applied)) UpdateFade();
}

void VerticalImageEdgeFader::UpdateFade() {
    auto image = Object()->Get<Image>();
    if (!image || !image->sprite || !_baseMaterial) return;
    if (!instanceMaterial) instanceMaterial = _baseMaterial->Copy();
    image->material = instanceMaterial;
    // Noted only past the early return: while something is missing, OnLateFrame() tries again for
    // any height but 0.
    _applied = Now();

    const Sprite& sprite = *image->sprite.Get();
    auto set = [&](const char* name, float height) {
        const float row = GetSlicedSpritePositionY(_applied.height, sprite, height);
        instanceMaterial->SetNumber(name, row / float(sprite.Height()));
    };
    set("_TopEnd", _applied.height - _topIn);
    set("_TopStart", _applied.height - _topOut);
    set("_BottomStart", _bottomOut);
    set("_BottomEnd", _bottomIn);
}

float VerticalImageEdgeFader::GetSlicedSpritePositionY(float height, const Sprite& sprite, float srcY) {
    const auto bottom = float(sprite.Border().bottom), top = float(sprite.Border().top);
    const auto rows = float(sprite.Height());
    if (srcY < bottom) return srcY;
    if (srcY >= height - top) return rows - (height - srcY);
    // Borders keep their size and the middle stretches. With 100 rows, borders of 20 and a height
    // of 300, 290 is row 90, and 150 is row 20 + 60 * 130 / 260 = 50.
    return bottom + (rows - bottom - top) * (srcY - bottom) / (height - bottom - top);
}

} // namespace Game
