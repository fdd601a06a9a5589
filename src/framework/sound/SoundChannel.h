#pragma once
#include "engine/sound/SoundSource.h"
#include "framework/frame/FrameCoroutine.h"

namespace Kesh {

// Sounds of one kind: they share a volume and a pitch, and a fixed number of sources. Each sound that starts gets a
// serial. When all sources are busy it takes the one that started last; loops give theirs up only when all are loops.
class SoundChannel : public Component {
public:
    struct Entry {
        Ref<SoundSource> audioSource;
        int serial = -1;
        float volume = 1; // of this sound alone
    };

    void Initialize(int channel, int firstserial); // with so many sources

    float channelVolume() const { return mChannelVolume; }
    void SetChannelVolume(float volume); // 0 to 1
    float channelPitch() const { return mChannelPitch; }
    void SetChannelPitch(float pitch);

    int PlaySound(const Shared<SoundClip>& clip, bool loop, float delay = 0); // -1 without a clip
    void StopSound(int serial);
    void StopSoundAll(); // also a fade, and what it leads to

    // Down to silence; then everything stops and the volume is as before. A fade that is cut short calls nothing.
    void ChannelVolumeFadeOut(float duration, Action<> endfadeout);
    void ClearChannelFadeOut();

    Entry* GetPlayingEntryFromSerial(int serial); // null when it has ended or lost its source
    bool IsPlaying(int serial) { return GetPlayingEntryFromSerial(serial); }
    float GetVolume(int serial);
    void SetVolume(int serial, float volume);
    bool IsPlayingAnySound() const;
    bool IsPlayingAudioClip(const Shared<SoundClip>& clip, bool same_instance) const;

    static bool CompareAudioClip(const Shared<SoundClip>& c1, const Shared<SoundClip>& c2, bool same_instance);
    static bool SimilarAudioClip(const Shared<SoundClip>& c1, const Shared<SoundClip>& c2); // the same music

private:
    void ReleaseIdleClips();
    std::vector<Entry>::iterator ChooseEntry();
    Routine FadeOut(float duration, Action<> endfadeout);

    std::vector<Entry> entryList; // the one that started last stands last
    FrameCoroutine channelFadeOutCoroutine;
    float mChannelVolume = 1, mChannelPitch = 1, channelVolumeBeforeFadeOut = 1;
    bool isInitialized = false;
    int nextSerial = 0;
};

} // namespace Kesh
