#include "engine/draw/Quads.h"

#include <algorithm>
#include <cmath>

Box Box::And(const Box& other) const {
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
        std::min(bottom, other.bottom)};
}

int FirstPixel(double place) {
    // Many things stand half a pixel from the next one. What is lost in adding up places must not decide between the
    // two.
    constexpr double lost = 1 / 64.0;
    return int(std::ceil(std::clamp(place, -1e6, 1e6) - 0.5 - lost));
}

SoftEdges Quad::Edges() const {
    if (!picture || !IsTurned()) return {};
    return {left == 0, top == 0, left + width == picture->Width(), top + height == picture->Height()};
}
