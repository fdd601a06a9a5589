/*
 * Turns a quad into a box of frame pixels and a way to fill them, then draws it row by row. The
 * constructor places the quad on whole pixels or freely, and clips the box last, so that rows stay
 * counted from the unclipped corner. Sampled rows go backwards through the quad's matrix, from a
 * frame pixel's centre to a place in the part. Draw changes nothing in the object, but each call
 * running at the same time needs a `row` of its own. The quad is held by pointer and must outlive
 * this object.
 */
#include "engine/draw/PlacedQuad.h"

#include <algorithm>
#include <cmath>
#include <cstring>

static constexpr int one = 1 << 16; // a pixel's width in the sampler's numbers
static constexpr double smallestScale = 1 / 4096.0;

PlacedQuad::PlacedQuad(const Quad& quad, const Box& clip) : _quad(&quad) {
    if (quad.IsOnPixels()) {
        PlaceOnPixels();
    } else {
        PlaceFreely();
    }
    _box = _box.And(clip);
}

void PlacedQuad::PlaceOnPixels() {
    _x = FirstPixel(_quad->matrix.x);
    _y = FirstPixel(_quad->matrix.y);
    _box = {_x, _y, _x + _quad->width, _y + _quad->height};
    if (!_quad->picture) return;
    bool isPlain = _quad->tint == 0xffffffff && _quad->blend == Blend::over;
    // Copying skips the blending, so it needs a picture without transparency and a tint and blend
    // that change nothing.
    _way = isPlain && _quad->picture->IsOpaque() ? Way::copy : Way::blend;
}

// A soft edge fades out over the picture's transparent border.
void PlacedQuad::Axis::SetEdges(int size, bool isSoftAtStart, bool isSoftAtEnd) {
    from = isSoftAtStart ? -0.5 : 0;
    to = isSoftAtEnd ? size + 0.5 : size;
    // Place 0 is the centre of the first pixel. For size 4, hard edges allow 0 to 196608, the
    // centre of the last one; soft edges allow -65536 to 262143, which reaches into the border on
    // both sides.
    lowest = isSoftAtStart ? -one : 0;
    highest = isSoftAtEnd ? size * one - 1 : (size - 1) * one;
}

void PlacedQuad::Axis::SetDirection(double x, double y) {
    perX = x, perY = y;
    pixels = x == 0 ? 0 : 1 / x;
    step = std::lrint(x * one);
}

// The places of a row, whose first pixel lies at `place`, without some of its first pixels.
PixelWalk PlacedQuad::Axis::Walk(double place, int skipped) const {
    // Taking off 0.5 turns a centre into a pixel's number: 2.5 becomes 131072, pixel 2. Skipped
    // pixels are counted in the rounded step, so that a pixel gets the same place however many are
    // left out before it. The product needs 64 bits: at 4096 pixels a step, 8 steps already exceed
    // an int.
    return {int(int64_t((place - 0.5) * one + 0.5) + skipped * step), int(step), lowest, highest};
}

void PlacedQuad::PlaceFreely() {
    const Matrix& m = _quad->matrix;
    const SoftEdges soft = _quad->Edges();
    _isTurned = _quad->IsTurned();
    _u.SetEdges(_quad->width, soft.left, soft.right);
    _v.SetEdges(_quad->height, soft.top, soft.bottom);

    const double areaScale = double(m.a) * m.d - double(m.b) * m.c;
    const auto [left, right] = std::minmax({m.a * _u.from, m.a * _u.to});
    const auto [leftShift, rightShift] = std::minmax({m.c * _v.from, m.c * _v.to});
    const auto [top, bottom] = std::minmax({m.d * _v.from, m.d * _v.to});
    const auto [topShift, bottomShift] = std::minmax({m.b * _u.from, m.b * _u.to});
    _box = {FirstPixel(m.x + left + leftShift), FirstPixel(m.y + top + topShift), FirstPixel(m.x + right + rightShift),
        FirstPixel(m.y + bottom + bottomShift)};
    _x = _box.left;
    if (!_quad->picture && !_isTurned) return;

    _way = Way::sample;
    // The inverse of the matrix, without its shift.
    _u.SetDirection(m.d / areaScale, -m.c / areaScale);
    _v.SetDirection(-m.b / areaScale, m.a / areaScale);
    // At still adds a start of 0 here, so the directions must be set first. Afterwards the
    // matrix's x and y lead to place 0.
    _u.start = -_u.At(m.x, m.y);
    _v.start = -_v.At(m.x, m.y);
    double steepest = std::max({std::abs(_u.perX), std::abs(_u.perY), std::abs(_v.perX), std::abs(_v.perY)});
    // A matrix without area divides by 0 above and gives infinity or NaN. The negated comparison
    // catches both, where `>=` would let NaN pass.
    if (!(steepest < 1 / smallestScale)) _box = {}; // too small to be seen
}

