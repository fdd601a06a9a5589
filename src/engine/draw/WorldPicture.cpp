#include "engine/draw/WorldPicture.h"

#include <cmath>

CLASS(WorldPicture)

void WorldPicture::Draw(Painter& painter) {
    if (!*sprite) return;
    const Vector2 size = Vector2(sprite->get()->Width(), sprite->get()->Height()) * painter.Scale();
    const Picture& picture =
        _picture.InSize(sprite->get()->Pixels(), int(std::lround(size.x)), int(std::lround(size.y)));
    const Vector2 at = (painter.Size() - size) * 0.5f;
    painter.Draw(picture, {std::round(at.x), std::round(at.y)}, painter.Tint(color));
}
