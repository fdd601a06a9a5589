#include "framework/fade/Lerp.h"
#include "framework/util/Util.h"

namespace Kesh {

float Lerp::Linear(float start, float end, float t) {
    return start + (end - start) * Util::Clamp(t, 0.f, 1.f);
}

float Lerp::EaseIn(float start, float end, float t) {
    t = Util::Clamp(t, 0.f, 1.f);
    return start + (end - start) * t * t * (3 - 2 * t);
}

} // namespace Kesh
