/*
 * Draws rows pixel by pixel and channel by channel, in whole numbers. BlendRow tints a row and
 * lays it over another or adds it; SampleRow follows a walk through a picture and has MixOfFour
 * mix the four pixels at each place.
 */
#include "engine/draw/PixelLoops.h"

#include <algorithm>

static int Channel(uint32_t pixel, int index) {
    return pixel >> (8 * index) & 255;
}

// x / 255, rounded, for 0 <= x <= 255 * 255
static uint32_t Divide255(uint32_t x) {
    // 127 gives 255 >> 8 = 0, and 128 gives 257 >> 8 = 1.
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
        // Under a source of alpha 128, 127 / 255 of what is below remains. Adding keeps all of it,
        // so the sum may pass 255 and is cut there.
        uint32_t rest = add ? 255 : 255 - (source >> 24);
        uint32_t result = 0;
        for (int k = 0; k < 4; ++k) {
            uint32_t sum = Channel(source, k) + Divide255(Channel(to[i], k) * rest);
            result |= std::min(sum, 255u) << (8 * k);
        }
        to[i] = result;
    }
}

// Weights have 7 bits: those of a row add up to 127, so that the mix of two fits into 15 bits.
static uint32_t MixOfFour(const uint32_t* upper, const uint32_t* lower, int right, int down) {
    uint32_t result = 0;
    for (int k = 0; k < 4; ++k) {
        const int up = Channel(upper[0], k) * (127 - right) + Channel(upper[1], k) * right;
        const int low = Channel(lower[0], k) * (127 - right) + Channel(lower[1], k) * right;
        const int mix = up + (((low - up) * down + 64) >> 7);
        // Full channels give 255 * 127 = 32385, which comes back as 255.
        result |= uint32_t((mix * 258 + (1 << 14)) >> 15) << (8 * k); // divided by 127
    }
    return result;
}

static void SampleRow(uint32_t* to, int count, const uint32_t* pixels, int stride, PixelWalk across, PixelWalk down) {
    for (int i = 0; i < count; ++i, across.start += across.step, down.start += down.step) {
        // Only the place that is read is held within the limits; the walk itself goes on beyond
        // them.
        const int u = std::clamp(across.start, across.lowest, across.highest);
        const int v = std::clamp(down.start, down.lowest, down.highest);
        const uint32_t* at = pixels + (v >> 16) * stride + (u >> 16);
        // The bits from the 16th up count whole pixels and the 7 below them are the weight: half a
        // pixel, 0x8000, gives 64.
        to[i] = MixOfFour(at, at + stride, u >> 9 & 127, v >> 9 & 127);
    }
}

const PixelLoops PixelLoops::plain{BlendRow, SampleRow};
