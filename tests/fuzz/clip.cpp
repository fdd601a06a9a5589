/*
 * Reads the same bytes twice, as an animation clip wrapped in a controller and as a controller,
 * and plays what comes out on one animator kept for the whole run. Each reading has its own try,
 * so a FatalError in the first doesn't keep the second from running.
 */
#include "engine/motion/Animator.h"

// Any bytes are a clip or a controller that can be played, or a FatalError.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const bool silent = (Report::Listen([](Severity, const std::string&) {}), true);
    static auto animator = SceneObject::Make("Object")->Add<Animator>();
    static_cast<void>(silent);
    std::string bytes(reinterpret_cast<const char*>(data), size);
    auto play = [](const Shared<AnimatorController>& controller) {
        // The object outlives the input, so an earlier one may have left it inactive.
        animator->Object()->SetActive(true);
        for (auto& state : controller->states) {
            animator->SetController(controller);
            animator->Play(state.name);
            // No time, a part of a second, and a very long jump.
            for (float seconds : {0.0f, 0.3f, 10000.0f}) animator->Advance(seconds);
        }
        for (auto& change : controller->changes) animator->SetBool(change.when, change.value);
    };
    try {
        auto clip = AssetKinds::Find(typeid(AnimationClip))->read({"fuzz", ".clip", bytes, nullptr});
        play(AnimatorController::Of(std::static_pointer_cast<AnimationClip>(clip)));
    } catch (const FatalError&) {
    }
    try {
        auto controller = AssetKinds::Find(typeid(AnimatorController))->read({"fuzz", ".controller", bytes, nullptr});
        play(std::static_pointer_cast<AnimatorController>(controller));
    } catch (const FatalError&) {
    }
    return 0;
}
