#include "engine/sound/SoundDevice.h"
#include "engine/core/Report.h"

#include <SDL.h>
#include <atomic>
#include <cstdlib>
#include <dlfcn.h>

static constexpr int steps = 10; // in a second
static void RestAStep() {
    std::this_thread::sleep_for(std::chrono::milliseconds(1000 / steps));
}

// Belongs to a thread of its own, as each call to the sound's library may wait for the desktop's sound server.
struct SoundDevice::Card {
    Shared<SoundMixer> mixer;
    std::atomic<bool> isHeard = false; // since somebody has looked
    const char* driver = nullptr;      // the one that has had a card
    uint32_t id = 0;

    bool Open();
    void Play(const std::stop_token& stop);
};

static void SayNothing(const char* file, int line, const char* function, int error, const char* format, ...) {}

SoundDevice::SoundDevice(Shared<SoundMixer> mixer) : _card(std::make_shared<Card>(std::move(mixer))) {
    // Without a sound card, ALSA would fill the console. The game says so itself, in one sentence.
    if (void* alsa = dlopen("libasound.so.2", RTLD_LAZY)) // as SDL does
        if (void* setHandler = dlsym(alsa, "snd_lib_error_set_handler"))
            reinterpret_cast<int (*)(decltype(&SayNothing))>(setHandler)(SayNothing);
    setenv("PULSE_LATENCY_MSEC", "100", 0); // so much waits at the desktop's sound server while the machine is busy
    std::packaged_task play([card = _card](const std::stop_token& stop) { card->Play(stop); });
    _end = play.get_future();
    _player = std::jthread(std::move(play));
    _clock = std::jthread([this](const std::stop_token& stop) { KeepTime(stop); });
}

// When the desktop's sound server hangs, the card's thread is left behind, with all that it uses.
SoundDevice::~SoundDevice() {
    _player.request_stop();
    if (_end.wait_for(std::chrono::seconds(2)) != std::future_status::ready) _player.detach();
}

// Starts SDL's sound anew each time, as the desktop's sound server may have been started anew. Once a card was heard,
// no other driver is tried: the server could not use the card any more.
bool SoundDevice::Card::Open() {
    id = 0;
    if (SDL_AudioInit(driver) != 0) return false;
    SDL_AudioSpec wish{};
    wish.freq = SoundMixer::rate;
    wish.format = AUDIO_F32SYS;
    wish.channels = 2;
    wish.samples = 1024;
    wish.userdata = this;
    wish.callback = [](void* card, Uint8* stereo, int length) {
        static_cast<Card*>(card)->isHeard = true;
        static_cast<Card*>(card)->mixer->Mix({reinterpret_cast<float*>(stereo), size_t(length) / sizeof(float)});
    };
    id = SDL_OpenAudioDevice(nullptr, false, &wish, nullptr, 0);
    if (id == 0) return false;
    driver = SDL_GetCurrentAudioDriver();
    SDL_PauseAudioDevice(id, false);
    return true;
}

void SoundDevice::Card::Play(const std::stop_token& stop) {
    if (!Open() && !stop.stop_requested())
        Report::Warning("no sound card can be opened: the game is silent until there is one");
    for (int step = 1; !stop.stop_requested(); RestAStep()) {
        if (SDL_GetAudioDeviceStatus(id) == SDL_AUDIO_PLAYING)
            step = 0;
        else if (step++ % steps == 0)
            Open();
    }
    SDL_AudioQuit();
    SDL_TLSCleanup(); // what the library keeps for a thread that it didn't start
}

// When no card has asked for anything for a second, this mixes in its place, unheard: so sounds go on and end in time.
void SoundDevice::KeepTime(const std::stop_token& stop) {
    std::vector<float> unheard(SoundMixer::rate / steps * 2);
    for (int silent = 0; !stop.stop_requested(); RestAStep()) {
        if (_card->isHeard.exchange(false))
            silent = 0;
        else if (++silent > steps)
            _card->mixer->Mix(unheard);
    }
}
