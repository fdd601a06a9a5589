/*
 * Fills a shape between corners with a picture or a plain colour, in strips of pixel rows. Draw
 * takes the corners from ShownCorners, which flattens slanting sides, and asks Row for the pixels
 * of each row. WholePicture places the full picture, from which each strip takes its matching
 * part. Corners count upwards from the lower left, pixel rows downwards from the top.
 */
#include "engine/draw/CutOut.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

CLASS(CutOut)

// The slanting sides lose as much of their slant as the edge that they lie along.
std::vector<Vector2> CutOut::ShownCorners() const {
    std::vector<Vector2> shown = corners;
    const float beside = along ? along->BesideColumn() : 0;
    if (beside <= 0) return shown;
    const Rect rectangle = Object()->Rectangle();
    const auto fromMiddle = [&](Vector2 corner) { // of what it lies along
        const Vector3 place(rectangle.x + corner.x * rectangle.width, rectangle.y + corner.y * rectangle.height, 0);
        return along->ToLocal(Object()->ToWorld(place)).x - along->Rectangle().Center().x;
    };
    for (size_t i = 0; i < corners.size(); ++i) {
        const size_t next = (i + 1) % corners.size();
        const Vector2 side = corners[next] - corners[i];
        // An upright side would divide by zero below, and a level one has no slant to lose.
        if (side.x == 0 || side.y == 0) continue;
        // With 720 of 1440 units beside the column, half the slant goes. A side that rises 0.2
        // across a rectangle of that width, centred on the edge, loses 0.05 at its right end and
        // gains 0.05 at its left, so it rises 0.1.
        const float lost = side.y / (side.x * rectangle.width) * beside / along->Size().x;
        // Measured on the unchanged corners, so a corner between two slanting sides gets both
        // corrections in full.
        for (size_t end : {i, next}) shown[end].y -= lost * fromMiddle(corners[end]);
    }
    return shown;
}

CutOut::Span CutOut::Row(const std::vector<Vector2>& corners, float y, int width) {
    // A row that no side crosses keeps from above to, and Draw skips it.
    float from = 1, to = 0;
    for (size_t i = 0; i < corners.size(); ++i) {
        const Vector2 a = corners[i], b = corners[(i + 1) % corners.size()];
        // A corner exactly at y counts as above it, so two sides that meet there are not
        // miscounted. Level sides drop out, which keeps the division below from zero.
        if ((a.y < y) == (b.y < y)) continue;
        const float x = a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y);
        // Only the outermost crossings count, so a dent within a row is filled.
        from = std::min(from, x), to = std::max(to, x);
    }
    return {int(std::lround(from * width)), int(std::lround(to * width))};
}

// Where all of it would lie, in pixels from the rectangle's upper left corner.
Rect CutOut::WholePicture(float width, float height) const {
    Rect whole(0, 0, width, height);
    if (across > 0) {
        // With a width of 300 and across 0.5 the whole picture is 600 wide; a middle of 0.5 puts
        // its left edge at 150 - 300 = -150.
        const float wholeWidth = width / across, wholeHeight = wholeWidth * sprite->Height() / sprite->Width();
        whole = {width / 2 - middle.x * wholeWidth, height / 2 - (1 - middle.y) * wholeHeight, wholeWidth, wholeHeight};
    }
    whole.y -= Rise(whole, height);
    return whole;
}

// In strips of the rows that are alike.
void CutOut::Draw(Painter& painter) {
    const uint32_t tint = painter.Tint(color);
    const int width = int(std::lround(painter.Size().x)), height = int(std::lround(painter.Size().y));
    if (sprite.IsEmptied() || tint == 0 || width < 1 || height < 1) return;
    const auto shown = ShownCorners();
    const Rect whole = sprite ? WholePicture(float(width), float(height)) : Rect(0, 0, float(width), float(height));
    // What has risen may reach out above, and leaves nothing below.
    const int start = std::min(0, int(std::ceil(whole.y))), end = std::min(height, int(whole.y + whole.height));
    // Takes the middle of the pixel row and turns it upwards: row 0 of 100 lies at 0.995.
    const auto rowAt = [&](int row) { return Row(shown, 1 - (row + 0.5f) / float(height), width); };
    const auto forEachStrip = [&](auto&& draw) {
        for (int top = start, bottom = start; top < end; top = bottom) {
            const Span span = rowAt(top);
            // Moves on by at least one row, so the outer loop ends. Upright sides give one strip;
            // a slanting one starts another when its rounded edge moves.
            while (++bottom < end && rowAt(bottom) == span) {
            }
            if (span.from < span.to) draw(Box{span.from, top, span.to, bottom});
        }
    };
    if (!sprite) return forEachStrip([&](const Box& strip) { painter.Fill(strip, tint); });

    const Picture& picture =
        _picture.InSize(sprite->Pixels(), int(std::lround(whole.width)), int(std::lround(whole.height)));
    const float x = float(picture.Width()) / whole.width, y = float(picture.Height()) / whole.height;
    const Box all{0, 0, picture.Width(), picture.Height()};
    // A plain cast would turn -0.5 into 0. Rounded down it is -1, and the test below leaves out a
    // strip that reaches beyond the picture.
    const auto in = [](float place) { return int(std::floor(place)); };
    forEachStrip([&](const Box& strip) {
        const Box part{in((strip.left - whole.x) * x), in((strip.top - whole.y) * y), in((strip.right - whole.x) * x),
            in((strip.bottom - whole.y) * y)};
        if (part.And(all) == part) painter.Stretch(picture, part, strip, tint);
    });
}
