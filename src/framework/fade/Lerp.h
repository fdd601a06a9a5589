#pragma once

namespace Kesh {

// From one value to another, with t from 0 to 1.
class Lerp {
public:
    static float Linear(float start, float end, float t);
    static float EaseIn(float start, float end, float t); // gathers speed and loses it again
    static float EaseInOut(float start, float end, float t) { return EaseIn(start, end, t); }
};

} // namespace Kesh
