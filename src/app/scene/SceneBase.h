#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"

// The view of a screen, on the top object of its scene.
class SceneBase : public Component {
public:
    static inline PerRun<Ref<SceneBase>> scene; // the one that came last

    void OnCreated() override { scene = Ref<SceneBase>(this); }
};

// A view on top of another screen.
class SubSceneBase : public Component {};
