#pragma once
#include "engine/draw/Sprite.h"

#include <map>

// Many small pictures that come in one file.
class Atlas : public Asset {
public:
    Shared<Sprite> Find(std::string_view name) const; // none when it holds no such picture
    const std::map<std::string, Shared<Sprite>, std::less<>>& Sprites() const { return _sprites; }

    // {"picture": "NAME.png", "sprites": {"sword": {"rect": [x, y, width, height], "border": [...]}}}: places are
    // counted from the upper left corner, and the picture lies beside the file.
    static Shared<Atlas> Read(const AssetFile& file);

private:
    std::map<std::string, Shared<Sprite>, std::less<>> _sprites;
};
