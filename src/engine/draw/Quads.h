#pragma once
#include "engine/core/Geometry.h"

#include <memory>
#include <vector>

// Premultiplied pixels, one uint32 each (blue in the lowest byte, alpha in the highest).
struct Picture {
    int width = 0, height = 0;
    bool opaque = false;
    std::vector<uint32_t> pixels; // with one spare row and pixel at the end, which the sampler reads past the last ones
};

struct Box {
    int left = 0, top = 0, right = 0, bottom = 0;
};
enum class Blend : uint8_t { over, add };

// One part of a picture, drawn into the frame. The matrix takes pixels of the part to frame pixels, y downwards.
struct Quad {
    const Picture* picture = nullptr; // null: a plain rectangle in its tint
    Matrix matrix;
    int16_t left = 0, top = 0, width = 0, height = 0; // the part
    uint32_t tint = 0xffffffff;                       // premultiplied
    uint16_t clip = 0;                                // index into the list's clips; 0 is the whole frame
    Blend blend = Blend::over;
};

struct QuadList {
    std::vector<Quad> quads;
    std::vector<Box> clips;
};

// Draws quad lists into a frame of its own size.
class Renderer {
public:
    virtual ~Renderer() = default;
    virtual void Draw(const QuadList& list) = 0;
};
