#pragma once
#include "app/scene/SceneBase.h"

class Camera;

namespace Game {

// All about one unit, on top of any screen.
class HomeUnitDetailScene : public SubSceneBase {
public:
    static inline PerRun<Ref<HomeUnitDetailScene>> instance;
    Ref<Camera> sceneCamera;

    void OnCreated() override { instance = Ref<HomeUnitDetailScene>(this); }
};

} // namespace Game