bool PlacedQuad::Hides(const Box& box) const {
    bool isOpaque = _way == Way::copy || (_way == Way::fill && _quad->blend == Blend::over && _quad->tint >> 24 == 255);
    return isOpaque && _box.And(box) == box;
}

// Asks for the next row of a picture while this one is drawn: each begins at another place in the memory.
static void Fetch(const uint32_t* pixels, int count) {
    constexpr int atOnce = 16;
    for (int i = 0; i < count; i += atOnce) __builtin_prefetch(pixels + i);
}

void PlacedQuad::Draw(const Target& target, const Box& part) const {
    const Box box = _box.And(part);
    if (box.IsEmpty()) return;
    const int count = box.right - box.left;
    const bool adds = _quad->blend == Blend::add;
    const bool isOpaque = _quad->tint >> 24 == 255 && !adds;
    // The loop blends from a row of pixels, so one row of the tint is made once and serves all
    // lines.
    if (_way == Way::fill && !isOpaque) std::fill_n(target.row, count, _quad->tint);
    for (int y = box.top; y < box.bottom; ++y) {
        uint32_t* line = target.pixels + size_t(y) * target.stride + box.left;
        if (_way == Way::sample) {
            DrawSampledRow(target, box, y);
        } else if (_way == Way::fill) {
            if (isOpaque)
                std::fill_n(line, count, _quad->tint);
            else
                target.loops->blend(line, target.row, count, 0xffffffff, adds);
        } else {
            const uint32_t* from = _quad->picture->Row(_quad->top + y - _y) + _quad->left + box.left - _x;
            Fetch(from + _quad->picture->Stride(), count);
            if (_way == Way::copy)
                std::memcpy(line, from, count * sizeof *line);
            else
                target.loops->blend(line, from, count, _quad->tint, adds);
        }
    }
}

// A call of the library's would take as long as ten pixels.
static int RoundedUp(double positive) {
    const int whole = int(positive);
    // 2.25 gives 3 and 3.0 gives 3: the first whole pixel at or behind a place.
    return whole + (positive > whole);
}

// The run of pixels whose centres lie inside the part is read into `row` and then blended.
void PlacedQuad::DrawSampledRow(const Target& target, const Box& box, int y) const {
    // All is counted from the edge of the whole quad, so that a clip changes no pixel that it leaves.
    const double u = _u.At(_x + 0.5, y + 0.5), v = _v.At(_x + 0.5, y + 0.5);
    // Both count pixels from _x, and whole numbers are pixel centres.
    double first = box.left - _x, last = box.right - _x;
    auto keepInside = [&](const Axis& axis, double place) {
        if (axis.perX == 0) {
            // The row runs along this axis's edges, so it lies wholly inside or wholly outside.
            if (place < axis.from || place >= axis.to) last = first;
            return;
        }
        // Where the row crosses the two edges; with a negative perX the far edge comes first,
        // hence min and max below. With perX 0.5, place 0.25 and edges 0 and 4, they are -0.5 and
        // 7.5, so pixels 0 to 7 remain and the last reads at 3.75.
        const double one = (axis.from - place) * axis.pixels, other = (axis.to - place) * axis.pixels;
        first = std::max(first, std::min(one, other));
        last = std::min(last, std::max(one, other));
    };
    if (_isTurned) {
        keepInside(_u, u);
        keepInside(_v, v);
    }
    if (first >= last) return;
    const int skipped = RoundedUp(first), count = RoundedUp(last) - skipped;
    uint32_t* line = target.pixels + size_t(y) * target.stride + _x + skipped;
    const PixelLoops& loops = *target.loops;
    const bool adds = _quad->blend == Blend::add;
    if (const Picture* picture = _quad->picture) {
        const uint32_t* pixels = picture->Row(_quad->top) + _quad->left;
        loops.sample(target.row, count, pixels, picture->Stride(), _u.Walk(u, skipped), _v.Walk(v, skipped));
        loops.blend(line, target.row, count, _quad->tint, adds);
    } else {
        std::fill_n(target.row, count, _quad->tint);
        loops.blend(line, target.row, count, 0xffffffff, adds);
    }
}
