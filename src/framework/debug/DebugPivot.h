#pragma once
#include "engine/core/Screen.h"

namespace Kesh {

// The corner of the screen from which a debug widget counts its place.
enum class DebugPivot : int { LeftTop, RightTop, RightBottom, LeftBottom };

// The rectangle that lies so far from the corner; in pixels, y downwards.
inline Rect RectAtPivot(DebugPivot pivot, const Rect& fromCorner) {
    Rect place = fromCorner;
    if (pivot == DebugPivot::RightTop || pivot == DebugPivot::RightBottom)
        place.x = Screen::Size().x - place.x - place.width;
    if (pivot == DebugPivot::RightBottom || pivot == DebugPivot::LeftBottom)
        place.y = Screen::Size().y - place.y - place.height;
    return place;
}

} // namespace Kesh
