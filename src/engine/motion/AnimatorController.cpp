/*
 * Reads controllers, looks up their states and makes variants with another clip. Read refuses what
 * an animator could not follow: no states at all, two of one name, or changes that lead from or to
 * an unknown state. Animators may share a controller, so With leaves it as it is and returns a
 * copy.
 */
#include "engine/motion/AnimatorController.h"
#include "engine/motion/MotionFiles.h"

#include <algorithm>

// The pointer goes into states and holds only until that vector changes.
const AnimatorController::State* AnimatorController::Find(std::string_view state) const {
    auto found = std::ranges::find(states, state, &State::name);
    return found == states.end() ? nullptr : &*found;
}

void AnimatorController::Require(std::string_view state) const {
    if (!Find(state)) throw FatalError("there is no state \"" + std::string(state) + "\"");
}

Shared<AnimatorController> AnimatorController::With(std::string_view clipName, Shared<const AnimationClip> clip) const {
    auto copy = std::make_shared<AnimatorController>(*this);
    for (auto& state : copy->states)
        state.clip = state.original && state.original->ShortName() == clipName ? clip : state.original;
    return copy;
}

Shared<AnimatorController> AnimatorController::Of(Shared<const AnimationClip> clip) {
    auto controller = std::make_shared<AnimatorController>();
    controller->states.push_back({std::string(clip->ShortName()), clip, clip});
    return controller;
}

Shared<AnimatorController> AnimatorController::Read(Value from, const Shared<AssetSource>& source) {
    engine::CheckMembers(from, {"states", "changes"});
    auto controller = std::make_shared<AnimatorController>();
    for (Value state : from.Find("states")) { // a clip's path, the clip itself, or nothing
        std::string name(state.Name());
        Shared<const AnimationClip> clip;
        if (state.Kind() == ValueKind::record)
            clip = AnimationClip::Read(name, state, source);
        else if (!state.IsNone())
            clip = engine::FindPart<AnimationClip>(state, source);
        if (controller->Find(name)) throw FatalError("there are two states \"" + name + "\"");
        controller->states.push_back({name, clip, clip});
    }
    // Animator::StartFirst takes the first state without asking whether there is one.
    if (controller->states.empty()) throw FatalError("it has no states");

    for (Value entry : from.Find("changes")) {
        engine::CheckMembers(entry, {"when", "from", "to", "clear"});
        Change change{entry.Find("when").Text(), true, entry.Find("from").Text(), entry.Find("to").Text(),
            entry.Find("clear").Boolean()};
        // "!open" becomes the boolean "open" with the value false.
        if (change.when.starts_with('!')) {
            change.when.erase(0, 1);
            change.value = false;
        }
        if (change.when.empty()) throw FatalError("a change lacks its \"when\"");
        // Animator::Change relies on this: a boolean that was never set counts as false and has no
        // entry to clear.
        if (!change.value && change.clears) throw FatalError("a boolean that is not set can't be cleared");
        // The states are complete by now, so a change can name any of them, whatever their order.
        if (!change.from.empty()) controller->Require(change.from);
        controller->Require(change.to);
        controller->changes.push_back(std::move(change));
    }
    return controller;
}

// Initialised for its effect, which is to register the reader for this ending.
static const bool controllers = AssetKinds::Add<AnimatorController>({".controller"},
    [](const AssetFile& file) { return AnimatorController::Read(Document::Parse(file.bytes)->Root(), file.source); });
