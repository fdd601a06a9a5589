/*
 * Draws the boxes, letters and pictures of a page with a Painter. Pixels turns a place in units
 * into whole pixels at the painter's scale, and boxes and pictures are drawn from that. What takes
 * work is kept between frames: the corner circle and the letter quads belong to one scale, and are
 * made anew when the painter comes with another.
 */
#include "engine/web/PageParts.h"

#include <algorithm>
#include <cmath>

Box PagePart::Pixels(float scale) const {
    // Both edges are rounded, not the width, so parts that touch in units also touch in pixels: at
    // scale 1.5, a box from 1 to 2 covers 2 to 3, and its neighbour begins at 3.
    auto pixel = [&](float units) { return int(std::lround(units * scale)); };
    Box box{pixel(place.x), pixel(place.y), pixel(place.x + place.width), pixel(place.y + place.height)};
    // A line hangs on its end: behind it, the next part would cover it.
    if (const int line = Painter::LineWidth(place.width * scale)) box.left = box.right - line;
    if (const int line = Painter::LineWidth(place.height * scale)) box.top = box.bottom - line;
    return box;
}

// A white circle, or the ring that a line of that width leaves of it.
static Picture DrawCircle(int radius, int line) {
    Picture circle(radius * 2, radius * 2);
    for (int y = 0; y < radius * 2; ++y) {
        for (int x = 0; x < radius * 2; ++x) {
            const float distance = std::hypot(float(x) + 0.5f - float(radius), float(y) + 0.5f - float(radius));
            // Full from half a pixel inside the edge, nothing from half a pixel outside it: that
            // smooths the rim.
            auto inside = [&](int edge) { return std::clamp(float(edge) - distance + 0.5f, 0.f, 1.f); };
            const float coverage = inside(radius) - (line < radius ? inside(radius - line) : 0);
            circle.Row(y)[x] = uint32_t(std::lround(coverage * 255)) * 0x01010101u;
        }
    }
    circle.Changed();
    return circle;
}

void BoxPart::DrawCorners(Painter& painter, const Box& box, int size, uint32_t tint) {
    for (int down : {0, 1}) {
        for (int right : {0, 1}) {
            // One quarter of the circle: with size 8, the lower right one is 8, 8 to 16, 16.
            const Box part{right * size, down * size, (right + 1) * size, (down + 1) * size};
            painter.Draw(
                *_circle, part, Vector2(right ? box.right - size : box.left, down ? box.bottom - size : box.top), tint);
        }
    }
}

void BoxPart::Draw(Painter& painter) {
    const Box box = Pixels(painter.Scale());
    if (box.IsEmpty()) return;
    const uint32_t tint = painter.Tint(color);
    // A radius beyond half of the shorter side would make the corners overlap.
    const int most = std::min(box.right - box.left, box.bottom - box.top) / 2;
    auto pixels = [&](float units) { return std::min(int(std::lround(units * painter.Scale())), most); };
    const int line = _line > 0 ? std::max(pixels(_line), 1) : 0, corner = std::max(pixels(radius), line);
    if (corner > 0) {
        if (painter.Scale() != _circleScale) _circle = DrawCircle(corner, line > 0 ? line : corner);
        _circleScale = painter.Scale();
        DrawCorners(painter, box, corner, tint);
    }
    auto fill = [&](const Box& place) {
        if (!place.IsEmpty()) painter.Fill(place, tint);
    };
    // A filled box needs three strips, a line four. With corner 0, the first two strips of a
    // filled box are empty and the third is the whole box.
    const int edge = line > 0 ? line : corner;
    fill({box.left + corner, box.top, box.right - corner, box.top + edge});
    fill({box.left + corner, box.bottom - edge, box.right - corner, box.bottom});
    fill({box.left, box.top + corner, line > 0 ? box.left + line : box.right, box.bottom - corner});
    if (line > 0) fill({box.right - line, box.top + corner, box.right, box.bottom - corner});
}

void TextPart::Draw(Painter& painter) {
    if (painter.Scale() != _scale) {
        TextLayout layout;
        layout.Set(text, _format);
        layout.Fit(place.Size());
        _scale = painter.Scale();
        _quads.Build(layout, _scale, 0, {});
    }
    const Vector2 at{std::round(place.x * _scale), std::round(place.y * _scale)};
    _quads.Draw(painter, at, _color, {});
}

void PicturePart::Draw(Painter& painter) {
    const Box box = Pixels(painter.Scale());
    if (!texture || box.IsEmpty()) return;
    const Picture& picture = _prepared.InSize(texture->Pixels(), box.right - box.left, box.bottom - box.top);
    painter.Stretch(picture, {0, 0, picture.Width(), picture.Height()}, box, painter.Tint({}));
}
