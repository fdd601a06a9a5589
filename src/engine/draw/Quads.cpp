#include "engine/draw/Quads.h"

#include <algorithm>

Box Box::And(const Box& other) const {
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
        std::min(bottom, other.bottom)};
}
