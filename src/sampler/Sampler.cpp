/*
 * Moves all gauges together from 0.7 down to 0.15 and back, with a pause after each way, over and
 * over, to show them in motion.
 */
#include "sampler/Sampler.h"
#include "engine/motion/Sequence.h"

CLASS(Sampler)

void Sampler::OnBegin() {
    auto fill = [this](float from, float to) {
        return Tween::Number(Object(), "gauges", from, to, 2, [this](float part) {
            for (auto& gauge : _gauges) gauge->SetGaugeRatio(part);
        }).SetEase(Ease::sineInOut);
    };
    Sequence(this)
        .Then([=] { return fill(0.7f, 0.15f); })
        .Pause(0.5f)
        .Then([=] { return fill(0.15f, 0.7f); })
        .Pause(0.5f)
        .Repeat();
}
