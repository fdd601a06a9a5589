#pragma once
#include "engine/motion/AnimationClip.h"

// The states in which an animator can be, and what leads from one to another. NAME.controller; docs/content.md tells
// how to write one.
class AnimatorController : public Asset {
public:
    struct State {
        std::string name;
        Shared<const AnimationClip> clip;     // none: a state that is over at once
        Shared<const AnimationClip> original; // as the file gives it
    };
    struct Change {
        std::string when; // the boolean
        bool value = true;
        std::string from; // empty: any state
        std::string to;
        bool clears = false; // sets the boolean back
    };

    std::vector<State> states; // the first one is where an animator starts
    std::vector<Change> changes;

    const State* Find(std::string_view state) const;
    // The same with another clip in place of the one of that name. What was replaced before is as the file has it.
    Shared<AnimatorController> With(std::string_view clipName, Shared<const AnimationClip> clip) const;

    static Shared<AnimatorController> Of(Shared<const AnimationClip> clip); // one state, named like the clip
    static Shared<AnimatorController> Read(Value from, const Shared<AssetSource>& source);

private:
    void Require(std::string_view state) const;
};
