/*
 * Draws a sprite around the middle of the painter's area, and nothing while there is no sprite.
 */
#include "engine/draw/WorldPicture.h"

#include <cmath>

CLASS(WorldPicture)

void WorldPicture::Draw(Painter& painter) {
    if (!*sprite) return;
    const Vector2 size = Vector2(sprite->get()->Width(), sprite->get()->Height()) * painter.Scale();
    const int width = int(std::lround(size.x)), height = int(std::lround(size.y));
    const Picture& picture = _picture.InSize(sprite->get()->Pixels(), width, height);
    // Below zero when the sprite is larger than the area, so it juts out equally on both sides.
    const Vector2 at = (painter.Size() - size) * 0.5f;
    const int left = int(std::lround(at.x)), top = int(std::lround(at.y));
    painter.Stretch(picture, {0, 0, picture.Width(), picture.Height()}, {left, top, left + width, top + height},
        painter.Tint(color));
}
