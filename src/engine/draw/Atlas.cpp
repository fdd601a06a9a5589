/*
 * Loads the pictures that a JSON list names and hands them out by those names. Read shares out the
 * loading, then fills the map, and the last line registers it for ".atlas"; one missing picture
 * fails the whole atlas.
 */
#include "engine/draw/Atlas.h"
#include "engine/core/Background.h"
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
    std::vector<std::string> names;
    for (Value entry : document->Root().Find("sprites")) names.push_back(entry.Text());
    std::vector<Shared<Sprite>> sprites(names.size());
    // Each call writes only its own slot, so the slots need no lock.
    Background::ShareAll(names.size(), [&](size_t i) {
        std::string path = file.name + ".";
        for (unsigned char letter : names[i]) path += char(std::tolower(letter));
        sprites[i] = std::static_pointer_cast<Sprite>(Resources::LoadFrom(file.source, path, typeid(Sprite)));
        if (!sprites[i]) throw FatalError("there is no picture " + path);
    });
    // The key keeps its capitals: "Shield" is found only as "Shield". Of equal names the first
    // stays.
    for (size_t i = 0; i < names.size(); ++i) atlas->_sprites.emplace(names[i], sprites[i]);
    return atlas;
}

static const bool atlases = AssetKinds::Add<Atlas>({".atlas"}, Atlas::Read);
