#pragma once
#include "framework/sound/SoundPlayer.h"

namespace Kesh {

// All sound of the game. The first use makes the player; where none can be, nothing happens and nothing plays. Sounds
// are known by the serial that their start gives, -1 for none.
class SoundUtil {
public:
    using Clip = Shared<SoundClip>;
    static inline float defaultFadeOutDuration = 0.5f; // seconds, where a duration is negative

    static void Initialize();
    static Ref<SoundPlayer> GetSoundPlayer();

    // ---- effects, hits and voices, after a delay in seconds
    static int PlaySE(const Clip& clip, float delay = 0) { return Play(&Player::soundChannelSE, clip, false, delay); }
    static int PlayLoopSE(const Clip& clip, float delay = 0) {
        return Play(&Player::soundChannelSE, clip, true, delay);
    }
    static int PlayHit(const Clip& clip, float delay = 0) { return Play(&Player::soundChannelHit, clip, false, delay); }
    static int PlayLoopHit(const Clip& clip, float delay = 0) {
        return Play(&Player::soundChannelHit, clip, true, delay);
    }
    static int PlayVoice(const Clip& clip, float delay = 0) {
        return Play(&Player::soundChannelVoice, clip, false, delay);
    }
    static int PlayLoopVoice(const Clip& clip, float delay = 0) {
        return Play(&Player::soundChannelVoice, clip, true, delay);
    }
    static void StopSEAll() { StopAll(&Player::soundChannelSE); }
    static void StopHitAll() { StopAll(&Player::soundChannelHit); }
    static void StopVoiceAll() { StopAll(&Player::soundChannelVoice); }
    static void StopAll();

    static bool IsPlaying(int serial);
    static void Stop(int serial);
    static float GetVolume(int serial);
    static void SetVolume(int serial, float volume);
    static bool IsPlayingAudioClip(const Clip& clip); // or the same sound from another file

    // ---- volumes of the channels, from 0 to 1
    static float seVolume() { return Volume(&Player::soundChannelSE); }
    static float hitVolume() { return Volume(&Player::soundChannelHit); }
    static float voiceVolume() { return Volume(&Player::soundChannelVoice); }
    static float bgmVolume() { return Volume(&Player::soundChannelBGM); }
    static float bgmPitch();
    static void SetSeVolume(float volume) { SetVolume(&Player::soundChannelSE, volume); }
    static void SetHitVolume(float volume) { SetVolume(&Player::soundChannelHit, volume); }
    static void SetVoiceVolume(float volume) { SetVolume(&Player::soundChannelVoice, volume); }
    static void SetBgmVolume(float volume) { SetVolume(&Player::soundChannelBGM, volume); }
    static void SetBgmPitch(float pitch);

    // ---- music: one clip, or an intro that goes into a loop
    static void PlayBGM(const Clip& clip, bool loop);
    static void PlayBGMIfNotPlaying(const Clip& clip, bool loop);
    static void PlaySeparatedBGM(const Clip& clip1, const Clip& clip2);
    static void PlaySeparatedBGMIfNotPlaying(const Clip& clip1, const Clip& clip2);
    static void StopBGM();
    static bool IsPlayingAudioClipBGM(const Clip& clip);
    static bool IsPlayingSeparatedAudioClipBGM(const Clip& clip1, const Clip& clip2);
    static std::optional<SoundBGMSnapShot> GetSoundBGMSnapShot();
    static void PlayBGMSnapShot(const std::optional<SoundBGMSnapShot>& shot);

    // Fades the music out first.
    static void NextBGM(const Clip& clip, bool loop, float duration = -1);
    static void NextSeparatedBGM(const Clip& clip1, const Clip& clip2, float duration = -1);
    static void NextSnapShotBGM(const std::optional<SoundBGMSnapShot>& snap, float duration = -1);
    static void FadeOutBGM(float duration = -1, Action<> endfadeout = nullptr);

private:
    using Player = SoundPlayer;
    using Channel = Ref<SoundChannel> SoundPlayer::*;
    static int Play(Channel channel, const Clip& clip, bool loop, float delay);
    static void StopAll(Channel channel);
    static float Volume(Channel channel);
    static void SetVolume(Channel channel, float volume);
    static float FadeTime(float duration) { return duration < 0 ? defaultFadeOutDuration : duration; }

    static inline PerRun<bool> componentMadeFlg; // never a second one
    static inline Ref<SoundPlayer> soundPlayer;
};

} // namespace Kesh
