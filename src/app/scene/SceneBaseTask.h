#pragma once
#include "app/scene/SceneBase.h"
#include "app/scene/TaskSet.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/task/TaskNode.h"

// The task of a screen: it loads the assets and the scene while a cover hides the switch, and takes the view away when
// the player leaves.
class SceneBaseTask : public Kesh::TaskNode {
public:
    explicit SceneBaseTask(std::string name = ""); // without one, TitleSceneTask opens "TitleScene"

    const Ref<SceneBase>& GetScene() const { return scene; } // none before the first load and after the exit
    template <class T> Ref<T> GetScene() const { return As<T>(scene); }
    const Shared<AssetResourceManager> assetResourceManager; // what is registered here is there when the view starts

    void ReadAhead() const; // what it needed the last time, before it is asked to get ready
    void OnReady(Info info) override;
    void OnSwitched(Info info) override;
    void OnExit(Info info) override;

protected:
    virtual void DelayReadyEnd() { ReadyEnd(); } // the view has started; a task that needs more time ends it later
    void OnSceneLoadEnd(const Ref<SceneBase>& view);

private:
    void LoadScene();

    std::string sceneName;
    Ref<SceneBase> scene;
};
