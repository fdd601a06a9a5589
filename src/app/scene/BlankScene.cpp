/*
 * Plays the splash while the title scene loads, and lets the title open when the animation is
 * over.
 */
#include "app/scene/BlankScene.h"
#include "engine/core/AtEnd.h"
#include "engine/motion/Animator.h"
#include "engine/scene/SceneLoad.h"
#include "framework/animation/WaitForAnimation.h"
#include "framework/log/Log.h"

CLASS(BlankScene)

void BlankScene::OnBegin() {
    StartRoutine(OpenTitle());
}

Routine BlankScene::OpenTitle() {
    const auto title = SceneLoad::Start("TitleScene");
    title->allowActivation = false;
    // Tied to the scope of the routine, so the title is held back during the waits below.
    const AtEnd open{this, [title] { title->allowActivation = true; }};
    animator->Play("SplashAnimation");
    co_await NextFrame();
    Kesh::Log::Info("The splash is seen");
    co_await Kesh::WaitForAnimation(animator);
}
