#pragma once
#include "engine/draw/Texture.h"

// A picture to be shown in a rectangle.
class Sprite : public Texture {
public:
    explicit Sprite(Shared<Picture> picture, SpriteBorder border = {}) : Sprite(Texture(std::move(picture)), border) {}
    explicit Sprite(const Texture& texture, SpriteBorder border = {}, SpriteBorder outside = {}, float face = 0);

    const SpriteBorder& Border() const { return _border; }   // in units
    SpriteBorder BorderIn(int width, int height) const;      // of the picture in another size, in its pixels
    const SpriteBorder& Outside() const { return _outside; } // a shadow or light around the rectangle, in units
    float Face() const { return _face; } // how high somebody's face is in it, a part of its height; 0 for none

private:
    SpriteBorder _border, _outside;
    float _face = 0;
};
