/*
 * Keeps the size and the covered edges apart and works out the safe area at each call.
 */
#include "engine/core/Screen.h"

#include <algorithm>
#include <atomic>

namespace {
struct State {
    std::atomic<Vector2> size = Vector2(720, 1280); // pictures are made for it on other threads
    float left = 0, top = 0, right = 0, bottom = 0;
};
State state;
} // namespace

Vector2 Screen::Size() {
    return state.size;
}
Rect Screen::SafeArea() {
    // Read once, so that width and height belong to the same size.
    const Vector2 size = state.size;
    float width = size.x - state.left - state.right, height = size.y - state.top - state.bottom;
    // With y upwards the origin lies above the bottom edge: 1280 high with 80 covered at the top
    // leaves 1200 from y = 0.
    return {state.left, state.bottom, std::max(width, 0.f), std::max(height, 0.f)};
}

void Screen::SetSize(Vector2 size) {
    state.size = size;
}
void Screen::SetNotch(float left, float top, float right, float bottom) {
    state.left = left;
    state.top = top;
    state.right = right;
    state.bottom = bottom;
}
