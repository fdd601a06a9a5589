/*
 * Fills the graphic's rectangle with tiles of its texture, each cut to the rectangle and stretched
 * from a copy prepared in the tile's size.
 */
#include "engine/draw/RawImage.h"

#include <algorithm>
#include <cmath>

CLASS(RawImage)

Vector2 RawImage::PreferredSize(float width) {
    return *texture ? Vector2(texture->get()->Width(), texture->get()->Height()) : Vector2();
}

// The first of the repeated pictures begins before the rectangle, so that it is shifted by a part of its length.
static int Begin(float shift, int length) {
    // Shift 0.25 at length 100 gives -25, and -0.25 gives -75: the result stays between -length
    // and 0.
    return -int(std::lround((shift - std::floor(shift)) * length));
}

void RawImage::Draw(Painter& painter) {
    const uint32_t tint = painter.Tint(color);
    const Vector2 size = painter.Size();
    if (!*texture) return painter.Fill(Rect(0, 0, size.x, size.y), tint);

    const int width = int(std::lround(size.x)), height = int(std::lround(size.y));
    // Size 200 repeated twice gives 100. The lower bounds keep a repeat of 0 from dividing by zero
    // and the loops below from standing still.
    const int tileWidth = std::max(1, int(std::lround(size.x / std::max(repeat->x, 0.01f))));
    const int tileHeight = std::max(1, int(std::lround(size.y / std::max(repeat->y, 0.01f))));
    const Vector2 shift = *material ? material->get()->Offset("_MainTex") : Vector2();
    const Picture& picture = _picture.InSize(texture->get()->Pixels(), tileWidth, tileHeight);
    const float x = float(picture.Width()) / tileWidth, y = float(picture.Height()) / tileHeight;
    const Box all{0, 0, picture.Width(), picture.Height()}; // which rounding may leave
    for (int top = Begin(-shift.y, tileHeight); top < height; top += tileHeight) {
        for (int left = Begin(shift.x, tileWidth); left < width; left += tileWidth) {
            const Box place = Box{left, top, left + tileWidth, top + tileHeight}.And({0, 0, width, height});
            if (place.IsEmpty()) continue;
            // The prepared picture may have another size than the tile. At half the width, a tile
            // that begins at -25 is read from 12.5, rounded outwards to 12.
            const Box part{int((place.left - left) * x), int((place.top - top) * y),
                int(std::ceil((place.right - left) * x)), int(std::ceil((place.bottom - top) * y))};
            painter.Stretch(picture, part.And(all), place, tint);
        }
    }
}
