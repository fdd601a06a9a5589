#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/SceneObject.h"

class Camera;
class SceneBaseTask;

// The view of a screen, on the top object of its scene.
class SceneBase : public Component {
public:
    MESSAGES(Component, OnStart, OnOpening)

    static inline PerRun<Ref<SceneBase>> scene; // the one that came last

    Ref<SceneBaseTask> task; // none until the scene has been handed to it

    virtual void OnStart() {}                        // the task is known, and its assets are there
    virtual void OnOpening() {}                      // the switch to this screen is over
    virtual void OnLeaving() { isBeingLeft = true; } // the switch to another one begins
    bool isBeingLeft = false;

    virtual bool AwaitsOthers() const { return false; } // it goes on as soon as another player does something

    void OnCreated() override; // a view that overrides it calls it first
    void OnBegin() override;   // hands the view to its task, which calls OnStart at once
};

// A view on top of another screen.
class SubSceneBase : public Component {
public:
    FIELDS(Component, sceneCamera)

    Ref<Camera> sceneCamera; // none: its canvas stands as it is

    void OnBegin() override; // hands the view to its opener: one that overrides this calls it last
};
