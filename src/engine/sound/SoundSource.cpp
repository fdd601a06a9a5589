/*
 * Starts a source's clip through Sound; a Play that can't start clears _sound, so IsPlaying is
 * false.
 */
#include "engine/sound/SoundSource.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundListener.h"

CLASS(SoundSource)
CLASS(SoundListener)

void SoundSource::Play(float delay) {
    _sound = clip && IsActiveAndEnabled() ? Sound::Start(*this, delay) : nullptr;
}
