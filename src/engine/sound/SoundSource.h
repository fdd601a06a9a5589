#pragma once
#include "engine/files/AssetFields.h"
#include "engine/scene/ClassInfo.h"
#include "engine/sound/SoundClip.h"

struct MixedSound;

// Plays one clip at a time. What is changed while it plays is heard from the frame's end on.
class SoundSource : public Component {
public:
    FIELDS(Component, clip, volume, pitch, loop)
    MESSAGES(Component, Play, Stop)

    Shared<SoundClip> clip; // another one is heard from the next Play on
    float volume = 1, pitch = 1;
    bool loop = false;

    // After some seconds. All that is started in one frame counts them from the same instant: a loop whose delay is the
    // length of its intro follows without a gap. Without a clip, or on a hidden object, nothing plays.
    void Play(float delay = 0);
    void Stop() { _sound = nullptr; }
    bool IsPlaying() const { return _sound != nullptr; } // from the call on, delay included, to the clip's end

    void OnDisabled() override { Stop(); }

private:
    friend class Sound;
    Shared<MixedSound> _sound;
};
