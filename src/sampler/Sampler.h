#pragma once
#include "ui/layout/HorizontalGauge.h"

// The scene "Sampler" shows every common part with its states. Look at it after a change to one of them.
class Sampler : public Component {
public:
    FIELDS(Component, _gauges)
    void OnBegin() override;

private:
    std::vector<Ref<Game::HorizontalGauge>> _gauges; // fill and empty
};
