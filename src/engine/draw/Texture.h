#pragma once
#include "engine/draw/Picture.h"
#include "engine/files/Asset.h"

// A picture as an asset. What a camera draws into one can be shown like any other.
class Texture : public Asset {
public:
    explicit Texture(Shared<Picture> picture) : _picture(std::move(picture)) {}
    const Shared<Picture>& Pixels() const { return _picture; }
    int Width() const { return _picture->Width(); }
    int Height() const { return _picture->Height(); }

private:
    Shared<Picture> _picture;
};
