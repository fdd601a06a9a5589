#pragma once
#include "engine/draw/PixelLoops.h"
#include "engine/draw/Quads.h"

// A quad as the rasteriser draws it: which pixels of the frame it touches, and the cheapest way to fill them.
class PlacedQuad {
public:
    PlacedQuad(const Quad& quad, const Box& clip);

    const Box& Touched() const { return _box; }
    bool IsEmpty() const { return _box.IsEmpty(); }
    bool Hides(const Box& box) const; // nothing of what lies below the box can be seen

    struct Target {
        uint32_t* pixels;
        int stride;    // from a row to the next one
        uint32_t* row; // room to work in, as wide as the frame and the loops' overrun
        const PixelLoops* loops;
    };
    void Draw(const Target& target, const Box& part) const; // what of it lies in this part of the frame

private:
    enum class Way : uint8_t { fill, copy, blend, sample };
    // One of the two coordinates inside the part: how it follows from a frame pixel, and how far it may go.
    struct Axis {
        double perX = 0, perY = 0, start = 0;
        double pixels = 0;           // of the frame, for one of the part; 0: none leads along the axis
        int64_t step = 0;            // from a pixel to the next, in 1/65536
        double from = 0, to = 0;     // the edges
        int lowest = 0, highest = 0; // the places that may be read, in 1/65536 of a pixel
        void SetDirection(double x, double y);
        void SetEdges(int size, bool isSoftAtStart, bool isSoftAtEnd);
        double At(double x, double y) const { return perX * x + perY * y + start; }
        PixelWalk Walk(double place, int skipped) const;
    };

    void PlaceOnPixels();
    void PlaceFreely();
    void DrawSampledRow(const Target& target, const Box& box, int y) const;

    const Quad* _quad;
    Box _box;
    int _x = 0, _y = 0; // frame place of the part's upper left corner; of its box when it is sampled
    Way _way = Way::fill;
    bool _isTurned = false;
    Axis _u, _v;
};
