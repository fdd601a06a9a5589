/*
 * Gives a picture its cleared memory and a version number of its own, counted atomically because
 * pictures are also made in the background.
 */
#include "engine/draw/Picture.h"

#include <algorithm>
#include <atomic>

static uint64_t NextVersion() {
    static std::atomic<uint64_t> last = 0;
    return ++last;
}

// New memory comes cleared: only what was in use before is cleared once more.
static uint32_t* Transparent(size_t pixels) {
    if (void* memory = std::calloc(pixels, sizeof(uint32_t))) return static_cast<uint32_t*>(memory);
    throw std::bad_alloc();
}

// The 2 added to each side are the border: 10 x 10 pixels take 12 x 12.
Picture::Picture(int width, int height)
    : _width(width), _height(height), _version(NextVersion()),
      _pixels(Transparent(size_t(width + 2) * (height + 2)), std::free) {}

void Picture::Changed() {
    _version = NextVersion();
    _isFrozen = false;
    _isOpaque = true;
    // Ends at the first row with a pixel that is not opaque.
    for (int y = 0; y < _height && _isOpaque; ++y)
        _isOpaque = std::all_of(Row(y), Row(y) + _width, [](uint32_t pixel) { return pixel >> 24 == 255; });
}
