#pragma once
#include "framework/asset/ContainerLoader.h"

namespace Kesh::Asset {

// A container and those that it needs, asked for together. It holds one reference to each until it is cleared.
class ContainerDependency : public Watched {
public:
    ContainerDependency(ContainerLoader& loader, ContainerFactory& factory)
        : containerLoader(&loader), containerFactory(factory) {}

    void Load(const std::string& assetpath, int priority, Action<> endaction);
    void LoadFromContainerDependency(const ContainerDependency& src); // takes its share of what is loaded there
    void Clear();

    Shared<Container> GetContainer(const std::string& path) const; // only when all are there
    bool Contains(const std::string& path) const { return bool(GetContainer(path)); }
    const std::string& assetPath() const { return mainPath; }
    bool nowLoading() const { return loadingFlg; }

private:
    void OnLoadEndContainer(int serial, const std::string& path, const Shared<Container>& container);

    Ref<ContainerLoader> containerLoader;
    ContainerFactory& containerFactory;
    std::vector<int> addQueueSerial; // of the requests that are still open
    ContainerSet containerMap;
    Action<> endAction;
    std::string mainPath;
    bool loadingFlg = false;
};

} // namespace Kesh::Asset
