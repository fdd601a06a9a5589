#include "engine/draw/Atlas.h"
#include "engine/core/Report.h"
#include "engine/data/Value.h"
#include "engine/files/Resources.h"

#include <cctype>

Shared<Sprite> Atlas::Find(std::string_view name) const {
    auto found = _sprites.find(name);
    return found == _sprites.end() ? nullptr : found->second;
}

Shared<Atlas> Atlas::Read(const AssetFile& file) {
    const auto document = Document::Parse(file.bytes);
    auto atlas = std::make_shared<Atlas>();
    for (Value entry : document->Root().Find("sprites")) {
        const std::string name = entry.Text();
        std::string path = file.name + ".";
        for (unsigned char letter : name) path += char(std::tolower(letter));
        auto sprite = std::static_pointer_cast<Sprite>(Resources::LoadFrom(file.source, path, typeid(Sprite)));
        if (!sprite) throw FatalError("there is no picture " + path);
        atlas->_sprites.emplace(name, std::move(sprite));
    }
    return atlas;
}

static const bool added = AssetKinds::Add<Atlas>({".atlas"}, Atlas::Read);
