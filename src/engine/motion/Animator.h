#pragma once
#include "engine/core/PerRun.h"
#include "engine/files/AssetFields.h"
#include "engine/motion/AnimatorController.h"
#include "engine/scene/SceneObject.h"

// Plays the states of a controller on its object and those below. Showing the object starts the first state anew,
// unless another one was asked for meanwhile; switched off, it keeps its last pose, and goes on from there. A clip
// writes only what it has keys for, and lets go of it at its end.
class Animator : public Component {
public:
    template <class Visitor> void VisitFields(Visitor&& visit) {
        Component::VisitFields(visit);
        visit(std::string_view("controller"), _controller);
        visit(std::string_view("clip"), _clip); // in place of a controller with this one alone
        visit(std::string_view("speed"), speed);
    }

    float speed = 1; // 0 stops

    void Play(std::string_view state); // from its start, also when it is playing; a missing one counts as played
    void SetBool(std::string_view name, bool value);
    void Advance(double seconds); // at once
    void JumpTo(double seconds);  // shows that moment of the clip, without the calls on the way there

    const std::string& State() const { return _state; }
    int StateHash() const { return HashOf(_state); }
    static int HashOf(std::string_view name);
    double Time() const { return _time; } // since the start of the state, in seconds
    double NormalizedTime() const;        // 1 is the end of the first pass; it goes on growing, in loops too
    bool IsPlaying() const;               // its first pass; false too when switched off or hidden

    const Shared<AnimatorController>& Controller();
    void SetController(Shared<AnimatorController> controller); // booleans stay
    // Puts another clip in place of the one of that name, from the next play on. Only one at a time is replaced.
    void ReplaceClip(std::string_view name, Shared<const AnimationClip> clip);

    void OnEnabled() override;
    void OnDisabled() override;

    static void Pass();                 // the frame loop alone
    static inline PerRun<bool> hurries; // for tests: every state is over in the next pass

private:
    void Start(std::string_view state);
    void StartFirst();
    void Change();
    void Pose();
    void Call(double before);

    Shared<AnimatorController> _controller;
    Shared<AnimationClip> _clip;
    std::map<std::string, bool, std::less<>> _booleans;

    std::string _state;
    Shared<const AnimationClip> _playing;   // of that state
    std::vector<Ref<SceneObject>> _targets; // for each of its tracks
    double _time = 0;
    double _done = -1;       // up to where poses and calls were made
    uint64_t _startedIn = 0; // the frame, whose length does not count
    uint64_t _starts = 0;    // tells whether a call has started something else
    bool _fresh = true;      // is to begin with the first state when it is shown
};
