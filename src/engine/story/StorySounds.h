#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundSource.h"

// What is heard of a story.
class StorySounds : public Component {
public:
    struct Volumes { // from 0 to 1, for what begins from then on
        float master = 1, music = 1, effects = 1, voice = 1;
    };
    Volumes volumes;
    Event<> onMusic; // the story has music of its own from now on, or wants silence: other music ends

    void PlayMusic(Shared<SoundClip> clip);   // after the last piece has faded; none: silence
    void EndMusic() { ChangeMusic(nullptr); } // the story's own; what else plays goes on
    void PlayEffect(Shared<SoundClip> clip);
    void PlayVoice(Shared<SoundClip> clip); // cuts short who spoke before; none: silence

    void OnCreated() override;

private:
    static void Play(SoundSource& source, Shared<SoundClip> clip, float volume);
    void ChangeMusic(Shared<SoundClip> clip);
    void BeginMusic();

    Ref<SoundSource> _music, _effect, _voice;
    Shared<SoundClip> _wanted; // the music
    Tween _fade;
};
