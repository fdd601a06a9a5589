#include "engine/draw/Rasteriser.h"
#include "engine/draw/Crew.h"
#include "engine/draw/PlacedQuad.h"

#include <algorithm>

// The frame is cut into bands of rows that the threads take in turn.
static constexpr int bandCount = 96;

struct Rasteriser::Frame {
    int width, height;
    const PixelLoops* loops;
    Crew crew;
    std::vector<uint32_t> pixels;
    std::vector<PlacedQuad> quads;
    std::vector<uint32_t> bands[bandCount]; // the quads that touch each of them, in order
    uint32_t background = 0;
    bool isCovered = false; // by its first quad

    int FirstRow(int band) const { return height * band / bandCount; }

    void Place(const QuadList& list) {
        const Box whole{0, 0, width, height};
        quads.clear();
        for (auto& band : bands) band.clear();
        background = list.background;
        isCovered = false;
        for (const Quad& quad : list.quads) {
            PlacedQuad placed(quad, quad.clip ? whole.And(list.clips.at(quad.clip)) : whole);
            if (placed.IsEmpty()) continue;
            if (placed.Hides(whole)) { // nothing below it needs to be drawn
                quads.clear();
                for (auto& band : bands) band.clear();
                isCovered = true;
            }
            const Box& box = placed.Touched();
            int band = box.top * bandCount / height;
            for (; band < bandCount && FirstRow(band) < box.bottom; ++band)
                bands[band].push_back(uint32_t(quads.size()));
            quads.push_back(placed);
        }
    }
    void DrawBand(int band) {
        const int top = FirstRow(band), bottom = FirstRow(band + 1);
        if (!isCovered) std::fill_n(&pixels[size_t(top) * width], size_t(bottom - top) * width, background);
        static thread_local std::vector<uint32_t> row;
        if (row.size() < size_t(width) + PixelLoops::overrun) row.resize(width + PixelLoops::overrun);
        const PlacedQuad::Target target{pixels.data(), width, row.data(), loops};
        for (uint32_t index : bands[band]) quads[index].Draw(target, top, bottom);
    }
};

Rasteriser::Rasteriser(int width, int height, int threads, bool useAvx2)
    : _frame(new Frame{width, height, useAvx2 ? PixelLoops::Avx2() : nullptr, Crew(threads), {}, {}, {}}) {
    if (!_frame->loops) _frame->loops = &PixelLoops::plain;
    _frame->pixels.resize(size_t(width) * height);
}

Rasteriser::~Rasteriser() = default;

void Rasteriser::Draw(const QuadList& list) {
    _frame->Place(list);
    _frame->crew.Run(bandCount, [this](int band) { _frame->DrawBand(band); });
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
