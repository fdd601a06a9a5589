#pragma once
#include "engine/scene/SceneObject.h"

namespace Game {

// A bar that shows a share. Take it from a template below "Gauge/", and set its first share in the scene file:
// "HorizontalGauge": { "_gaugeRatio": 0.4 }.
class HorizontalGauge : public Component {
public:
    FIELDS(Component, _gaugeMask, _gaugeSize, _gaugeRatio)

    void SetGaugeRatio(float ratio); // above 1 it reaches beyond its end
    void OnCreated() override { SetGaugeRatio(_gaugeRatio); }

private:
    Ref<SceneObject> _gaugeMask; // what is seen of the bar; stands in `_gaugeSize`
    Ref<SceneObject> _gaugeSize; // all of it
    float _gaugeRatio = 1;
};

} // namespace Game
