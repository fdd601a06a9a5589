/*
 * Makes a particle effect where a touch or the pointer goes down, and another where it is let go.
 * Each frame Follow looks for such a change and has Make put the effect on the canvas, then
 * RemoveOldest clears away one that has finished. Both share particleList, which is ordered by
 * age.
 */
#include "ui/small/TouchParticle.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Input.h"
#include "engine/motion/ParticleSystem.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(TouchParticle)

void TouchParticle::OnCreated() {
    effectTouch1 = Util::ResourceLoad<Template>("Effect/effect_Touch1");
    effectTouch2 = Util::ResourceLoad<Template>("Effect/effect_Touch2");
}

void TouchParticle::OnFrame() {
    Follow();
    RemoveOldest();
}

void TouchParticle::Follow() {
    // While there are touches, only the first one counts and the pointer is not looked at.
    if (!Input::Touches().empty()) {
        const Touch& first = Input::Touches().front();
        if (first.phase == Touch::Phase::began) Make(effectTouch1, first.position);
        if (first.phase == Touch::Phase::ended) Make(effectTouch2, first.position);
        return;
    }
    const bool isDown = Input::IsPointerDown();
    // The exchange stores the new state and returns the old one, so a pointer held down makes one
    // effect, not one a frame.
    if (isDown != std::exchange(is_press, isDown)) Make(isDown ? effectTouch1 : effectTouch2, Input::PointerPosition());
}

void TouchParticle::Make(const Shared<Template>& effect, Vector2 screenPoint) {
    if (NotInputFieldObj && NotInputFieldObj->IsActive()) return;
    auto canvas = Util::GetComponent<Canvas>(UICanvas);
    auto object = effect->Make(UICanvas);
    object->SetName("Particle_" + std::to_string((*particleNumber)++));
    object->SetLayerOfAll(UICanvas->Layer());
    object->SetPosition(canvas->ToLocal(screenPoint));
    const Ref<Camera> camera = canvas->camera;
    const float halfHeight = camera ? camera->OrthographicSize() : Canvas::Size().y / 2;
    // Sizes grow with the view: a half height of 5 leaves them as they are, 640 makes them 128
    // times as large.
    for (auto& particles : object->GetAll<ParticleSystem>()) particles->startSize *= halfHeight / 5;
    particleList.push_back(object);
}

void TouchParticle::RemoveOldest() {
    if (particleList.empty()) return;
    // Only the front is looked at, so an effect that ends early waits for the older ones.
    auto& oldest = particleList.front();
    if (oldest && Util::GetComponent<ParticleSystem>(oldest)->IsPlaying()) return;
    Util::DestroyAndMoveRoot(oldest);
    particleList.pop_front();
    if (particleList.empty()) particleNumber = 0;
}

} // namespace Game
