#pragma once
#include "engine/files/Asset.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Premultiplied pixels, one uint32 each (blue in the lowest byte, alpha in the highest). A border of one transparent
// pixel lies around them: it gives turned pictures smooth edges.
class Picture {
public:
    Picture(int width, int height);                      // transparent
    static Shared<Picture> Read(std::string_view bytes); // PNG or JPEG; a FatalError when they are damaged
    std::string ToPng() const;

    int Width() const { return _width; }
    int Height() const { return _height; }
    uint32_t* Row(int y) { return &_pixels[size_t(y + 1) * Stride() + 1]; } // counted from the top
    const uint32_t* Row(int y) const { return &_pixels[size_t(y + 1) * Stride() + 1]; }
    int Stride() const { return _width + 2; } // from a row to the next one
    bool IsOpaque() const { return _isOpaque; }

    // To be called after pixels were written: until then the old ones may be shown.
    void Changed();
    uint64_t Version() const { return _version; } // another one for every picture and every change

private:
    int _width, _height;
    bool _isOpaque = false;
    uint64_t _version;
    std::vector<uint32_t> _pixels;
};
