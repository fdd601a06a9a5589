#pragma once
#include "engine/draw/Quads.h"

#include <array>

// Finds out which parts of a frame look different from the one before: most of a screen stands still most of the time.
// The frame is cut into bands of rows and these into tiles, each of which has one number for all that is drawn into it.
class FrameTiles {
public:
    static constexpr int bandCount = 96, tileCount = 16;

    void Begin(int width, int height, uint32_t background);
    void Add(const Quad& quad, const Box& touched); // pixels that lie inside the frame
    void Hide();                                    // nothing of what was added can be seen
    void End() { _last = _looks; }                  // everything is drawn
    void Forget() { _last = {}; }                   // somebody else drew there

    int FirstRow(int band) const { return _height * band / bandCount; }
    int FirstBand(const Box& box) const { return box.top * bandCount / _height; }

    // What has to be drawn again in a band, from left to right.
    template <class Draw> void ForEachChange(int band, Draw&& draw) const {
        for (int tile = 0; tile < tileCount; ++tile) {
            const int first = tile;
            while (tile < tileCount && _looks[size_t(band)][size_t(tile)] != _last[size_t(band)][size_t(tile)]) ++tile;
            if (tile > first) draw(Box{FirstColumn(first), FirstRow(band), FirstColumn(tile), FirstRow(band + 1)});
        }
    }

    // The same for the whole frame, in as few boxes as will do.
    std::vector<Box> Changes() const;

private:
    int FirstColumn(int tile) const { return _width * tile / tileCount; }

    int _width = 0, _height = 0;
    uint64_t _empty = 0;
    std::array<std::array<uint64_t, tileCount>, bandCount> _looks = {}, _last = {};
};
