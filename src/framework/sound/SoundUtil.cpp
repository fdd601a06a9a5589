/*
 * Offers sound as static calls on one SoundPlayer, which is made at the first use. The calls fetch
 * it through GetSoundPlayer, and without one they do nothing or answer 0, false, -1 or an empty
 * optional. Those for a single channel are told which by a pointer to a member of SoundPlayer, so
 * one body serves all four.
 */
#include "framework/sound/SoundUtil.h"
#include "engine/app/Device.h"
#include "engine/scene/SceneObject.h"

namespace Kesh {

void SoundUtil::Initialize() {
    // componentMadeFlg stays set when the player is gone, so later calls get a null Ref and not a
    // second player.
    if (componentMadeFlg || soundPlayer || Device::IsQuitting()) return;
    auto object = SceneObject::Make("SoundPlayer");
    soundPlayer = object->Add<SoundPlayer>();
    object->Persist();
    componentMadeFlg = true;
}

Ref<SoundPlayer> SoundUtil::GetSoundPlayer() {
    Initialize();
    return soundPlayer;
}

// ---- one channel
int SoundUtil::Play(Channel channel, const Clip& clip, bool loop, float delay) {
    auto player = GetSoundPlayer();
    // The inner parentheses are needed: -> binds tighter than .*, and the channel has to be picked
    // first.
    return player ? ((*player).*channel)->PlaySound(clip, loop, delay) : -1;
}

void SoundUtil::StopAll(Channel channel) {
    if (auto player = GetSoundPlayer()) ((*player).*channel)->StopSoundAll();
}

float SoundUtil::Volume(Channel channel) {
    auto player = GetSoundPlayer();
    return player ? ((*player).*channel)->channelVolume() : 0;
}

void SoundUtil::SetVolume(Channel channel, float volume) {
    if (auto player = GetSoundPlayer()) ((*player).*channel)->SetChannelVolume(volume);
}

float SoundUtil::bgmPitch() {
    auto player = GetSoundPlayer();
    return player ? player->soundChannelBGM->channelPitch() : 0;
}

void SoundUtil::SetBgmPitch(float pitch) {
    if (auto player = GetSoundPlayer()) player->soundChannelBGM->SetChannelPitch(pitch);
}

// ---- all of them
void SoundUtil::StopAll() {
    if (auto player = GetSoundPlayer()) player->StopAll();
}

bool SoundUtil::IsPlaying(int serial) {
    auto player = GetSoundPlayer();
    return player && player->IsPlaying(serial);
}

void SoundUtil::Stop(int serial) {
    if (auto player = GetSoundPlayer()) player->Stop(serial);
}

float SoundUtil::GetVolume(int serial) {
    auto player = GetSoundPlayer();
    return player ? player->GetVolume(serial) : 0;
}

void SoundUtil::SetVolume(int serial, float volume) {
    if (auto player = GetSoundPlayer()) player->SetVolume(serial, volume);
}

bool SoundUtil::IsPlayingAudioClip(const Clip& clip) {
    auto player = GetSoundPlayer();
    return player && player->IsPlayingAudioClip(clip, false);
}

// ---- music
void SoundUtil::PlayBGM(const Clip& clip, bool loop) {
    // Without the test of clip, SoundPlayer would stop the running music and then start nothing.
    if (auto player = GetSoundPlayer(); player && clip) player->PlayBGM(clip, loop);
}

void SoundUtil::PlayBGMIfNotPlaying(const Clip& clip, bool loop) {
    // A similar clip that already plays just goes on, even if its loop setting differs.
    if (!IsPlayingAudioClipBGM(clip)) PlayBGM(clip, loop);
}

void SoundUtil::PlaySeparatedBGM(const Clip& clip1, const Clip& clip2) {
    if (auto player = GetSoundPlayer(); player && clip1 && clip2) player->PlaySeparatedBGM(clip1, clip2);
}

void SoundUtil::PlaySeparatedBGMIfNotPlaying(const Clip& clip1, const Clip& clip2) {
    if (!IsPlayingSeparatedAudioClipBGM(clip1, clip2)) PlaySeparatedBGM(clip1, clip2);
}

void SoundUtil::StopBGM() {
    if (auto player = GetSoundPlayer()) player->StopBGM();
}

bool SoundUtil::IsPlayingAudioClipBGM(const Clip& clip) {
    auto player = GetSoundPlayer();
    return player && player->IsPlayingAudioClipBGM(clip, false);
}

bool SoundUtil::IsPlayingSeparatedAudioClipBGM(const Clip& clip1, const Clip& clip2) {
    auto shot = GetSoundBGMSnapShot();
    // The shot may hold its pair though nothing plays, so one of the two must be heard as well.
    // Either will do, since the intro is over once the loop runs. The order counts: a swapped pair
    // doesn't match.
    return shot && clip1 && clip2 && SoundChannel::SimilarAudioClip(shot->lastPlaySeparatedBGM1, clip1) &&
           SoundChannel::SimilarAudioClip(shot->lastPlaySeparatedBGM2, clip2) &&
           (IsPlayingAudioClipBGM(clip1) || IsPlayingAudioClipBGM(clip2));
}

std::optional<SoundBGMSnapShot> SoundUtil::GetSoundBGMSnapShot() {
    auto player = GetSoundPlayer();
    return player ? std::optional(player->GetSoundBGMSnapShot()) : std::nullopt;
}

void SoundUtil::PlayBGMSnapShot(const std::optional<SoundBGMSnapShot>& shot) {
    // No shot changes nothing, but a shot without clips stops the music.
    if (auto player = GetSoundPlayer(); player && shot) player->PlayBGMSnapShot(*shot);
}

void SoundUtil::NextBGM(const Clip& clip, bool loop, float duration) {
    // FadeTime turns the default -1 into defaultFadeOutDuration, 0.5 seconds unless changed. It
    // leaves 0 as it is, which FadeOut raises to 0.001. The fade takes its time even when no music
    // plays.
    if (auto player = GetSoundPlayer(); player && clip) player->NextBGM(clip, loop, FadeTime(duration));
}

void SoundUtil::NextSeparatedBGM(const Clip& clip1, const Clip& clip2, float duration) {
    if (auto player = GetSoundPlayer(); player && clip1 && clip2)
        player->NextSeparatedBGM(clip1, clip2, FadeTime(duration));
}

void SoundUtil::NextSnapShotBGM(const std::optional<SoundBGMSnapShot>& snap, float duration) {
    if (auto player = GetSoundPlayer(); player && snap) player->NextSnapShotBGM(*snap, FadeTime(duration));
}

void SoundUtil::FadeOutBGM(float duration, Action<> endfadeout) {
    // Without a player endfadeout is dropped uncalled, as it is when a stop or another piece cuts
    // the fade short.
    if (auto player = GetSoundPlayer()) player->FadeOutBGM(FadeTime(duration), std::move(endfadeout));
}

} // namespace Kesh
