/*
 * Flags the object of a new view component, and finds the box that a rectangle covers in the
 * frame.
 */
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Mask.h"
#include "engine/draw/SceneWalk.h"

#include <algorithm>

CLASS(CanvasGroup)
CLASS(Mask)

void ViewChange::OnCreated() {
    SceneWalk::NoteViewChange(*Object());
}

Box View::Around() const {
    // Min and Max alone do not do: a square turned by 45 degrees has both on one upright line.
    const Vector2 first = toFrame(rectangle.Min()), last = toFrame(rectangle.Max());
    const Vector2 other = toFrame({rectangle.x, rectangle.y + rectangle.height}),
                  opposite = toFrame({rectangle.x + rectangle.width, rectangle.y});
    const auto [left, right] = std::minmax({first.x, last.x, other.x, opposite.x});
    const auto [top, bottom] = std::minmax({first.y, last.y, other.y, opposite.y});
    return {FirstPixel(left), FirstPixel(top), FirstPixel(right), FirstPixel(bottom)};
}
