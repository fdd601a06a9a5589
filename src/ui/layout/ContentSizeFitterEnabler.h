#pragma once
#include "engine/scene/SceneObject.h"

namespace Game {

// Turns on the ContentSizeFitter that its template has turned off.
class ContentSizeFitterEnabler : public Component {
public:
    FIELDS(Component, _enable)
    void OnCreated() override;

private:
    bool _enable = true;
};

// Makes its object as large as another one, also for the layout in which it stands.
class TargetSizeGetter : public Component {
public:
    FIELDS(Component, _targetRect, _update)
    void OnFrame() override;
    void UpdateRect();

private:
    Ref<SceneObject> _targetRect;
    bool _update = true;
};

} // namespace Game
