#pragma once
#include "engine/draw/Picture.h"

// The picture in another size, at the best quality. With borders, no part of a 9-sliced one shines into the next one.
Shared<Picture> Resample(
    const Picture& picture, int width, int height, const SpriteBorder& from, const SpriteBorder& to);
