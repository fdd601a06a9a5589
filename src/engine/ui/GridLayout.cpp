/*
 * Works out the columns from the width and the rows from the columns, then places each child by
 * its index, one axis per call.
 */
#include "engine/ui/GridLayout.h"

#include <algorithm>

CLASS(GridLayout)

size_t GridLayout::Columns(size_t count) const {
    // One spacing more, since n cells have n - 1 gaps: 320 of room with cells of 100 and gaps of
    // 10 give 330 / 110 = 3.
    float room = Object()->Room().x - padding->Along(across) + spacing->x;
    // The small addition keeps a rounding error from costing a column.
    float fitting = columns > 0 ? float(columns) : std::max(room / (cell->x + spacing->x) + 0.001f, 1.f);
    // At least 1 even without children, for others divide by it.
    return std::clamp(size_t(fitting), size_t(1), std::max(count, size_t(1)));
}

float GridLayout::LengthOf(size_t cells, Axis axis) const {
    return cells == 0 ? 0 : float(cells) * (*cell.*axis + *spacing.*axis) - *spacing.*axis;
}

float GridLayout::ContentLength(Axis axis) const {
    size_t count = ShownChildren().size(), inRow = Columns(count);
    // Rounds the rows up: 7 children in 3 columns make 9 / 3 = 3.
    return padding->Along(axis) + LengthOf(axis == across ? inRow : (count + inRow - 1) / inRow, axis);
}

void GridLayout::Arrange(Axis axis) {
    auto children = ShownChildren();
    size_t inRow = Columns(children.size());
    float whole = Object()->Room().*axis, left = whole - ContentLength(axis);
    // Start counts from the top but align from below, hence the 1 - y.
    float start = padding->Before(axis) + left * (axis == across ? align->x : 1 - align->y);
    for (size_t i = 0; i < children.size(); ++i) {
        size_t cells = axis == across ? i % inRow : i / inRow;
        Place(*children[i], axis, start + float(cells) * (*cell.*axis + *spacing.*axis), *cell.*axis, whole);
    }
}
