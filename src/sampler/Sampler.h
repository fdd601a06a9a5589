#pragma once
#include "engine/sound/SoundSource.h"
#include "ui/layout/HorizontalGauge.h"

// The scene "Sampler" shows every common part with its states. Look at it after a change to one of them.
class Sampler : public Component {
public:
    FIELDS(Component, _gauges, _choice)
    MESSAGES(Component, OnSwitch)

    void OnBegin() override;
    void OnSwitch(bool) { _choice->Play(); }

private:
    std::vector<Ref<Game::HorizontalGauge>> _gauges; // fill and empty
    Ref<SoundSource> _choice;
};
