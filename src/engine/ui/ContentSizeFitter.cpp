/*
 * Asks the first layout on the object that arranges children for the length, else the graphic,
 * else keeps the present one. Arrange goes through WishOf, which calls FittingLength in turn and
 * applies the minimum.
 */
#include "engine/ui/ContentSizeFitter.h"
#include "engine/draw/Graphic.h"

#include <algorithm>
#include <limits>

CLASS(ContentSizeFitter)

float ContentSizeFitter::FittingLength(Axis axis) const {
    for (auto& part : Object()->GetAll<LayoutPart>())
        if (part->ArrangesChildren()) return part->ContentLength(axis);
    if (auto* graphic = Object()->GetGraphic()) {
        constexpr float endless = std::numeric_limits<float>::infinity();
        // The width is settled by now, since LayoutPart::Update arranges everything across before
        // anything upright.
        if (axis == upright) return graphic->PreferredSize(Object()->Size().x).y;
        return std::min(graphic->PreferredSize(endless).x, widest > 0 ? *widest : endless);
    }
    return Object()->Size().*axis;
}

void ContentSizeFitter::Arrange(Axis axis) {
    if (!Fits(axis)) return;
    Vector2 size = Object()->Size();
    size.*axis = WishOf(*Object(), axis).length; // never below a LayoutElement's minimum
    Object()->SetSize(size);
}
