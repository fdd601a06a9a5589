#pragma once
#include <cstdint>

// One coordinate of the places where a row of a turned or scaled picture is read, in 1/65536 of a picture's pixel. A
// place beyond the lowest or highest one is read there.
struct PixelWalk {
    int start, step, lowest, highest;
};

// The loops that all drawing on the CPU ends in. Both sets give the same bytes.
struct PixelLoops {
    static constexpr int overrun = 7;

    // Lays a row of pixels, multiplied by the tint, over another one or adds it.
    void (*blend)(uint32_t* to, const uint32_t* from, int count, uint32_t tint, bool add);
    // Reads a row along a walk across and down the picture, each pixel mixed from four neighbours. It may write up to
    // `overrun` more pixels than asked for.
    void (*sample)(uint32_t* to, int count, const uint32_t* pixels, int stride, PixelWalk across, PixelWalk down);

    static const PixelLoops plain;
    static const PixelLoops* Avx2(); // null on a processor without it
};
