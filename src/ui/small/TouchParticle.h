#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/LayoutFile.h"

#include <deque>

namespace Game {

// Lets sparks fly wherever the player touches the screen and lets go of it.
class TouchParticle : public Component {
public:
    FIELDS(Component, UICanvas, NotInputFieldObj)

    Ref<SceneObject> UICanvas;         // a canvas above all others
    Ref<SceneObject> NotInputFieldObj; // no sparks while it is there and shown

    void OnCreated() override;
    void OnFrame() override;

private:
    void Follow();
    void Make(const Shared<Template>& effect, Vector2 screenPoint);
    void RemoveOldest();

    Shared<Template> effectTouch1, effectTouch2; // for a touch, and for its end
    std::deque<Ref<SceneObject>> particleList;
    bool is_press = false;
    static inline PerRun<int> particleNumber; // in the name of the next one
};

} // namespace Game
