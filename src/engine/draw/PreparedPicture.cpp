#include "engine/draw/PreparedPicture.h"
#include "engine/scene/Changes.h"

const Picture& PreparedPicture::InSize(const Shared<Picture>& picture, int width, int height, Vector2 rectangle,
    const SpriteBorder& from, const SpriteBorder& to) {
    const bool isReady = _version == picture->Version();
    if (!isReady || _prepared->Width() != width || _prepared->Height() != height) {
        if (!isReady || rectangle == _lastRectangle) {
            _prepared = Picture::InSize(picture, width, height, from, to);
        } else {
            Changes::drawing = true;
        }
    }
    _version = picture->Version();
    _lastRectangle = rectangle;
    return *_prepared;
}
