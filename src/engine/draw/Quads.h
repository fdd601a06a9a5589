#pragma once
#include "engine/core/Geometry.h"
#include "engine/draw/Picture.h"

// Pixels of the frame, counted from its upper left corner; right and bottom lie outside.
struct Box {
    int left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Box&) const = default;
    bool Contains(Vector2 place) const {
        return place.x >= left && place.x < right && place.y >= top && place.y < bottom;
    }
    bool IsEmpty() const { return left >= right || top >= bottom; }
    Box And(const Box& other) const;
};

// The first pixel whose centre lies behind a place on the frame.
int FirstPixel(double place);

enum class Blend : uint8_t { over, add };

// Edges that fade out over the transparent border around the picture.
struct SoftEdges {
    bool left = false, top = false, right = false, bottom = false;
};

// One part of a picture, drawn into the frame. The matrix takes pixels of the part to frame pixels, y downwards.
struct Quad {
    const Picture* picture = nullptr; // null: a plain rectangle in its tint
    Matrix matrix;
    int16_t left = 0, top = 0, width = 0, height = 0; // the part
    uint32_t tint = 0xffffffff;                       // premultiplied
    uint16_t clip = 0;                                // index into the list's clips; 0 is the whole frame
    Blend blend = Blend::over;

    // Neither turned nor scaled: its pixels go to the nearest ones of the frame.
    bool IsOnPixels() const { return matrix.a == 1 && matrix.d == 1 && !IsTurned(); }
    bool IsTurned() const { return matrix.b != 0 || matrix.c != 0; }
    SoftEdges Edges() const; // those of a turned picture that are no cuts through it
};

// Drawn in order, the last one on top.
struct QuadList {
    std::vector<Quad> quads;
    std::vector<Box> clips{{}}; // the first one stands for the whole frame
    uint32_t background = 0xff000000;
};

// Draws quad lists into a frame of its own size.
class Renderer {
public:
    virtual ~Renderer() = default;
    virtual void Draw(const QuadList& list) = 0;
    virtual Picture Shot() = 0; // what the last call drew
};
