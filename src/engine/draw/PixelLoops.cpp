#include "engine/draw/PixelLoops.h"

#include <algorithm>

static int Channel(uint32_t pixel, int index) {
    return pixel >> (8 * index) & 255;
}

// x / 255, rounded, for 0 <= x <= 255 * 255
static uint32_t Divide255(uint32_t x) {
    x += 128;
    return (x + (x >> 8)) >> 8;
}

static uint32_t Tinted(uint32_t pixel, uint32_t tint) {
    uint32_t result = 0;
    for (int k = 0; k < 4; ++k) result |= Divide255(Channel(pixel, k) * Channel(tint, k)) << (8 * k);
    return result;
}

static void BlendRow(uint32_t* to, const uint32_t* from, int count, uint32_t tint, bool add) {
    for (int i = 0; i < count; ++i) {
        uint32_t source = tint == 0xffffffff ? from[i] : Tinted(from[i], tint);
        uint32_t rest = add ? 255 : 255 - (source >> 24);
        uint32_t result = 0;
        for (int k = 0; k < 4; ++k) {
            uint32_t sum = Channel(source, k) + Divide255(Channel(to[i], k) * rest);
            result |= std::min(sum, 255u) << (8 * k);
        }
        to[i] = result;
    }
}

// Weights have 7 bits; a row's mix keeps 13, so that everything fits into 16.
static uint32_t MixOfFour(const uint32_t* upper, const uint32_t* lower, int u, int v) {
    uint32_t result = 0;
    for (int k = 0; k < 4; ++k) {
        int up = (Channel(upper[0], k) * (128 - u) + Channel(upper[1], k) * u) >> 2;
        int low = (Channel(lower[0], k) * (128 - u) + Channel(lower[1], k) * u) >> 2;
        result |= uint32_t((up * (128 - v) + low * v + (1 << 11)) >> 12) << (8 * k);
    }
    return result;
}

static void SampleRow(uint32_t* to, int count, const uint32_t* pixels, int stride, PixelWalk walk) {
    for (int i = 0; i < count; ++i, walk.u += walk.du, walk.v += walk.dv) {
        const uint32_t* at = pixels + (walk.v >> 16) * stride + (walk.u >> 16);
        to[i] = MixOfFour(at, at + stride, walk.u >> 9 & 127, walk.v >> 9 & 127);
    }
}

const PixelLoops PixelLoops::plain{BlendRow, SampleRow};
