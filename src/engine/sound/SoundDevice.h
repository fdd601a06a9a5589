#pragma once
#include "engine/sound/SoundMixer.h"

#include <thread>

// Plays what a mixer mixes on the sound card. When there is none, or no longer, it looks for one until it is heard
// again; what plays goes on meanwhile.
class SoundDevice {
public:
    explicit SoundDevice(SoundMixer& mixer);
    ~SoundDevice();

private:
    bool Open();
    void Watch(const std::stop_token& stop);

    SoundMixer& _mixer;
    const char* _driver = nullptr; // the one that has had a card
    uint32_t _card = 0;
    std::jthread _watcher;
};
