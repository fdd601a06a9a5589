#include "engine/sound/Sound.h"
#include "engine/core/Report.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

namespace {
// What a source has started. The game's clock tells when it is over, whatever the sound card does.
struct Started {
    Ref<SoundSource> source;
    Shared<MixedSound> sound;
    double delay;     // seconds that are left before the clip
    double place = 0; // seconds of the clip that are over
    int frames = 0;

    bool IsOver(double seconds);
};

struct State {
    Shared<SoundMixer> mixer = std::make_shared<SoundMixer>();
    SoundOutput output = SoundOutput::silent;
    std::unique_ptr<SoundDevice> device;
    std::vector<Started> started;
    float volume = 1;
    bool isPaused = false, wasPaused = false;
};
State state;

bool Started::IsOver(double seconds) {
    double waited = std::min(seconds, delay), length = sound->clip->Length();
    delay -= waited;
    place += (seconds - waited) * sound->pitch;
    if (sound->loop) place = std::fmod(place, length);
    return place >= length;
}
} // namespace

void Sound::Open(SoundOutput output) {
    Close();
    state.output = output;
    if (output == SoundOutput::card) state.device = std::make_unique<SoundDevice>(state.mixer);
}

void Sound::Close() {
    state.device = nullptr;
    state.output = SoundOutput::silent;
    state.mixer->Clear();
}

Shared<MixedSound> Sound::Start(SoundSource& source, float delay) {
    auto sound = std::make_shared<MixedSound>(MixedSound{.clip = source.clip, .delay = delay});
    state.started.push_back({&source, sound, std::max(delay, 0.f)});
    return sound;
}

void Sound::Update() {
    // The length of a frame is known in the next one. The first after a pause may have the pause in it.
    double seconds = state.isPaused || state.wasPaused ? 0 : Clock::RealFrameSeconds();
    state.wasPaused = state.isPaused;

    auto held = state.mixer->Hold();
    std::erase_if(state.started, [&](Started& started) {
        MixedSound& sound = *started.sound;
        SoundSource* source = started.source.Get();
        if (!source || source->_sound != started.sound) {
            sound.isStopped = true;
            return true;
        }
        sound.volume = source->volume * state.volume;
        sound.pitch = std::max(source->pitch, 0.f);
        sound.loop = source->loop;
        if (started.frames++ == 0 && state.output != SoundOutput::silent) state.mixer->Add(started.sound);
        if (started.frames < 3 || !started.IsOver(seconds)) return false;
        source->_sound = nullptr; // the mixer plays what may be left
        return true;
    });
}

void Sound::SetVolume(float volume) {
    state.volume = std::clamp(volume, 0.f, 1.f);
}
void Sound::SetPaused(bool paused) {
    state.isPaused = paused;
    state.mixer->SetPaused(paused);
}

std::vector<float> Sound::Render(size_t count) {
    if (state.output != SoundOutput::memory) throw FatalError("no sound goes to the memory");
    std::vector<float> stereo(count * 2);
    state.mixer->Mix(stereo);
    return stereo;
}
