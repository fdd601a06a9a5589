#pragma once
#include "engine/sound/SoundMixer.h"

#include <memory>

// Plays what a mixer mixes: on the sound card, or into memory for tests. A FatalError tells that there is none.
class SoundDevice {
public:
    enum class Kind { card, memory };
    SoundDevice(SoundMixer& mixer, Kind kind);
    ~SoundDevice();

    // The next samples that a listener would hear, left and right in turn. For memory only.
    std::vector<float> Render(size_t count);

private:
    struct State;
    std::unique_ptr<State> _state;
};
