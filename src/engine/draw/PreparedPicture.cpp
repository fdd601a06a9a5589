/*
 * Keeps the last scaled copy of a picture and hands it out until one in the wanted size is there.
 */
#include "engine/draw/PreparedPicture.h"
#include "engine/scene/Changes.h"

const Picture& PreparedPicture::InSize(
    const Shared<Picture>& picture, int width, int height, const SpriteBorder& from, const SpriteBorder& to) {
    const bool isNew = _version != picture->Version();
    const bool isSteady = width == _lastWidth && height == _lastHeight;
    if (isNew || _prepared->Width() != width || _prepared->Height() != height) {
        // The old copy shows outdated pixels, so the original stands in at once, whatever its
        // size.
        if (isNew) _prepared = picture;
        // Widths of 100, 101, 102 order nothing; a second call with 102 does.
        if (!isNew && !isSteady)
            Changes::drawing = true; // the next frame sees whether the size has stayed
        else if (auto made = Picture::InSizeSoon(picture, width, height, from, to))
            _prepared = made;
    }
    _version = picture->Version();
    _lastWidth = width, _lastHeight = height;
    return *_prepared;
}
