#pragma once
#include "engine/draw/Sprite.h"

#include <map>

// Pictures that are found by their names.
class Atlas : public Asset {
public:
    Shared<Sprite> Find(std::string_view name) const; // none when it holds no such picture

    // NAME.atlas, {"sprites": ["sword", "Shield"]}, tells what there is. The pictures lie beside it: NAME.sword.png and
    // NAME.shield.png, in small letters like all that bundles hold.
    static Shared<Atlas> Read(const AssetFile& file);

private:
    std::map<std::string, Shared<Sprite>, std::less<>> _sprites;
};
