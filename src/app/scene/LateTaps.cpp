#include "app/scene/LateTaps.h"
#include "app/camera/BGCamera.h"
#include "app/scene/Root.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "ui/button/PushZoomButton.h"

#include <algorithm>

CLASS(LateTaps)

void LateTaps::Catch() {
    constexpr Vector2 thumb = {200, 200}; // it never hits one point twice
    const auto canvas = BGCamera::GetCanvas();
    const auto object = SceneObject::Make("LateTaps", canvas->Object());
    object->SetFirst(); // above the screens, below loading screens and their questions
    object->SetLayerOfAll(canvas->Object()->Layer());
    object->SetSizeDelta(thumb);
    object->SetPosition(canvas->ToLocal(Input::PointerPosition()));
    object->Add<Image>()->color = Color{0, 0, 0, 0};
    object->Add<LateTaps>();
}

// Who goes back through several screens taps on one place, and means it.
static bool IsOnWayBack() {
    return std::ranges::any_of(Scenes::FindAll<Game::PushZoomButton>(), [](auto& button) {
        const SceneObject& object = *button->Object();
        return object.Name() == "Back" && object.Rectangle().Contains(Input::PointOn(object, Input::PointerPosition()));
    });
}

void LateTaps::OnFrame() {
    constexpr float glance = 0.4f, pause = 1.5f, longest = 3; // seconds
    _sinceTap = Input::IsPointerDown() ? 0 : _sinceTap + Clock::FrameSeconds();
    _seen = Root::Get()->taskRootNode->nowTransition() ? 0 : _seen + Clock::FrameSeconds();
    if (_seen > longest || (_seen > glance && (_sinceTap >= pause || IsOnWayBack()))) Object()->Destroy();
}
