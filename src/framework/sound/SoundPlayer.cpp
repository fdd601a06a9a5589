/*
 * Splits all sound over four channels and remembers in lastPlay which music was asked for last.
 * Starting music writes lastPlay and then drives the BGM channel: the Play methods stop it at
 * once, the Next ones fade it and start the new piece from the fade's callback. A stop or another
 * piece during the fade drops that callback, and the waiting piece with it.
 */
#include "framework/sound/SoundPlayer.h"
#include "engine/scene/SceneObject.h"

namespace Kesh {
CLASS(SoundPlayer)

bool SoundBGMSnapShot::Equal(const SoundBGMSnapShot* c, bool same_instance) const {
    auto equal = [&](Shared<SoundClip> SoundBGMSnapShot::* clip) {
        return SoundChannel::CompareAudioClip(this->*clip, c->*clip, same_instance);
    };
    // c is tested before equal reads from it. Clips missing on both sides count as equal, so two
    // shots of a single clip don't differ by their empty pairs.
    return c && lastPlayBGMLoop == c->lastPlayBGMLoop && equal(&SoundBGMSnapShot::lastPlayBGM) &&
           equal(&SoundBGMSnapShot::lastPlaySeparatedBGM1) && equal(&SoundBGMSnapShot::lastPlaySeparatedBGM2);
}

void SoundPlayer::OnCreated() {
    auto make = [&](int sources, int firstSerial) {
        auto channel = Object()->Add<SoundChannel>();
        channel->Initialize(sources, firstSerial);
        return channel;
    };
    // Serials start 100,000,000 apart, so that one serial points to one channel and the calls
    // below can simply ask all four: effects get 200000000, 200000001 and so on.
    soundChannelBGM = make(2, 100'000'000); // an intro and its loop
    soundChannelSE = make(seAudioSourceNum, 200'000'000);
    soundChannelHit = make(hitAudioSourceNum, 300'000'000);
    soundChannelVoice = make(voiceAudioSourceNum, 400'000'000);
}

void SoundPlayer::PlayBGM(const Shared<SoundClip>& clip, bool loop) {
    lastPlay = {.lastPlayBGM = clip, .lastPlayBGMLoop = loop};
    soundChannelBGM->StopSoundAll();
    soundChannelBGM->PlaySound(clip, loop);
}

void SoundPlayer::PlaySeparatedBGM(const Shared<SoundClip>& clip1, const Shared<SoundClip>& clip2) {
    lastPlay = {.lastPlaySeparatedBGM1 = clip1, .lastPlaySeparatedBGM2 = clip2};
    soundChannelBGM->StopSoundAll();
    soundChannelBGM->PlaySound(clip1, false);
    // Started now, but delayed by the length of the intro: after an intro of 12.5 seconds the loop
    // sets in at 12.5. Each takes one of the two sources, and clip1 must not be null.
    soundChannelBGM->PlaySound(clip2, true, float(clip1->Length()));
}

void SoundPlayer::PlayBGMSnapShot(const SoundBGMSnapShot& snapshot) {
    if (snapshot.lastPlayBGM)
        PlayBGM(snapshot.lastPlayBGM, snapshot.lastPlayBGMLoop);
    else if (snapshot.lastPlaySeparatedBGM1 && snapshot.lastPlaySeparatedBGM2)
        PlaySeparatedBGM(snapshot.lastPlaySeparatedBGM1, snapshot.lastPlaySeparatedBGM2);
    else
        StopBGM();
}

void SoundPlayer::StopBGM() {
    lastPlay = {};
    soundChannelBGM->StopSoundAll();
}

void SoundPlayer::NextBGM(const Shared<SoundClip>& clip, bool loop, float duration) {
    NextSnapShotBGM({.lastPlayBGM = clip, .lastPlayBGMLoop = loop}, duration);
}

void SoundPlayer::NextSeparatedBGM(const Shared<SoundClip>& clip1, const Shared<SoundClip>& clip2, float duration) {
    NextSnapShotBGM({.lastPlaySeparatedBGM1 = clip1, .lastPlaySeparatedBGM2 = clip2}, duration);
}

void SoundPlayer::NextSnapShotBGM(const SoundBGMSnapShot& snapshot, float duration) {
    lastPlay = snapshot;
    // The shot is captured as a copy, since the caller's may be gone when the fade ends.
    soundChannelBGM->ChannelVolumeFadeOut(duration, {this, [this, snapshot] { PlayBGMSnapShot(snapshot); }});
}

void SoundPlayer::FadeOutBGM(float duration, Action<> endfadeout) {
    lastPlay = {};
    soundChannelBGM->ChannelVolumeFadeOut(duration, std::move(endfadeout));
}

SoundBGMSnapShot SoundPlayer::GetSoundBGMSnapShot() const {
    // A single clip counts only while it plays, so one that has ended gives an empty shot. A pair
    // is given back whether it plays or not.
    if (IsPlayingAudioClipBGM(lastPlay.lastPlayBGM, true)) return lastPlay;
    return {.lastPlaySeparatedBGM1 = lastPlay.lastPlaySeparatedBGM1,
        .lastPlaySeparatedBGM2 = lastPlay.lastPlaySeparatedBGM2};
}

void SoundPlayer::StopAll() {
    for (auto& channel : Channels()) channel->StopSoundAll();
}

bool SoundPlayer::IsPlayingAudioClip(const Shared<SoundClip>& audioclip, bool same_instance) const {
    return std::ranges::any_of(
        Channels(), [&](auto& channel) { return channel->IsPlayingAudioClip(audioclip, same_instance); });
}

bool SoundPlayer::IsPlaying(int serial) const {
    return std::ranges::any_of(Channels(), [&](auto& channel) { return channel->IsPlaying(serial); });
}

float SoundPlayer::GetVolume(int serial) const {
    float volume = 0;
    for (auto& channel : Channels()) volume += channel->GetVolume(serial); // one of them has it at most
    return volume;
}

void SoundPlayer::SetVolume(int serial, float volume) {
    for (auto& channel : Channels()) channel->SetVolume(serial, volume);
}

void SoundPlayer::Stop(int serial) {
    for (auto& channel : Channels()) channel->StopSound(serial);
}

} // namespace Kesh
