#pragma once
#include "framework/asset/container/Container.h"
#include "framework/asset/container/IAnyContainerFactory.h"
#include "framework/net/WWWLoader.h"

#include <map>

namespace Kesh::Asset {

class HttpFileContainerFactory : public IAnyContainerFactory {
public:
    std::string httpFileDirectoryURL;

    void Ready(Action<bool> action) override { action(true); }
    Shared<Container> MakeContainer(const std::string& path) override;
    int ContainerSize(const std::string& path) override { return 100; }
};

// The names of the files in a local folder.
class HttpFileList {
public:
    void CollectFileList(const std::string& url, Action<bool> endaction); // only of a "file:" address
    std::vector<std::string> fileNameList;
};

// The texts of a folder that is known by its address, one download after another.
class HttpFileContainer : public Container {
public:
    explicit HttpFileContainer(HttpFileContainerFactory& factory) : httpFileContainerFactory(factory) {}

    void Destruct() override;
    void LoadStart(const std::string& assetpath, LoadEndAction endaction) override;
    void LoadCancel() override;
    int GetLoadedSize() override { return 100; }
    Place PlaceOf(const std::string& name) override { return {}; }
    std::optional<std::string> GetString(const std::string& name) override; // an unknown name gives an empty text
    std::optional<std::string> GetBytes(const std::string& name) override { return std::nullopt; }
    Shared<SceneLoad> LoadSceneAsync(const std::string& name, bool additive) override { return nullptr; }

private:
    void OnEndCollectFileList(bool success);
    void LoadFile(size_t index);
    void OnEndFileList(size_t index, const Shared<HttpRequest>& result);
    std::string AssetPathURL() const;

    std::map<std::string, std::string> fileDataMap;
    HttpFileContainerFactory& httpFileContainerFactory;
    LoadEndAction endAction;
    std::string assetPath;
    HttpFileList httpFileList;
    WWWLoader wwwLoader;
};

} // namespace Kesh::Asset
