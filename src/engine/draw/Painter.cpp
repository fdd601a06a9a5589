/*
 * Turns what a graphic draws into quads at the end of a list. Each drawing call goes through Add,
 * which takes the matrix, clip and blend from the painter's state; Place, Stretch and Fill then
 * change the matrix of the quad they got. Widen moves the corner and enlarges the size, so it
 * changes only what is drawn after it.
 */
#include "engine/draw/Painter.h"
#include "engine/draw/View.h"

#include <algorithm>
#include <cmath>

uint32_t Painter::Tint(const Color& color) const {
    // Colours are premultiplied, so each part is multiplied by the alpha. Half transparent white
    // in a group of alpha 1 gives 127.5, rounded to 128, in all four bytes.
    const float alpha = std::clamp(color.a * _alpha, 0.0f, 1.0f) * 255;
    auto part = [&](float value) { return uint32_t(std::lround(std::clamp(value, 0.0f, 1.0f) * alpha)); };
    return part(1) << 24 | part(color.r) << 16 | part(color.g) << 8 | part(color.b);
}

static Rect Rectangle(const Box& box) {
    return Rect(box.left, box.top, box.right - box.left, box.bottom - box.top);
}

bool Painter::Shows(const Box& place) const {
    return !View{.toFrame = _corner, .rectangle = Rectangle(place)}.Around().And(_seen).IsEmpty();
}

int Painter::LineWidth(float exactly) {
    // 0.3 becomes 1 and 2.4 becomes 2. From 2.5 on, as for 0 and less, the result is 0, and Fill
    // then takes the exact length.
    constexpr float thickest = 2.5f;
    return exactly > 0 && exactly < thickest ? std::max(int(std::lround(exactly)), 1) : 0;
}

void Painter::Widen(const SpriteBorder& by) {
    auto pixels = [&](int units) { return std::round(units * _scale); };
    const float left = pixels(by.left), top = pixels(by.top);
    // The corner moves left and up along the object's own axes, so this holds for a turned object
    // too.
    _corner.x -= _corner.a * left + _corner.c * top;
    _corner.y -= _corner.b * left + _corner.d * top;
    _size = _size + Vector2(left + pixels(by.right), top + pixels(by.bottom));
}

Quad& Painter::Add(const Picture* picture, const Box& part, Vector2 at, uint32_t tint) {
    Quad& quad = _list->quads.emplace_back();
    quad.picture = picture;
    quad.matrix = _corner;
    quad.matrix.x += _corner.a * at.x + _corner.c * at.y;
    quad.matrix.y += _corner.b * at.x + _corner.d * at.y;
    quad.left = int16_t(part.left);
    quad.top = int16_t(part.top);
    quad.width = int16_t(part.right - part.left);
    quad.height = int16_t(part.bottom - part.top);
    quad.tint = tint;
    quad.clip = _clip;
    quad.blend = _blend;
    return quad;
}

void Painter::Draw(const Picture& picture, Vector2 at, uint32_t tint) {
    Add(&picture, {0, 0, picture.Width(), picture.Height()}, at, tint);
}

void Painter::Draw(const Picture& picture, const Box& part, Vector2 at, uint32_t tint) {
    Add(&picture, part, at, tint);
}

void Painter::Place(const Picture& picture, const Matrix& place, uint32_t tint) {
    Add(&picture, {0, 0, picture.Width(), picture.Height()}, {}, tint).matrix = _corner * place;
}

void Painter::Stretch(const Picture& picture, const Box& part, const Box& place, uint32_t tint) {
    if (part.IsEmpty()) return;
    // The reference is good only until the next Add, which may move the quads in memory.
    Matrix& matrix = Add(&picture, part, Vector2(place.left, place.top), tint).matrix;
    if (IsOnPixels()) // like the parts beside it that are copied: else a frame breaks where they meet
        matrix.x = float(FirstPixel(matrix.x)), matrix.y = float(FirstPixel(matrix.y));
    const float x = float(place.right - place.left) / (part.right - part.left);
    const float y = float(place.bottom - place.top) / (part.bottom - part.top);
    matrix.a *= x, matrix.b *= x;
    matrix.c *= y, matrix.d *= y;
}

void Painter::Fill(const Box& place, uint32_t tint) {
    Fill(Rectangle(place), tint);
}

void Painter::Fill(const Rect& place, uint32_t tint) {
    // A quad without a picture is one pixel large, so multiplying its matrix by a length gives
    // that length.
    Matrix& matrix = Add(nullptr, {0, 0, 1, 1}, {place.x, place.y}, tint).matrix;
    auto length = [](float exactly) {
        const int line = LineWidth(exactly);
        return line > 0 ? float(line) : exactly;
    };
    const float width = length(place.width), height = length(place.height);
    matrix.a *= width, matrix.b *= width;
    matrix.c *= height, matrix.d *= height;
}
