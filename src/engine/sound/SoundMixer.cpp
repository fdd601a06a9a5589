/*
 * Mixes playing sounds into one stereo buffer. Mix clears the buffer, has the entries add their
 * part through MixInto, drops those that report their end, and bends the sum. The entries and the
 * pause flag are shared between threads under the mutex that Hold locks.
 */
#include "engine/sound/SoundMixer.h"

#include <algorithm>
#include <cmath>

bool SoundMixer::Playing::MixInto(std::span<float> stereo) {
    if (sound->isStopped && wait > 0) return false;
    // The wait counts stereo pairs. With 300 left and a buffer of 512 floats, this call takes off
    // 256 and plays nothing; the next one starts at pair 44, so at float 88.
    int64_t waited = std::min<int64_t>(wait, int64_t(stereo.size() / 2));
    wait -= waited;

    constexpr float change = 1 / (0.005f * rate); // from silence to full in 5 ms
    const float target = sound->isStopped ? 0 : sound->volume;
    SoundClip& clip = *sound->clip;
    // A clip of 22050 at pitch 1 moves on by half a sample for each output pair, and the samples
    // between are interpolated. A negative pitch counts as 0.
    const double step = std::max(sound->pitch, 0.f) * double(clip.sampleRate) / rate;
    // A mono clip gives 0 for right, so both sides hear its one channel.
    const size_t count = clip.SampleCount(), ready = clip.ReadyCount(), right = clip.channels - 1;
    auto sample = [&](size_t index, size_t channel) { return float(clip.samples[index * clip.channels + channel]); };

    for (size_t out = waited * 2; out < stereo.size(); out += 2) {
        // The end falls on the nearest sample, where a sound that is to follow begins.
        if (!sound->loop && place >= double(count) - step / 2) return false;
        if (place >= double(count)) place = std::fmod(place, double(count));
        loudness += std::clamp(target - loudness, -change, change);
        if (sound->isStopped && loudness <= 0) return false;

        size_t index = size_t(place);
        size_t next = index + 1 < count ? index + 1 : sound->loop ? 0 : index;
        if (std::max(index, next) >= ready) break; // goes on when more of it has been read
        float part = float(place - double(index)), scale = loudness / 32768;
        stereo[out] += scale * (sample(index, 0) * (1 - part) + sample(next, 0) * part);
        stereo[out + 1] += scale * (sample(index, right) * (1 - part) + sample(next, right) * part);
        place += step;
    }
    clip.HearAt(size_t(place));
    return true;
}

// Takes no lock, so the caller must have the mixer held. Loudness starts at the full volume, which
// leaves the clip's attack without a fade.
void SoundMixer::Add(Shared<MixedSound> sound) {
    int64_t wait = std::llround(std::max(sound->delay, 0.0) * rate);
    float loudness = sound->volume;
    sound->clip->ReadOn();
    _playing.push_back({std::move(sound), wait, loudness});
}

void SoundMixer::Clear() {
    auto held = Hold();
    _playing.clear();
}

void SoundMixer::SetPaused(bool paused) {
    auto held = Hold();
    _isPaused = paused;
}

// What is too loud for the card is bent, so that it does not crackle.
static float Bent(float sample) {
    constexpr float straight = 0.85f, rest = 1 - straight;
    const float over = std::abs(sample) - straight;
    // A sample of 1.15 is 0.3 over and becomes 0.85 + 0.15 * 0.3 / 0.45 = 0.95; the result
    // approaches 1 but does not pass it.
    return over <= 0 ? sample : std::copysign(straight + rest * over / (over + rest), sample);
}

void SoundMixer::Mix(std::span<float> stereo) {
    std::ranges::fill(stereo, 0.f);
    auto held = Hold();
    // While paused, waits and places stand still, so all goes on where it was.
    if (!_isPaused) std::erase_if(_playing, [&](Playing& playing) { return !playing.MixInto(stereo); });
    std::ranges::transform(stereo, stereo.begin(), Bent);
}
