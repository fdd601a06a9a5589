#include "engine/draw/Quads.h"

#include <algorithm>
#include <cmath>

Box Box::And(const Box& other) const {
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
        std::min(bottom, other.bottom)};
}

int FirstPixel(double place) {
    return int(std::ceil(std::clamp(place, -1e6, 1e6) - 0.5));
}

SoftEdges Quad::Edges() const {
    if (!picture || !IsTurned()) return {};
    return {left == 0, top == 0, left + width == picture->Width(), top + height == picture->Height()};
}
