/*
 * Mixes the quads that touch a tile, in their order, into one number for it, and compares that
 * with the number from the last End. Begin has to come before Add, which divides by the size it
 * sets. A new background changes the number that tiles start from, so it changes even those
 * without a quad.
 */
#include "engine/draw/FrameTiles.h"

#include <algorithm>
#include <bit>

static uint64_t Mixed(uint64_t number, uint64_t with) {
    number = (number ^ with) * 0x9e3779b97f4a7c15;
    return number ^ number >> 32;
}

static uint64_t Pair(int high, int low) {
    return uint64_t(uint32_t(high)) << 32 | uint32_t(low);
}

static uint64_t NumberOf(const Quad& quad, const Box& touched) {
    uint64_t number = quad.picture ? quad.picture->Version() : 0;
    for (uint64_t part : std::bit_cast<std::array<uint64_t, 3>>(quad.matrix)) number = Mixed(number, part);
    number = Mixed(number, Pair(quad.left << 16 | uint16_t(quad.top), quad.width << 16 | uint16_t(quad.height)));
    number = Mixed(number, Pair(int(quad.tint), int(quad.blend)));
    return Mixed(Mixed(number, Pair(touched.left, touched.top)), Pair(touched.right, touched.bottom));
}

void FrameTiles::Begin(int width, int height, uint32_t background) {
    _width = width, _height = height;
    _empty = Mixed(1, background);
    Hide();
}

void FrameTiles::Hide() {
    for (auto& band : _looks) band.fill(_empty);
}

void FrameTiles::Add(const Quad& quad, const Box& touched) {
    const uint64_t number = NumberOf(quad, touched);
    // Rounding down may begin a tile too early but not too late: in a frame 100 wide tile 1 begins
    // at 6, yet a left of 6 gives 96 / 100 = 0.
    const int firstTile = touched.left * tileCount / _width;
    for (int band = FirstBand(touched); band < bandCount && FirstRow(band) < touched.bottom; ++band)
        for (int tile = firstTile; tile < tileCount && FirstColumn(tile) < touched.right; ++tile)
            _looks[size_t(band)][size_t(tile)] = Mixed(_looks[size_t(band)][size_t(tile)], number);
}

std::vector<Box> FrameTiles::Changes() const {
    std::vector<Box> boxes;
    for (int band = 0; band < bandCount; ++band)
        ForEachChange(band, [&](const Box& part) {
            // Bands come from top to bottom, so a run only has to look for a box with the same
            // sides that ends where it begins.
            const auto above = std::ranges::find_if(boxes, [&](const Box& box) {
                return box.left == part.left && box.right == part.right && box.bottom == part.top;
            });
            if (above == boxes.end())
                boxes.push_back(part);
            else
                above->bottom = part.bottom;
        });
    return boxes;
}
