/*
 * Declares a container for built-in resources and the factory that makes it. Each container keeps
 * a reference to its factory and reads the wait time from it at every LoadStart, so the factory
 * has to outlive its containers.
 */
#pragma once
#include "framework/asset/container/Container.h"
#include "framework/asset/container/IAnyContainerFactory.h"
#include "framework/frame/WaitTimerSecond.h"

namespace Kesh::Asset {

class ResourceContainerFactory : public IAnyContainerFactory {
public:
    float debugLoadWaitSecond = 0; // makes each load last longer

    void Ready(Action<bool> action) override { action(true); }
    Shared<Container> MakeContainer(const std::string& path) override;
    // One figure for every path, not a measured size; GetLoadedSize gives the same.
    int ContainerSize(const std::string& path) override { return 100; }
};

// A folder of the resources that ship with the client. Its files are named without their endings.
class ResourceContainer : public Container {
public:
    explicit ResourceContainer(ResourceContainerFactory& factory) : resourceContainerFactory(factory) {}

    void Destruct() override { LoadCancel(); }
    void LoadStart(const std::string& assetpath, LoadEndAction endaction) override;
    void LoadCancel() override;
    int GetLoadedSize() override { return 100; }
    Place PlaceOf(const std::string& name) override;
    Shared<SceneLoad> LoadSceneAsync(const std::string& name, bool additive) override;

private:
    void LoadEnd(int serial);

    ResourceContainerFactory& resourceContainerFactory;
    WaitTimerSecond waitTimerSecond;
    std::string assetPath;
    LoadEndAction endAction;
    // True from LoadStart until LoadEnd or LoadCancel; LoadStart asserts that it is false.
    bool nowLoading = false;
};

} // namespace Kesh::Asset
