#pragma once
#include "engine/sound/SoundMixer.h"

#include <future>
#include <thread>

// Plays what a mixer mixes on the sound card. When there is none, or no longer, it looks for one until it is heard
// again; what plays goes on meanwhile. A sound server that hangs holds up nothing else.
class SoundDevice {
public:
    explicit SoundDevice(Shared<SoundMixer> mixer);
    ~SoundDevice();

private:
    struct Card;
    void KeepTime(const std::stop_token& stop);

    std::shared_ptr<Card> _card;
    std::future<void> _end; // of the card's thread
    std::jthread _player, _clock;
};
