#pragma once
#include "engine/core/Shared.h"

class SoundSource;
struct MixedSound;

enum class SoundOutput { silent, card, memory };

// Where all SoundSources are heard. Until Open they play in silence, and without a sound card until there is one.
class Sound {
public:
    static void Open(SoundOutput output);
    static void Close();

    // Once a frame, after the late calls: what was started in the frame begins, all of it at the same instant.
    static void Update();

    static void SetVolume(float volume); // of everything, from 0 to 1
    static void SetPaused(bool paused);  // with the application; everything goes on from where it was

    // What the memory heard since the last call: that many samples, left and right in turn.
    static std::vector<float> Render(size_t count);

private:
    friend class SoundSource;
    static Shared<MixedSound> Start(SoundSource& source, float delay);
};
