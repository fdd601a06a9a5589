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
    Object()->SetSizeDelta(shape * std::max({room.x / shape.x, room.y / shape.y, *least}));
    Object()->SetAt({0, 0});
}
