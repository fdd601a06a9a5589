#pragma once
#include "engine/sound/SoundClip.h"

#include <mutex>
#include <span>

// One sound on its way through the mixer. Change it only while the mixer is held.
struct MixedSound {
    Shared<SoundClip> clip;
    double delay = 0; // seconds from the sample at which it is added
    float volume = 1, pitch = 1;
    bool loop = false, isStopped = false;
};

// Adds up all that plays, sample by sample. The game adds sounds, the device takes them, each on a thread of its own.
class SoundMixer {
public:
    static constexpr int rate = 44100; // clips of this rate are heard exactly as they are

    // All that is added and changed while this is held is heard from the same sample on.
    std::unique_lock<std::mutex> Hold() { return std::unique_lock(_mutex); }
    void Add(Shared<MixedSound> sound);
    void Clear();
    void SetPaused(bool paused);

    void Mix(std::span<float> stereo); // left and right in turn

private:
    struct Playing {
        Shared<MixedSound> sound;
        int64_t wait;     // samples that are left of the delay
        float loudness;   // follows the volume without a click
        double place = 0; // the next sample of the clip

        bool MixInto(std::span<float> stereo); // false when it has ended
    };
    std::mutex _mutex;
    std::vector<Playing> _playing;
    bool _isPaused = false;
};
