#pragma once
#include "engine/draw/Picture.h"
#include "engine/files/Asset.h"

// A picture as an asset. Its size counts in units, and each of them may have more than one pixel, so that the picture
// is sharp in large windows too. What a camera draws into one can be shown like any other.
class Texture : public Asset {
public:
    explicit Texture(Shared<Picture> picture) : Texture(picture, picture->Width(), picture->Height()) {}
    Texture(Shared<Picture> picture, int width, int height);

    const Shared<Picture>& Pixels() const { return _picture; }
    // For a large picture that is seldom shown: it takes little memory until then.
    void Rest() { _picture = Picture::Resting(_picture); }
    int Width() const { return _width; }
    int Height() const { return _height; }

private:
    Shared<Picture> _picture;
    int _width, _height;
};
