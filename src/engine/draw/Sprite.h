#pragma once
#include "engine/data/Value.h"
#include "engine/draw/Texture.h"

// A picture to be shown in a rectangle. It has its pixels for itself, also when it comes out of an atlas.
class Sprite : public Asset {
public:
    explicit Sprite(Shared<Picture> picture, SpriteBorder border = {}, SpriteBorder outside = {});
    explicit Sprite(const Texture& texture) : Sprite(texture.Pixels()) {}

    const Shared<Picture>& Pixels() const { return _picture; }
    int Width() const { return _picture->Width(); }
    int Height() const { return _picture->Height(); }
    const SpriteBorder& Border() const { return _border; }
    const SpriteBorder& Outside() const { return _outside; } // its shadow, around the rectangle that shows it

private:
    Shared<Picture> _picture;
    SpriteBorder _border, _outside;
};

SpriteBorder ReadBorder(Value border); // [left, bottom, right, top]; none when it is missing
