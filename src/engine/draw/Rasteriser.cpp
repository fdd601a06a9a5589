#include "engine/draw/Rasteriser.h"
#include "engine/draw/Crew.h"
#include "engine/draw/PlacedQuad.h"

#include <algorithm>

// The frame is cut into bands of rows that the threads take in turn.
static constexpr int bandCount = 96;

namespace {
struct Surface {
    uint32_t* pixels;
    int width, height, stride;
};
} // namespace

struct Rasteriser::Work {
    const PixelLoops* loops;
    Crew crew;
    Surface surface = {};
    std::vector<PlacedQuad> quads = {};
    std::vector<uint32_t> bands[bandCount] = {}; // the quads that touch each of them, in order
    uint32_t background = 0;
    bool isCovered = false; // by its first quad

    explicit Work(int threads, bool useAvx2 = true) : loops(useAvx2 ? PixelLoops::Avx2() : nullptr), crew(threads) {
        if (!loops) loops = &PixelLoops::plain;
    }
    void Draw(const QuadList& list, const Surface& into) {
        surface = into;
        Place(list);
        crew.Run(bandCount, [this](int band) { DrawBand(band); });
    }
    int FirstRow(int band) const { return surface.height * band / bandCount; }

    void Place(const QuadList& list) {
        const Box whole{0, 0, surface.width, surface.height};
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
            int band = box.top * bandCount / surface.height;
            for (; band < bandCount && FirstRow(band) < box.bottom; ++band)
                bands[band].push_back(uint32_t(quads.size()));
            quads.push_back(placed);
        }
    }
    void DrawBand(int band) {
        const int top = FirstRow(band), bottom = FirstRow(band + 1);
        for (int y = isCovered ? bottom : top; y < bottom; ++y)
            std::fill_n(surface.pixels + size_t(y) * surface.stride, surface.width, background);
        static thread_local std::vector<uint32_t> row;
        row.resize(std::max(row.size(), size_t(surface.width) + PixelLoops::overrun));
        const PlacedQuad::Target target{surface.pixels, surface.stride, row.data(), loops};
        for (uint32_t index : bands[band]) quads[index].Draw(target, top, bottom);
    }
};

Rasteriser::Rasteriser(int width, int height, int threads, bool useAvx2)
    : _work(std::make_unique<Work>(threads, useAvx2)), _width(width), _height(height), _pixels(size_t(width) * height) {
}

Rasteriser::~Rasteriser() = default;

void Rasteriser::Draw(const QuadList& list) {
    _work->Draw(list, {_pixels.data(), _width, _height, _width});
}

void Rasteriser::DrawInto(Picture& picture, const QuadList& list) {
    static Work work(UsualThreads());
    work.Draw(list, {picture.Row(0), picture.Width(), picture.Height(), picture.Stride()});
    picture.Changed();
}

Picture Rasteriser::Shot() {
    Picture shot(_width, _height);
    for (int y = 0; y < _height; ++y) std::copy_n(&_pixels[size_t(y) * _width], _width, shot.Row(y));
    shot.Changed();
    return shot;
}

int Rasteriser::UsualThreads() {
    return std::clamp(int(std::thread::hardware_concurrency()), 1, 8);
}

const uint32_t* Rasteriser::Pixels() const {
    return _pixels.data();
}
