#include "engine/draw/Atlas.h"
#include "engine/core/Report.h"

#include <algorithm>

Shared<Sprite> Atlas::Find(std::string_view name) const {
    auto found = _sprites.find(name);
    return found == _sprites.end() ? nullptr : found->second;
}

static Shared<Picture> Cut(const Picture& page, Value rect) {
    if (rect.Size() != 4) throw FatalError("a place in an atlas has four numbers: x, y, width, height");
    const int64_t x = rect.At(0).Integer(), y = rect.At(1).Integer(), width = rect.At(2).Integer(),
                  height = rect.At(3).Integer();
    if (x < 0 || y < 0 || width < 1 || height < 1 || width > page.Width() - x || height > page.Height() - y)
        throw FatalError("a place in an atlas lies outside its picture");
    auto part = std::make_shared<Picture>(int(width), int(height));
    for (int row = 0; row < height; ++row) std::copy_n(page.Row(int(y) + row) + x, width, part->Row(row));
    part->Changed();
    part->Freeze();
    return part;
}

Shared<Atlas> Atlas::Read(const AssetFile& file) {
    const auto document = Document::Parse(file.bytes);
    const std::string path = file.name + ".png";
    const auto bytes = file.source->Read(path);
    if (!bytes) throw FatalError("no picture " + path);
    const auto page = Picture::Read(*bytes);
    auto atlas = std::make_shared<Atlas>();
    for (Value entry : document->Root().Find("sprites")) {
        auto sprite = std::make_shared<Sprite>(ReadSprite(Cut(*page, entry.Find("rect")), entry));
        sprite->name = std::string(entry.Name());
        atlas->_sprites.emplace(sprite->name, std::move(sprite));
    }
    return atlas;
}

static const bool added = AssetKinds::Add<Atlas>({".atlas"}, Atlas::Read);
