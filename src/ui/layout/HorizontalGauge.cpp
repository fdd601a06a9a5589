/*
 * The ratio becomes the mask's right anchor: 0.4 leaves the left 40% of its parent, below 0
 * nothing.
 */
#include "ui/layout/HorizontalGauge.h"

#include <algorithm>

namespace Game {
CLASS(HorizontalGauge)

void HorizontalGauge::SetGaugeRatio(float ratio) {
    _gaugeRatio = ratio;
    _gaugeMask->SetAnchors({0, 0}, {std::max(ratio, 0.0f), 1});
    _gaugeMask->SetOffsets({}, {});
}

} // namespace Game
