/*
 * Lays children out in a line, one axis per call. Along the line, lengths and spacing add up and
 * spare room goes to those that want shares; across it, each child is placed by itself and the
 * longest one counts. ContentLength and Arrange work from the same wishes.
 */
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
        float length = WishOf(*child, axis).length;
        sum += length;
        longest = std::max(longest, length);
    }
    if (!children.empty()) sum += spacing * float(children.size() - 1);
    return padding->Along(axis) + (axis == _along ? sum : longest);
}

void LineLayout::Arrange(Axis axis) {
    auto children = ShownChildren();
    if (children.empty()) return;
    std::vector<Wish> wishes;
    for (auto* child : children) wishes.push_back(WishOf(*child, axis));

    float whole = Object()->Room().*axis, room = whole - padding->Along(axis);
    // Places count from the top but align.y from the bottom, so align.y 1 becomes 0.
    float start = padding->Before(axis), part = axis == across ? align->x : 1 - align->y;
    if (axis != _along) {
        for (size_t i = 0; i < children.size(); ++i) {
            float length = wishes[i].shares > 0 ? room : wishes[i].length;
            Place(*children[i], axis, start + (room - length) * part, length, whole);
        }
        return;
    }
    float left = room - spacing * float(children.size() - 1), shares = 0;
    for (auto& wish : wishes) {
        left -= wish.length;
        shares += wish.shares;
    }
    // Room 100, spacing 10, lengths 20 and 30 leave 40; a single share on the first makes it 60.
    float perShare = shares > 0 ? std::max(left, 0.f) / shares : 0;
    // Align matters only when nothing was shared out. A negative rest moves the start back.
    if (perShare == 0) start += left * part;
    for (size_t i = 0; i < children.size(); ++i) {
        float length = wishes[i].length + perShare * wishes[i].shares;
        Place(*children[i], axis, start, length, whole);
        start += length + spacing;
    }
}
