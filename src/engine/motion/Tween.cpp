/*
 * Keeps all running tweens in one list and moves them on once a pass. Start records the target, a
 * property name and a function that writes a value for a part from 0 to 1; Pass feeds it the eased
 * time, and Finish writes the end and calls what was to follow. The list shares ownership, so a
 * tween runs on without its handle. One whose target is gone ends without callbacks. Kill only
 * marks the state, and the next pass removes it.
 */
#include "engine/motion/Tween.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Graphic.h"
#include "engine/motion/TweenState.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

#include <cmath>
#include <numbers>

std::vector<std::shared_ptr<Tween::State>> Tween::_running;

// ---- the life of a tween
Tween Tween::Start(
    const Ref<Watched>& target, std::string_view property, float seconds, std::function<void(double part)> apply) {
    // Of two tweens on the same property the newer one writes. The older one runs on in silence,
    // so its completion still comes; an empty name displaces nothing.
    for (auto& older : _running)
        if (older->target.Key() == target.Key() && older->property == property && !property.empty())
            older->writes = false;
    Tween tween;
    tween._state = std::make_shared<State>();
    auto& state = *tween._state;
    state.target = target;
    state.property = property;
    state.length = seconds;
    state.apply = std::move(apply);
    state.madeIn = Clock::FrameNumber();
    _running.push_back(tween._state);
    if (seconds <= 0) state.Write(1); // the completion comes with a later pass, so it can still be set
    return tween;
}

void Tween::State::Write(double part) {
    // A failed write doesn't end the tween, so what waits for its completion is still called.
    if (writes && apply && !Guard([&] { apply(part); })) writes = false; // one that failed is not asked again
}

void Tween::State::Finish() {
    // Set before any callback, so that a Complete from inside one can't finish it a second time.
    ended = true;
    Write(1);
    // The last write may have destroyed the target.
    if (!target) return;
    // The completion runs before after, so a sequence makes its next part when this callback is
    // done.
    Guard([&] { then(); });
    if (after) Guard([&] { after(); });
}

void Tween::Pass() {
    size_t count = _running.size(); // those made meanwhile have their first step in the next pass
    for (size_t i = 0; i < count; ++i) {
        // A copy of the pointer, since callbacks may start tweens and move the storage of the
        // list.
        auto state = _running[i];
        if (state->ended) continue;
        if (!state->target) {
            state->ended = true;
            continue;
        }
        // A tween made in this frame has not lived through its length.
        if (state->madeIn != Clock::FrameNumber())
            state->elapsed += state->real ? Clock::RealFrameSeconds() : Clock::FrameSeconds();
        // Length 0 always ends here, which keeps the division below from dividing by 0.
        if (state->elapsed >= state->length)
            state->Finish();
        else
            state->Write(engine::Eased(state->ease, state->elapsed / state->length));
    }
    // The states outlive the erasing in here, so that _running is whole again before Drop can lead
    // to a Start.
    std::vector<std::shared_ptr<State>> over;
    std::erase_if(_running, [&over](auto& state) {
        if (state->ended) over.push_back(state);
        return state->ended;
    });
    for (auto& state : over) state->Drop(); // what goes with its callbacks may start other tweens
}

size_t Tween::Count() {
    return _running.size();
}

Tween& Tween::SetEase(Ease ease) {
    if (_state) _state->ease = ease;
    return *this;
}

Tween& Tween::OnComplete(Action<> then) {
    // An ended tween would never call it.
    if (_state && !_state->ended) _state->then = std::move(then);
    return *this;
}

bool Tween::IsRunning() const {
    return _state && !_state->ended && _state->target;
}

void Tween::Complete() {
    // The copy keeps the state alive if a callback overwrites this very Tween.
    if (auto state = _state; IsRunning()) state->Finish();
}

void Tween::Kill() {
    // The value stays where it is, and neither then nor after is called.
    if (_state) _state->ended = true;
}

// ---- what it can move
namespace {
template <class T> T Between(const T& from, const T& to, double part) {
    // The end is returned as given, because the sum can miss it by a rounding error.
    return part >= 1 ? to : from + (to - from) * float(part);
}
float Snapped(float value, Snap snap) {
    return snap == Snap::units ? std::round(value) : value;
}
Vector3 WithoutFullTurns(Vector3 angles) {
    // The sign stays: 725 becomes 5 and -370 becomes -10. Turn shortens only its start like this,
    // so a goal of 720 still makes full turns.
    return {std::fmod(angles.x, 360.f), std::fmod(angles.y, 360.f), std::fmod(angles.z, 360.f)};
}
} // namespace

