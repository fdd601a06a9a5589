#include "engine/ui/LineLayout.h"
#include "engine/ui/LayoutElement.h"

#include <algorithm>

CLASS(VerticalLayout)
CLASS(HorizontalLayout)
CLASS(LayoutElement)

float LineLayout::ContentLength(Axis axis) const {
    float sum = 0, longest = 0;
    auto children = ShownChildren();
    for (auto* child : children) {
        float length = WantedLength(*child, axis);
        sum += length;
        longest = std::max(longest, length);
    }
    if (!children.empty()) sum += spacing * float(children.size() - 1);
    return padding->Along(axis) + (axis == _along ? sum : longest);
}

void LineLayout::Arrange(Axis axis) {
    auto children = ShownChildren();
    float room = Object()->Size().*axis - padding->Along(axis);
    float before = padding->Before(axis), part = axis == across ? align->x : 1 - align->y;
    if (axis != _along) {
        for (auto* child : children) {
            float length = Shares(*child, axis) > 0 ? room : WantedLength(*child, axis);
            Place(*child, axis, before + (room - length) * part, length);
        }
        return;
    }
    float left = room - (ContentLength(axis) - padding->Along(axis)), shares = 0;
    for (auto* child : children) shares += Shares(*child, axis);
    float perShare = shares > 0 ? std::max(left, 0.f) / shares : 0;
    float start = before + (perShare > 0 ? 0 : left * part);
    for (auto* child : children) {
        float length = WantedLength(*child, axis) + perShare * Shares(*child, axis);
        Place(*child, axis, start, length);
        start += length + spacing;
    }
}
