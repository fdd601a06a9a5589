#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"

// A tween that a scene lays out on an object. Code can change its settings and play it anew.
class TweenPlayer : public Component {
public:
    enum class Kind : uint8_t { move, turn, color };
    FIELDS(Component, kind, to, color, seconds, ease, loops, playsByItself)

    Kind kind = Kind::move;
    Vector3 to;  // a local position, or angles
    Color color; // for that kind
    float seconds = 1;
    Ease ease = Ease::quadOut;
    int loops = 0; // how often it starts over from its beginning; -1 without end
    bool playsByItself = true;

    void Play(); // from what the object shows now; a running one is stopped
    void Stop();
    bool IsPlaying() const { return _tween.IsRunning(); }

    void OnCreated() override;

private:
    void Start(int rounds);
    Tween _tween;
};
