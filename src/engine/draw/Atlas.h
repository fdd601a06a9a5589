#pragma once
#include "engine/draw/Sprite.h"

#include <map>

// Many small pictures that come in one file.
class Atlas : public Asset {
public:
    Shared<Sprite> Find(std::string_view name) const; // none when it holds no such picture

    // {"sprites": {"sword": {"rect": [x, y, width, height]}}}, beside a picture of the same name. Places are pixels,
    // counted from its upper left corner. "size" and "border" are those of ReadSprite.
    static Shared<Atlas> Read(const AssetFile& file);

private:
    std::map<std::string, Shared<Sprite>, std::less<>> _sprites;
};
