#include "engine/draw/Rasteriser.h"

#include "engine/draw/Crew.h"
#include "engine/draw/PlacedQuad.h"

#include <algorithm>

// The frame is cut into bands of rows that the threads take in turn.
static constexpr int bands = 96;

struct Rasteriser::Frame {
    int width, height;
    const PixelLoops* loops;
    Crew crew;
    std::vector<uint32_t> pixels;
    std::vector<PlacedQuad> quads;
    bool isCovered = false; // by its first quad
    uint32_t background = 0;

    void Place(const QuadList& list) {
        const Box whole{0, 0, width, height};
        quads.clear();
        isCovered = false;
        background = list.background;
        for (const Quad& quad : list.quads) {
            PlacedQuad placed(quad, quad.clip ? whole.And(list.clips.at(quad.clip)) : whole);
            if (placed.IsEmpty()) continue;
            if (placed.Hides(whole)) quads.clear(), isCovered = true;
            quads.push_back(placed);
        }
    }
    void DrawBand(int index) {
        const int top = height * index / bands, bottom = height * (index + 1) / bands;
        if (!isCovered) std::fill_n(&pixels[size_t(top) * width], size_t(bottom - top) * width, background);
        for (const PlacedQuad& quad : quads) {
            if (quad.Touched().top < bottom && quad.Touched().bottom > top)
                quad.Draw(pixels.data(), width, top, bottom, *loops);
        }
    }
};

Rasteriser::Rasteriser(int width, int height, int threads, bool useAvx2)
    : _frame(new Frame{width, height, useAvx2 ? PixelLoops::Avx2() : nullptr, Crew(threads), {}, {}}) {
    if (!_frame->loops) _frame->loops = &PixelLoops::plain;
    _frame->pixels.resize(size_t(width) * height);
}

Rasteriser::~Rasteriser() = default;

void Rasteriser::Draw(const QuadList& list) {
    _frame->Place(list);
    _frame->crew.Run(bands, [this](int band) { _frame->DrawBand(band); });
}

Picture Rasteriser::Shot() {
    Picture shot(_frame->width, _frame->height);
    for (int y = 0; y < _frame->height; ++y)
        std::copy_n(&_frame->pixels[size_t(y) * _frame->width], _frame->width, shot.Row(y));
    shot.Changed();
    return shot;
}

int Rasteriser::UsualThreads() {
    return std::clamp(int(std::thread::hardware_concurrency()), 1, 8);
}

const uint32_t* Rasteriser::Pixels() const {
    return _frame->pixels.data();
}
