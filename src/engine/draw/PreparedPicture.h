#pragma once
#include "engine/draw/Picture.h"

// A picture in the size in which a graphic shows it now.
class PreparedPicture {
public:
    // In a size in pixels of the frame. While it is being made, and while the size changes from frame to frame, this is
    // another size, to be stretched.
    const Picture& InSize(const Shared<Picture>& picture, int width, int height, const SpriteBorder& from = {},
        const SpriteBorder& to = {});

private:
    Shared<const Picture> _prepared;
    int _lastWidth = 0, _lastHeight = 0;
    uint64_t _version = 0; // of the original
};
