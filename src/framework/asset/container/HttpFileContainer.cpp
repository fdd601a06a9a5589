/*
 * Loads the text files of one folder into memory, one after another. LoadStart has the folder
 * listed, then LoadFile and OnEndFileList call each other in turn, with the index into the name
 * list as their progress, until the names run out or a download fails. The end action hears of
 * either outcome, and GetString answers from the map filled on the way.
 */
#include "framework/asset/container/HttpFileContainer.h"
#include "engine/net/Uri.h"
#include "engine/scene/SceneLoad.h"
#include "framework/asset/container/AssetPathUtil.h"
#include "framework/util/Util.h"

#include <filesystem>

namespace Kesh::Asset {

Shared<Container> HttpFileContainerFactory::MakeContainer(const std::string& path) {
    return std::make_shared<HttpFileContainer>(*this);
}

void HttpFileList::CollectFileList(const std::string& url, Action<bool> endaction) {
    fileNameList.clear();
    auto uri = Uri::Parse(url);
    try {
        // An address of another kind leaves the folder empty; the iterator then throws, and the
        // list stays empty.
        std::string folder = uri && uri->scheme == "file" ? uri->path : "";
        for (auto& entry : std::filesystem::directory_iterator(folder))
            if (entry.is_regular_file()) fileNameList.push_back(entry.path().filename());
    } catch (const std::filesystem::filesystem_error& error) {
        Log::Warning("e:{0}", error.what());
    }
    endaction(true);
}

void HttpFileContainer::LoadStart(const std::string& assetpath, LoadEndAction endaction) {
    fileDataMap.clear();
    endAction = std::move(endaction);
    assetPath = assetpath;
    // The listing calls back before it returns, so the path and the end action must be set by now.
    httpFileList.CollectFileList(AssetPathURL(), {this, &HttpFileContainer::OnEndCollectFileList});
}

std::string HttpFileContainer::AssetPathURL() const {
    // LoadFile appends a file name without a separator, so the asset path has to bring its own
    // closing slash.
    return Util::AddSlashTail(httpFileContainerFactory.httpFileDirectoryURL) +
           AssetPathUtil::RemoveRootDirectory(assetPath);
}

void HttpFileContainer::OnEndCollectFileList(bool success) {
    success ? LoadFile(0) : endAction(false, "error");
}

static bool IsText(const std::string& filename) {
    std::string ending = std::filesystem::path(filename).extension();
    return ending == ".txt" || ending == ".csv" || ending == ".tsv";
}

// The index may jump over names that are no texts: with a.png, b.txt and c.csv, a call with 0
// loads b.txt at 1, and OnEndFileList goes on with 2. A folder without texts ends well at once.
void HttpFileContainer::LoadFile(size_t index) {
    auto& names = httpFileList.fileNameList;
    while (index < names.size() && !IsText(names[index])) ++index;
    if (index < names.size())
        return wwwLoader.Load(AssetPathURL() + names[index],
            {this, [this, index](const Shared<HttpRequest>& result) { OnEndFileList(index, result); }});
    wwwLoader.Clear();
    endAction(true, "");
}

void HttpFileContainer::OnEndFileList(size_t index, const Shared<HttpRequest>& result) {
    const std::string& name = httpFileList.fileNameList[index];
    if (!result) return endAction(false, Format("Load Failure {0}", name));
    fileDataMap[name] = Util::RemoveUTF8BOM(result->Body());
    LoadFile(index + 1);
}

void HttpFileContainer::LoadCancel() {
    wwwLoader.Clear();
    fileDataMap.clear();
}

void HttpFileContainer::Destruct() {
    assetPath.clear();
    fileDataMap.clear();
}

std::optional<std::string> HttpFileContainer::GetString(const std::string& name) {
    auto found = fileDataMap.find(name);
    return found == fileDataMap.end() ? "" : found->second;
}

} // namespace Kesh::Asset
