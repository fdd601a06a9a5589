#pragma once
#include "engine/draw/Painter.h"

// A picture in the size in which a graphic shows it now.
class PreparedPicture {
public:
    // The size is one of the frame; `rectangle`, in units, tells whether it will last: while the rectangle changes from
    // frame to frame, the picture keeps its last size, to be stretched.
    const Picture& InSize(const Shared<Picture>& picture, int width, int height, Vector2 rectangle,
        const SpriteBorder& from = {}, const SpriteBorder& to = {});

private:
    Shared<const Picture> _prepared;
    Vector2 _lastRectangle;
    uint64_t _version = 0; // of the original
};
