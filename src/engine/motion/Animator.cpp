/*
 * Plays the clips of a controller's states and keeps one list of the animators that are switched
 * on. Pass lets each of them follow a boolean to another state and then advance, which poses the
 * objects of the tracks and makes the calls that came due. Poses and calls can run code that
 * starts another state, so the count in _starts is compared around them, and a changed one ends
 * the work on the old clip. Start itself only poses; a call at time 0 waits for the next Advance.
 */
#include "engine/motion/Animator.h"
#include "engine/time/Clock.h"

#include <algorithm>
#include <cmath>

CLASS(Animator)

static std::vector<Animator*> running; // null: switched off during a pass

void Animator::OnEnabled() {
    running.push_back(this);
    // A kept state is posed again, as others may have moved its objects meanwhile.
    if (std::exchange(_fresh, false))
        StartFirst();
    else
        Pose();
    Change();
}

void Animator::OnDisabled() {
    // Pass may be walking the list, so the slot is emptied here and erased at the end of the pass.
    std::ranges::replace(running, this, nullptr);
    // Switching off the component alone keeps state and time; hiding the object makes it begin
    // anew.
    _fresh = !Object()->IsActive();
}

void Animator::Pass() {
    // By index and up to the old count: callbacks may add animators and so move the storage of the
    // vector.
    for (size_t i = 0, count = running.size(); i < count; ++i)
        if (auto* animator = running[i]; animator && animator->IsActiveAndEnabled())
            Guard([&] {
                animator->Change();
                // A state that Change has just started gets no time from this frame, so it begins
                // at 0.
                double seconds = animator->_startedIn == Clock::FrameNumber() ? 0 : Clock::FrameSeconds();
                if (hurries && animator->IsPlaying()) seconds += animator->_playing->length;
                animator->Advance(seconds * animator->speed);
            });
    std::erase(running, nullptr);
}

// ---- states
const Shared<AnimatorController>& Animator::Controller() {
    if (!_controller && _clip) _controller = AnimatorController::Of(_clip);
    return _controller;
}

void Animator::Play(std::string_view state) {
    Start(state);
    // Otherwise OnEnabled would put the first state in place of this one.
    if (!IsActiveAndEnabled()) _fresh = false;
}

void Animator::Start(std::string_view state) {
    const auto* found = Controller() ? _controller->Find(state) : nullptr;
    if (!found) Report::Warning(Object()->Path() + " has no animation state \"" + std::string(state) + "\"");
    _state = state;
    _playing = found ? found->clip : nullptr;
    _time = 0;
    // Below 0, so that a call at time 0 counts as not made yet.
    _done = -1;
    _startedIn = Clock::FrameNumber();
    ++_starts;
    _targets.clear();
    if (_playing)
        for (auto& track : _playing->tracks) {
            auto target = track.path == "." ? Object() : Object()->Find(track.path);
            if (!target) Report::Warning(_playing->name + ": " + Object()->Path() + " has no \"" + track.path + "\"");
            // A missing object takes a slot too, because Pose pairs targets with tracks by index.
            _targets.push_back(target);
        }
    if (IsActiveAndEnabled()) Pose();
}

void Animator::StartFirst() {
    if (Controller()) Start(_controller->states.front().name);
}

void Animator::SetBool(std::string_view name, bool value) {
    _booleans.insert_or_assign(std::string(name), value);
    if (IsActiveAndEnabled()) Change();
}

void Animator::Change() {
    if (!_controller) return;
    for (auto& change : _controller->changes) {
        auto found = _booleans.find(change.when);
        bool value = found != _booleans.end() && found->second;
        if (value != change.value || (!change.from.empty() && change.from != _state)) continue;
        // Clearing needs no check of found: only a change that waits for true may clear. Such a
        // change may also restart the current state; without clearing that would happen again in
        // every pass.
        if (change.clears)
            found->second = false;
        else if (change.to == _state)
            continue;
        // The first change that fits wins, and one call takes one step at most.
        return Start(change.to);
    }
}

void Animator::SetController(Shared<AnimatorController> controller) {
    _controller = std::move(controller);
    StartFirst();
    if (IsActiveAndEnabled()) Change();
}

void Animator::ReplaceClip(std::string_view name, Shared<const AnimationClip> clip) {
    if (Controller()) _controller = _controller->With(name, std::move(clip));
}

// ---- time
int Animator::HashOf(std::string_view name) {
    uint32_t hash = 2166136261u;
    for (unsigned char c : name) hash = (hash ^ c) * 16777619u;
    return int(hash);
}

double Animator::NormalizedTime() const {
    // Without a clip this is 1 from the start, so the state counts as over.
    return _playing && _playing->length > 0 ? _time / _playing->length : 1 + _time;
}

bool Animator::IsPlaying() const {
    return IsActiveAndEnabled() && NormalizedTime() < 1;
}

void Animator::Advance(double seconds) {
    double before = _done;
    _time += seconds;
    _done = _time;
    if (!_playing) return;
    uint64_t starts = _starts;
    // A clip that doesn't loop is posed once more in the step that crosses its end, and then no
    // longer.
    if (_playing->loops || before < _playing->length) Pose();
    if (_starts == starts) Call(before);
}

void Animator::JumpTo(double seconds) {
    _time = _done = seconds;
    Pose();
}

void Animator::Pose() {
    if (!_playing) return;
    // Held here, since Apply may lead to a Start that replaces _playing.
    auto clip = _playing;
    auto time = float(clip->loops ? std::fmod(_time, clip->length) : _time);
    uint64_t starts = _starts;
    for (size_t i = 0; i < clip->tracks.size() && _starts == starts; ++i)
        if (auto* target = _targets[i].Get()) clip->tracks[i].Apply(*target, time); // may show what starts another
}

// How often a moment of the clip was reached by then.
static double Passes(const AnimationClip& clip, float moment, double time) {
    if (time < moment) return 0;
    return clip.loops ? std::floor((time - moment) / clip.length) + 1 : 1;
}

// Each key calls once a pass. Of several passes in one long frame only the last one counts.
void Animator::Call(double before) {
    auto clip = _playing;
    std::vector<std::tuple<double, float, const AnimationClip::Call*>> due;
    for (auto& call : clip->calls)
        if (double passes = Passes(*clip, call.time, _time); passes > Passes(*clip, call.time, before))
            due.emplace_back(call.time + passes * clip->length, -call.time, &call);
    // With a loop of 2 seconds, a step from 1.9 to 2.1 makes the call at 2 due as 2 + 1 * 2 = 4
    // and the one at 0 as 0 + 2 * 2 = 4; the negated time puts the one at 2 first.
    std::ranges::sort(due); // at one moment the end of a pass comes before the beginning of the next
    uint64_t starts = _starts;
    for (auto& [when, _, call] : due) {
        if (!IsActiveAndEnabled() || _starts != starts) return; // the call before changed it
        Object()->CallMethod(call->method, call->text ? MessageArgument(*call->text) : MessageArgument());
    }
}
