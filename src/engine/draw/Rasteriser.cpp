/*
 * Draws a list of quads into memory, with the frame cut into bands that several threads work on.
 * Work first places all quads on the calling thread and notes for each band which ones touch it.
 * The crew then redraws just the changed parts of each band, background first and quads in list
 * order. The placed quads point into the list, so it must stay unchanged until the crew is
 * through.
 */
#include "engine/draw/Rasteriser.h"
#include "engine/draw/Crew.h"
#include "engine/draw/FrameTiles.h"
#include "engine/draw/PlacedQuad.h"

#include <algorithm>

namespace {
struct Surface {
    uint32_t* pixels;
    int width, height, stride;
};
} // namespace

// The threads take the frame's bands in turn.
struct Rasteriser::Work {
    const PixelLoops* loops;
    Crew crew;
    Surface surface = {};
    FrameTiles tiles = {};
    std::vector<PlacedQuad> quads = {};
    std::vector<uint32_t> bands[FrameTiles::bandCount] = {}; // the quads that touch each of them, in order
    uint32_t background = 0;
    bool isCovered = false; // by its first quad
    std::vector<Box> changes = {};

    explicit Work(int threads, bool useAvx2 = true) : loops(useAvx2 ? PixelLoops::Avx2() : nullptr), crew(threads) {
        // Without the AVX2 loops, by choice or because there are none, the plain ones draw.
        if (!loops) loops = &PixelLoops::plain;
    }
    void Draw(const QuadList& list, const Surface& into) {
        surface = into;
        Place(list);
        crew.Run(FrameTiles::bandCount,
            [this](int band) { tiles.ForEachChange(band, [&](const Box& part) { DrawPart(band, part); }); });
        changes = tiles.Changes();
        tiles.End();
    }

    void Place(const QuadList& list) {
        const Box whole{0, 0, surface.width, surface.height};
        background = list.background;
        tiles.Begin(surface.width, surface.height, background);
        Clear();
        isCovered = false;
        for (const Quad& quad : list.quads) {
            PlacedQuad placed(quad, quad.clip ? whole.And(list.clips.at(quad.clip)) : whole);
            if (placed.IsEmpty()) continue;
            if (placed.Hides(whole)) { // nothing below it needs to be drawn
                // Bands hold indexes into `quads`, so both are emptied together and counting
                // starts again at 0 with this quad.
                Clear();
                tiles.Hide();
                isCovered = true;
            }
            const Box& box = placed.Touched();
            tiles.Add(quad, box);
            for (int band = tiles.FirstBand(box); band < FrameTiles::bandCount && tiles.FirstRow(band) < box.bottom;
                ++band)
                bands[band].push_back(uint32_t(quads.size()));
            quads.push_back(placed);
        }
    }
    void Clear() {
        quads.clear();
        for (auto& band : bands) band.clear();
    }
    void DrawPart(int band, const Box& part) {
        // Under a covering quad the loop starts at its end and fills nothing.
        for (int y = isCovered ? part.bottom : part.top; y < part.bottom; ++y)
            std::fill_n(surface.pixels + size_t(y) * surface.stride + part.left, part.right - part.left, background);
        // Bands are drawn at the same time, so each thread has its own row. It only grows, and
        // serves frames of different widths.
        static thread_local std::vector<uint32_t> row;
        row.resize(std::max(row.size(), size_t(surface.width) + PixelLoops::overrun));
        const PlacedQuad::Target target{surface.pixels, surface.stride, row.data(), loops};
        for (uint32_t index : bands[band]) quads[index].Draw(target, part);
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
    // The tiles last saw whichever picture was drawn before, which must not decide what is redrawn
    // in this one.
    work.tiles.Forget();
    work.Draw(list, {picture.Row(0), picture.Width(), picture.Height(), picture.Stride()});
    picture.Changed();
}

Picture Rasteriser::Shot() {
    Picture shot(_width, _height);
    // Row by row, since the picture's stride may exceed its width.
    for (int y = 0; y < _height; ++y) std::copy_n(&_pixels[size_t(y) * _width], _width, shot.Row(y));
    shot.Changed();
    return shot;
}

int Rasteriser::UsualThreads() {
    // The library may answer 0 when it does not know, which becomes 1; 16 becomes 8.
    return std::clamp(int(std::thread::hardware_concurrency()), 1, 8);
}

const uint32_t* Rasteriser::Pixels() const {
    return _pixels.data();
}

const std::vector<Box>& Rasteriser::Changes() const {
    return _work->changes;
}
