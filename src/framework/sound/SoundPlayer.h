#pragma once
#include "framework/sound/SoundChannel.h"

namespace Kesh {

// What music was asked for, so that it can be asked for again: one clip, or an intro and its loop.
struct SoundBGMSnapShot {
    Shared<SoundClip> lastPlayBGM;
    bool lastPlayBGMLoop = false;
    Shared<SoundClip> lastPlaySeparatedBGM1, lastPlaySeparatedBGM2;

    bool Equal(const SoundBGMSnapShot* c, bool same_instance) const;
};

// The four channels of all sound, and the music that plays now.
class SoundPlayer : public Component {
public:
    static constexpr int seAudioSourceNum = 8, hitAudioSourceNum = 3, voiceAudioSourceNum = 3;

    Ref<SoundChannel> soundChannelBGM, soundChannelSE, soundChannelHit, soundChannelVoice;

    // ---- music; a new piece stops the last one, the "Next" ones fade it out first
    void PlayBGM(const Shared<SoundClip>& clip, bool loop);
    void PlaySeparatedBGM(const Shared<SoundClip>& clip1, const Shared<SoundClip>& clip2); // intro, then the loop
    void PlayBGMSnapShot(const SoundBGMSnapShot& snapshot);
    void StopBGM();
    void NextBGM(const Shared<SoundClip>& clip, bool loop, float duration);
    void NextSeparatedBGM(const Shared<SoundClip>& clip1, const Shared<SoundClip>& clip2, float duration);
    void NextSnapShotBGM(const SoundBGMSnapShot& snapshot, float duration);
    void FadeOutBGM(float duration, Action<> endfadeout);
    void ResetLastPlayBGM() { lastPlay = {}; }
    SoundBGMSnapShot GetSoundBGMSnapShot() const;
    bool IsPlayingAnyBGM() const { return soundChannelBGM->IsPlayingAnySound(); }
    bool IsPlayingAudioClipBGM(const Shared<SoundClip>& clip, bool same_instance) const {
        return soundChannelBGM->IsPlayingAudioClip(clip, same_instance);
    }

    // ---- all channels
    void StopAll();
    bool IsPlayingAudioClip(const Shared<SoundClip>& audioclip, bool same_instance) const;
    bool IsPlaying(int serial) const;
    float GetVolume(int serial) const;
    void SetVolume(int serial, float volume);
    void Stop(int serial);

    void OnCreated() override;

private:
    std::array<Ref<SoundChannel>, 4> Channels() const {
        return {soundChannelBGM, soundChannelSE, soundChannelHit, soundChannelVoice};
    }
    SoundBGMSnapShot lastPlay;
};

} // namespace Kesh
