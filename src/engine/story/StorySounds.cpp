/*
 * Plays a story's music, effects and voice on one source each, so a new clip cuts off only the
 * last one of its kind. New music waits in _wanted until the old piece has faded out; then
 * BeginMusic starts it.
 */
#include "engine/story/StorySounds.h"

CLASS(StorySounds)

static constexpr float fadeSeconds = 0.5f;

void StorySounds::OnCreated() {
    for (auto* source : {&_music, &_effect, &_voice}) *source = Object()->Add<SoundSource>();
    _music->loop = true;
}

void StorySounds::Play(SoundSource& source, Shared<SoundClip> clip, float volume) {
    source.Stop();
    source.clip = std::move(clip);
    source.volume = volume;
    source.Play();
}

void StorySounds::PlayMusic(Shared<SoundClip> clip) {
    onMusic();
    ChangeMusic(std::move(clip));
}

void StorySounds::ChangeMusic(Shared<SoundClip> clip) {
    // The piece that already plays goes on without a break.
    if (clip == _wanted) return;
    _wanted = std::move(clip);
    // A change during a fade sets out from the volume reached so far.
    _fade.Kill();
    if (!_music->IsPlaying()) return BeginMusic();
    _fade = Tween::Number(this, "music", _music->volume, 0, fadeSeconds, [this](float now) { _music->volume = now; });
    _fade.OnComplete({this, &StorySounds::BeginMusic});
}

void StorySounds::BeginMusic() {
    // Play also sets the volume anew, which a fade has left at 0.
    Play(*_music, _wanted, volumes.master * volumes.music);
}

void StorySounds::PlayEffect(Shared<SoundClip> clip) {
    Play(*_effect, std::move(clip), volumes.master * volumes.effects);
}

void StorySounds::PlayVoice(Shared<SoundClip> clip) {
    Play(*_voice, std::move(clip), volumes.master * volumes.voice);
}
