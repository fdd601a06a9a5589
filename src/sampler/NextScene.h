#pragma once
#include "engine/scene/SceneObject.h"

// Opens another scene when an animation or a button says so.
class NextScene : public Component {
public:
    FIELDS(Component, scene)
    MESSAGES(Component, Open)

    std::string scene;
    void Open();
};
