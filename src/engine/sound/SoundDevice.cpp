#include "engine/sound/SoundDevice.h"
#include "engine/core/Report.h"

#include <SDL.h>
#include <cstdlib>
#include <dlfcn.h>

static void SayNothing(const char* file, int line, const char* function, int error, const char* format, ...) {}

SoundDevice::SoundDevice(SoundMixer& mixer) : _mixer(mixer) {
    // Without a sound card, ALSA would fill the console. The game says so itself, in one sentence.
    if (void* alsa = dlopen("libasound.so.2", RTLD_LAZY)) // as SDL does
        if (void* setHandler = dlsym(alsa, "snd_lib_error_set_handler"))
            reinterpret_cast<int (*)(decltype(&SayNothing))>(setHandler)(SayNothing);
    setenv("PULSE_LATENCY_MSEC", "100", 0); // so much waits at the desktop's sound server while the machine is busy
    if (!Open()) Report::Warning("no sound card can be opened: the game is silent until there is one");
    _watcher = std::jthread([this](const std::stop_token& stop) { Watch(stop); });
}

SoundDevice::~SoundDevice() {
    _watcher = {};
    SDL_AudioQuit();
}

// Begins anew each time, as the desktop's sound server may have. Where that was heard before, it does not turn to the
// bare card: the server could not have it any more.
bool SoundDevice::Open() {
    _card = 0;
    if (SDL_AudioInit(_driver) != 0) return false;
    SDL_AudioSpec wish{};
    wish.freq = SoundMixer::rate;
    wish.format = AUDIO_F32SYS;
    wish.channels = 2;
    wish.samples = 1024;
    wish.userdata = &_mixer;
    wish.callback = [](void* mixer, Uint8* stereo, int length) {
        static_cast<SoundMixer*>(mixer)->Mix({reinterpret_cast<float*>(stereo), size_t(length) / sizeof(float)});
    };
    _card = SDL_OpenAudioDevice(nullptr, false, &wish, nullptr, 0);
    if (_card == 0) return false;
    _driver = SDL_GetCurrentAudioDriver();
    SDL_PauseAudioDevice(_card, false);
    return true;
}

void SoundDevice::Watch(const std::stop_token& stop) {
    constexpr int steps = 10; // in a second
    std::vector<float> unheard(SoundMixer::rate / steps * 2);
    for (int step = 0; !stop.stop_requested(); std::this_thread::sleep_for(std::chrono::milliseconds(1000 / steps))) {
        if (SDL_GetAudioDeviceStatus(_card) == SDL_AUDIO_PLAYING)
            step = 0;
        else if (step++ % steps != 0 || !Open())
            _mixer.Mix(unheard);
    }
    SDL_TLSCleanup(); // what the library keeps for a thread that it didn't start
}
