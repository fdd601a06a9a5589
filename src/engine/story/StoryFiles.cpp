/*
 * Asks the game for each file by name and keeps it until the component is destroyed.
 */
#include "engine/story/StoryFiles.h"
#include "engine/core/Report.h"
#include "engine/scene/ClassInfo.h"

CLASS(StoryFiles)

// The story goes on without a file that is missing.
Shared<Asset> StoryFiles::Get(const std::string& name) {
    if (name.empty()) return nullptr;
    auto& file = _files[name];
    // A file that was given but didn't load isn't tried again; one that nobody gave is asked for
    // anew.
    if (file) return file->asset;
    Guard([&] {
        onFind(name, file);
        if (!file || !file->Load()) Report::Warning("a story wants " + name + ", which is missing");
    });
    return file ? file->asset : nullptr;
}

void StoryFiles::OnDestroyed() {
    for (auto& [name, file] : _files)
        if (file) file->Unload();
}
