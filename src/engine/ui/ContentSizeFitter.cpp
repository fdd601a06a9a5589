#include "engine/ui/ContentSizeFitter.h"
#include "engine/draw/Graphic.h"

#include <limits>

CLASS(ContentSizeFitter)

float ContentSizeFitter::FittingLength(Axis axis) const {
    for (auto& part : Object()->GetAll<LayoutPart>())
        if (part->ArrangesChildren()) return part->ContentLength(axis);
    if (auto* graphic = Object()->GetGraphic()) {
        float room = axis == across ? std::numeric_limits<float>::infinity() : Object()->Size().x;
        return graphic->PreferredSize(room).*axis;
    }
    return Object()->Size().*axis;
}

void ContentSizeFitter::Arrange(Axis axis) {
    if (!Fits(axis)) return;
    Vector2 size = Object()->Size();
    size.*axis = WishOf(*Object(), axis).length; // never below a LayoutElement's minimum
    Object()->SetSize(size);
}
