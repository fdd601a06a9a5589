#pragma once
#include "engine/files/Asset.h"

#include <cstdint>

// A sound file, ready to play.
class SoundClip : public Asset {
public:
    int sampleRate = 44100;
    int channels = 1;             // 1 or 2
    std::vector<int16_t> samples; // those of both channels in turn

    size_t SampleCount() const { return samples.size() / channels; } // of each channel
    double Length() const { return double(SampleCount()) / sampleRate; }
};
