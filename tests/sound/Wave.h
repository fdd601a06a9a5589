#pragma once
#include "engine/sound/SoundClip.h"

// A clip whose samples tell where they come from: each is one more than the last.
inline Shared<SoundClip> Steps(int first, size_t count, int sampleRate = 44100) {
    auto clip = std::make_shared<SoundClip>();
    clip->sampleRate = sampleRate;
    for (size_t index = 0; index < count; ++index) clip->samples.push_back(int16_t(first + int(index)));
    return clip;
}

// What a listener hears on the left side, in the clips' own numbers.
inline std::vector<float> Left(const std::vector<float>& stereo) {
    std::vector<float> left;
    for (size_t index = 0; index < stereo.size(); index += 2) left.push_back(stereo[index] * 32768);
    return left;
}

// The bytes of a WAV file.
inline std::string Wave(const std::vector<int16_t>& samples, int channels = 1, int sampleRate = 44100) {
    auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (int byte = 0; byte < bytes; ++byte) text += char(value >> byte * 8);
        return text;
    };
    std::string data(reinterpret_cast<const char*>(samples.data()), samples.size() * 2);
    std::string format = number(1, 2) + number(channels, 2) + number(sampleRate, 4) +
                         number(sampleRate * channels * 2, 4) + number(channels * 2, 2) + number(16, 2);
    std::string body = "WAVEfmt " + number(16, 4) + format + "data" + number(uint32_t(data.size()), 4) + data;
    return "RIFF" + number(uint32_t(body.size()), 4) + body;
}
