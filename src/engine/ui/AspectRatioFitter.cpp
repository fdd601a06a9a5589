/*
 * Scales a shape, given by the ratio or the picture, until it covers the parent, and limits the
 * shift to half of what sticks out; each call sets both axes.
 */
#include "engine/ui/AspectRatioFitter.h"
#include "engine/draw/Graphic.h"

#include <algorithm>
#include <limits>

CLASS(AspectRatioFitter)

void AspectRatioFitter::Arrange(Axis) {
    auto parent = Object()->Parent();
    if (!parent) return;
    Vector2 shape{ratio, 1};
    if (auto* graphic = Object()->GetGraphic(); graphic && ratio <= 0)
        shape = graphic->PreferredSize(std::numeric_limits<float>::infinity());
    if (shape.x <= 0 || shape.y <= 0) return;
    Vector2 room = parent->Size();
    Object()->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Object()->SetPivot({0.5f, 0.5f});
    // The larger factor covers: ratio 1 in a parent of 200 by 100 gives 200 by 200, with 50 to
    // spare above and below.
    const Vector2 size = shape * std::max({room.x / shape.x, room.y / shape.y, *least});
    const Vector2 spare = Vector2(std::max(size.x - room.x, 0.f), std::max(size.y - room.y, 0.f)) * 0.5f;
    Object()->SetSizeDelta(size);
    Object()->SetAt({std::clamp(shift->x, -spare.x, spare.x), std::clamp(shift->y, -spare.y, spare.y)});
}
