/*
 * Puts a reader for sprites in front of the usual one, which looks first in a folder for the same
 * picture, already unpacked by an earlier read. The name of a kept file comes from the contents of
 * the picture, its slice text and the scale of the canvas. On a miss the usual reader does the
 * work, and its result is written down if it is small enough to be worth it.
 */
#include "harness/KeptPictures.h"
#include "engine/data/Format.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/PackedPicture.h"
#include "engine/draw/Sprite.h"

#include <atomic>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace {
// What a sprite has besides its pixels.
struct Shape {
    // These bytes go to disk as they lie in memory, so the order and size of the fields are the
    // file format: a folder filled with another layout must be emptied.
    int across, down, width, height; // in pixels, and in units
    SpriteBorder border, outside;
    float face;
};

Shared<Sprite> ReadKept(const std::filesystem::path& path, const AssetFile& file) {
    std::ifstream stream(path, std::ios::binary);
    Shape shape;
    // A missing or short file is a miss, and the caller reads the picture in the usual way.
    if (!stream.read(reinterpret_cast<char*>(&shape), sizeof shape)) return nullptr;
    const auto picture = std::make_shared<Picture>(shape.across, shape.down);
    for (int y = 0; y < shape.down; ++y) stream.read(reinterpret_cast<char*>(picture->Row(y)), shape.across * 4);
    // One check is enough for all rows, since a stream that has failed once stays failed.
    if (!stream) return nullptr;
    picture->Changed();
    picture->SetWhole([packed = PackedPicture(file, Value())] { return packed.Read(); });
    picture->Freeze();
    return std::make_shared<Sprite>(
        Texture(picture, shape.width, shape.height), shape.border, shape.outside, shape.face);
}

void WriteKept(const std::filesystem::path& path, const Sprite& sprite) {
    const Picture& picture = *sprite.Pixels();
    const Shape shape{picture.Width(), picture.Height(), sprite.Width(), sprite.Height(), sprite.Border(),
        sprite.Outside(), sprite.Face()};
    static std::atomic<int> count = 0; // several threads may read the same one
    const std::filesystem::path unfinished = Format("{0}.{1}.{2}", path.string(), getpid(), ++count);
    std::ofstream stream(unfinished, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(&shape), sizeof shape);
    for (int y = 0; y < shape.down; ++y) stream.write(reinterpret_cast<const char*>(picture.Row(y)), shape.across * 4);
    // Closing writes out what is still buffered, so the check below also notices a disk that fills
    // up at the very end.
    stream.close();
    std::error_code error;
    if (stream) std::filesystem::rename(unfinished, path, error); // others may look for it at this moment
}
} // namespace

void KeepPictures() {
    static const char* const folder = std::getenv("KEPT_PICTURES");
    static AssetKinds::Kind usual;
    // A second call must stop here: it would take the reader added below for the usual one, which
    // would then call itself without end.
    if (!folder || usual.read) return;
    usual = *AssetKinds::Find(typeid(Sprite));
    std::filesystem::create_directories(folder);
    AssetKinds::Add<Sprite>(usual.endings, [](const AssetFile& file) -> Shared<Asset> {
        const std::string slice = file.source ? file.source->Read(file.name + ".slice").value_or("") : "";
        if (slice.find("\"over\"") != slice.npos) return usual.read(file); // another file belongs to it
        const std::hash<std::string> hash;
        // A changed picture gets another name, so an outdated file is simply not found again.
        const auto path =
            std::filesystem::path(folder) / Format("{0}-{1}-{2}", hash(file.bytes), hash(slice), Canvas::Scale());
        if (auto kept = ReadKept(path, file)) return kept;
        const auto read = usual.read(file);
        const auto& sprite = static_cast<const Sprite&>(*read);
        // Kept only with fewer pixels than units both ways: 50 by 50 pixels for 100 by 100 units
        // are, 100 by 50 are not.
        const bool isSmaller = sprite.Pixels()->Width() < sprite.Width() && sprite.Pixels()->Height() < sprite.Height();
        if (isSmaller) WriteKept(path, sprite);
        return read;
    });
}
