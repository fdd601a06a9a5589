/*
 * Opens the archive folder on the first call and gives the same source to all later callers.
 */
#include "sampler/Downloads.h"
#include "engine/app/Settings.h"
#include "engine/files/Resources.h"

static Setting<std::string> archive("archive", "build/content/Archive", "folder of packed downloads, for samplers");

Shared<AssetSource> Downloads() {
    static const auto source = std::make_shared<FolderSource>(*archive);
    return source;
}
