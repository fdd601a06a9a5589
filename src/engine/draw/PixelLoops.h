#pragma once
#include <cstdint>

// Where a row of a turned or scaled picture is read: the place of its first pixel and the step to the next one, in
// 1/65536 of a picture's pixel.
struct PixelWalk {
    int u, v, du, dv;
};

// The loops that all drawing on the CPU ends in. Both sets give the same bytes.
struct PixelLoops {
    // Lays a row of pixels, multiplied by the tint, over another one or adds it.
    void (*blend)(uint32_t* to, const uint32_t* from, int count, uint32_t tint, bool add);
    // Reads a row along the walk, each pixel mixed from four neighbours.
    void (*sample)(uint32_t* to, int count, const uint32_t* pixels, int stride, PixelWalk walk);

    static const PixelLoops plain;
    static const PixelLoops* Avx2(); // null on a processor without it
};
