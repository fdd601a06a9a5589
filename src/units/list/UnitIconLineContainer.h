#pragma once
#include "engine/scene/SceneObject.h"

namespace Game {

// A line of unit icons: they go into its container.
class UnitIconLineContainer : public Component {
public:
    FIELDS(Component, _content)

    const Ref<SceneObject>& GetContainer() const { return _content; }

private:
    Ref<SceneObject> _content;
};

} // namespace Game