Tween Tween::Move(Ref<SceneObject> object, Vector3 to, float seconds, Snap snap) {
    // The start is read when the tween is made, not at its first step. MoveAt uses the same
    // property name, so each displaces the other.
    return Start(object, "position", seconds, [=, from = object->Position()](double part) {
        Vector3 now = Between(from, to, part);
        object->SetPosition({Snapped(now.x, snap), Snapped(now.y, snap), Snapped(now.z, snap)});
    });
}

Tween Tween::MoveBy(Ref<SceneObject> object, Vector3 by, float seconds, Snap snap) {
    // Counted from where the object is now, not from the goal of a move still under way.
    return Move(object, object->Position() + by, seconds, snap);
}

Tween Tween::MoveAt(Ref<SceneObject> object, Vector2 to, float seconds) {
    return Start(
        object, "position", seconds, [=, from = object->At()](double part) { object->SetAt(Between(from, to, part)); });
}

Tween Tween::Scale(Ref<SceneObject> object, Vector3 to, float seconds) {
    return Start(object, "scale", seconds,
        [=, from = object->Scale()](double part) { object->SetScale(Between(from, to, part)); });
}

Tween Tween::Scale(Ref<SceneObject> object, float to, float seconds) {
    return Scale(object, Vector3(to, to, to), seconds);
}

Tween Tween::Turn(Ref<SceneObject> object, Vector3 to, float seconds) {
    return Start(object, "angles", seconds,
        [=, from = WithoutFullTurns(object->Angles())](double part) { object->SetAngles(Between(from, to, part)); });
}

Tween Tween::Alpha(Ref<Component> target, float to, float seconds) {
    // The captured pointer is good as long as the target lives, which Pass checks before each
    // step.
    if (auto* graphic = target->AsGraphic())
        return Start(target, "alpha", seconds,
            [=, from = graphic->color->a](double part) { graphic->SetAlpha(Between(from, to, part)); });
    auto group = As<CanvasGroup>(target);
    if (!group) throw FatalError(target->Object()->Path() + ": only graphics and canvas groups have an alpha");
    return Start(
        target, "alpha", seconds, [=, from = *group->alpha](double part) { group->alpha = Between(from, to, part); });
}

Tween Tween::Tint(Ref<Graphic> graphic, Color to, float seconds) {
    return Start(graphic, "color", seconds, [=, from = *graphic->color](double part) {
        graphic->color = Color{Between(from.r, to.r, part), Between(from.g, to.g, part), Between(from.b, to.b, part),
            Between(from.a, to.a, part)};
    });
}

Tween Tween::Punch(Ref<SceneObject> object, Vector3 by, float seconds, int swings, float elasticity) {
    return Start(object, "scale", seconds, [=, from = object->Scale()](double part) {
        // The swing fades with the square of the rest: with 2 swings it is 0.56 of by at a quarter
        // of the time and -0.06, times elasticity, at three quarters. The easing is linear, as
        // this formula shapes the time already.
        double swing = std::sin(part * swings * std::numbers::pi) * (1 - part) * (1 - part);
        object->SetScale(part >= 1 ? from : from + by * float(swing < 0 ? swing * elasticity : swing));
    }).SetEase(Ease::linear);
}

Tween Tween::Number(Ref<Watched> owner, std::string_view property, float from, float to, float seconds,
    std::function<void(float)> set) {
    return Start(owner, property, seconds, [=, set = std::move(set)](double part) { set(Between(from, to, part)); });
}

Tween Tween::Whole(Ref<Watched> owner, std::string_view property, int64_t from, int64_t to, float seconds,
    std::function<void(int64_t)> set) {
    // Steps are cut to whole numbers, so 0 to 10 gives 5 at 0.55. The end skips the double, which
    // can't hold every large int64_t.
    return Start(owner, property, seconds, [=, set = std::move(set)](double part) {
        set(part >= 1 ? to : int64_t(double(from) + double(to - from) * part));
    });
}

Tween Tween::Delay(Ref<Watched> owner, float seconds, Action<> then) {
    // Without a property name several delays of one owner can run side by side.
    return Start(owner, {}, seconds, nullptr).OnComplete(std::move(then));
}

Tween Tween::RealDelay(Ref<Watched> owner, float seconds, Action<> then) {
    Tween tween = Delay(owner, seconds, std::move(then));
    // Early enough, since time is first added in a later pass.
    tween._state->real = true;
    return tween;
}
