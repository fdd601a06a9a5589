#pragma once
#include "framework/asset/container/IAnyContainerFactory.h"
#include "framework/log/Log.h"

namespace Kesh::Asset {

// Files of the project folder, which no device has: asking for a container of this kind is an error.
class ProjectFileContainerFactory : public IAnyContainerFactory {
public:
    void Initialize(const std::string& directory, float delay) {
        projectFileDirectory = directory;
        loadDelaySecond = delay;
    }
    void Ready(Action<bool> action) override { action(true); }
    Shared<Container> MakeContainer(const std::string& path) override {
        Log::Error("NotAvailable");
        return nullptr;
    }
    int ContainerSize(const std::string& path) override { return containerSize; }

private:
    std::string projectFileDirectory;
    float loadDelaySecond = 0;
    int containerSize = 10000;
};

} // namespace Kesh::Asset
