/*
 * Makes a file's bytes into an asset, unchanged.
 */
#include "engine/files/TextFile.h"

static Shared<Asset> ReadText(const AssetFile& file) {
    auto made = std::make_shared<TextFile>();
    made->text = file.bytes;
    return made;
}
// Of "a.txt" and "a.json", the first wins.
static const bool added = AssetKinds::Add<TextFile>({".txt", ".json", ".csv"}, ReadText);
