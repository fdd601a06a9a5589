/*
 * Runs one tween at a time on the object it sits on and, while rounds remain, puts the start value
 * back and begins again from the tween's completion.
 */
#include "engine/motion/TweenPlayer.h"
#include "engine/draw/Graphic.h"

CLASS(TweenPlayer)

void TweenPlayer::OnCreated() {
    if (playsByItself && !IsPlaying()) Play();
}

void TweenPlayer::Play() {
    Stop();
    Start(loops);
}

void TweenPlayer::Stop() {
    _tween.Kill();
}

void TweenPlayer::Start(int rounds) {
    auto object = Object();
    std::function<void()> back;
    if (kind == Kind::move) {
        back = [object, from = object->Position()] { object->SetPosition(from); };
        _tween = Tween::Move(object, to, seconds);
    } else if (kind == Kind::turn) {
        back = [object, from = object->Angles()] { object->SetAngles(from); };
        _tween = Tween::Turn(object, to, seconds);
    } else {
        auto graphic = object->Get<Graphic>();
        back = [graphic, from = *graphic->color] { graphic->color = from; };
        _tween = Tween::Tint(graphic, color, seconds);
    }
    _tween.SetEase(ease);
    // With loops 2, Start runs with 2, 1 and 0: three plays, of which the last sets no completion
    // and leaves the end value standing. A negative number is handed on unchanged.
    if (rounds != 0)
        _tween.OnComplete(Action(this, [this, back, rounds] {
            back();
            Start(rounds < 0 ? rounds : rounds - 1);
        }));
}
