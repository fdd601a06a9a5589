/*
 * Draws the filled part of a sprite, or of a plain rectangle where there never was a sprite. Draw
 * works out that part in whole pixels, y downwards, and then takes one of three ways: a fill, one
 * stretched picture, or DrawSliced for a sprite with borders, which puts down up to nine pieces.
 * Both ways with a picture first ask _picture for the pixels in the wanted size.
 */
#include "engine/draw/Image.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>

CLASS(Image)

SpriteSlot& SpriteSlot::operator=(Shared<Sprite> sprite) {
    // Taking away a sprite that was never there is still a change: _isEmptied turns true, and the
    // plain rectangle disappears.
    if (_sprite == sprite && (sprite || _isEmptied)) return *this;
    _sprite = std::move(sprite);
    _isEmptied = !_sprite;
    Changes::drawing = Changes::layout = true;
    return *this;
}

void Image::TakeSizeOfSprite() {
    if (sprite) Object()->SetSize(PreferredSize(0));
}

// The width is not used. What the sprite has outside is left out, because Draw widens the painter
// by it.
Vector2 Image::PreferredSize(float width) {
    if (!sprite) return {};
    const SpriteBorder& outside = sprite->Outside();
    return {
        float(sprite->Width() - outside.left - outside.right), float(sprite->Height() - outside.bottom - outside.top)};
}

float Image::Rise(const Rect& whole, float height) const {
    if (face <= 0 || sprite->Face() <= 0) return 0;
    // Counted downwards: with a height of 100, a face at 0.6 lies at 40 and one wanted at 0.8 at
    // 20, so the picture rises by 20. One whose face is already higher is not lowered.
    const float now = whole.y + whole.height * (1 - sprite->Face());
    return std::max(0.0f, std::round(now - (1 - face) * height));
}

// The filled part of a rectangle.
static Box Filled(int width, int height, float amount, FillFrom from) {
    const int across = int(std::lround(width * std::clamp(amount, 0.0f, 1.0f)));
    const int up = int(std::lround(height * std::clamp(amount, 0.0f, 1.0f)));
    switch (from) {
    case FillFrom::left: return {0, 0, across, height};
    case FillFrom::right: return {width - across, 0, width, height};
    case FillFrom::bottom: return {0, height - up, width, height};
    case FillFrom::top: return {0, 0, width, up};
    }
    return {};
}

void Image::Draw(Painter& painter) {
    const uint32_t tint = painter.Tint(color);
    if (sprite.IsEmptied() || tint == 0) return;
    if (sprite) painter.Widen(sprite->Outside());
    const Vector2 size = painter.Size();
    const int width = int(std::lround(size.x)), height = int(std::lround(size.y));
    const Box filled = Filled(width, height, fillAmount, fillFrom);
    if (filled.IsEmpty()) return;
    if (!sprite) {
        if (fillAmount >= 1) return painter.Fill(Rect(0, 0, size.x, size.y), tint);
        return painter.Fill(filled, tint);
    }
    if (!sprite->Border().IsNone()) return DrawSliced(painter, filled, tint);

    const Picture& picture = _picture.InSize(sprite->Pixels(), width, height);
    const float x = float(picture.Width()) / width, y = float(picture.Height()) / height;
    // Rounded outwards, so that a pixel of the picture that is shown in part is still read: 33 of
    // 100 pixels, from a picture 50 wide, end at 16.5, and 17 columns are taken.
    const Box part{
        int(filled.left * x), int(filled.top * y), int(std::ceil(filled.right * x)), int(std::ceil(filled.bottom * y))};
    const Box all{0, 0, picture.Width(), picture.Height()}; // which rounding may leave
    const int up = int(Rise({0, 0, size.x, size.y}, size.y));
    painter.Stretch(picture, part.And(all), {filled.left, filled.top - up, filled.right, filled.bottom - up}, tint);
}

namespace {
// A side with its two borders.
struct Side {
    int length, first, last;
};
// One of its three parts: where it lies in the picture, and where on the rectangle.
struct Slice {
    int from, to, placeFrom, placeTo;
};
} // namespace

// Of what is cut off by `filled`, nothing remains.
static std::array<Slice, 3> Slices(Side picture, Side place, int filledFrom, int filledTo) {
    const int from[]{0, picture.first, picture.length - picture.last, picture.length};
    const int to[]{0, place.first, place.length - place.last, place.length};
    std::array<Slice, 3> slices;
    for (int i = 0; i < 3; ++i) slices[i] = {from[i], from[i + 1], to[i], to[i + 1]};
    for (Slice& slice : slices) {
        // A part in its own size is cut in the picture too; a stretched one is squeezed whole into
        // what is left. With a picture of 30, a place of 100, borders of 10 and a filledTo of 95,
        // the last part first puts 20 to 30 at 90 to 100, and then 20 to 25 at 90 to 95.
        const bool isStretched = slice.to - slice.from != slice.placeTo - slice.placeFrom;
        const int before = std::max(0, filledFrom - slice.placeFrom), behind = std::max(0, slice.placeTo - filledTo);
        slice.placeFrom += before, slice.placeTo -= behind;
        if (!isStretched) slice.from += before, slice.to -= behind;
    }
    return slices;
}

void Image::DrawSliced(Painter& painter, const Box& filled, uint32_t tint) {
    const SpriteBorder& border = sprite->Border();
    const int width = int(std::lround(painter.Size().x)), height = int(std::lround(painter.Size().y));
    // Corners that find no room side by side are made smaller.
    const float room = std::min({painter.Scale(), width / std::max(1.0f, float(border.left + border.right)),
        height / std::max(1.0f, float(border.bottom + border.top))});
    // With borders of 20 and 20, a scale of 2 and a width of 60, room is at most 60 / 40 = 1.5,
    // and corners of 30 just meet.
    const int drawnWidth = int(std::lround(sprite->Width() * room));
    const int drawnHeight = int(std::lround(sprite->Height() * room));
    const Shared<Picture>& pixels = sprite->Pixels();
    const SpriteBorder to = sprite->BorderIn(drawnWidth, drawnHeight);
    const Picture& picture =
        _picture.InSize(pixels, drawnWidth, drawnHeight, sprite->BorderIn(pixels->Width(), pixels->Height()), to);
    // Measured again in the picture that came back. If that has the drawn size, the corners are
    // copied pixel for pixel.
    const SpriteBorder from = sprite->BorderIn(picture.Width(), picture.Height());
    const auto columns =
        Slices({picture.Width(), from.left, from.right}, {width, to.left, to.right}, filled.left, filled.right);
    const auto rows =
        Slices({picture.Height(), from.top, from.bottom}, {height, to.top, to.bottom}, filled.top, filled.bottom);
    // A slice that lies wholly beyond the filled part ends at or before its start, so its place is
    // empty and is left out.
    for (const Slice& row : rows) {
        for (const Slice& column : columns) {
            const Box place{column.placeFrom, row.placeFrom, column.placeTo, row.placeTo};
            if (!place.IsEmpty()) painter.Stretch(picture, {column.from, row.from, column.to, row.to}, place, tint);
        }
    }
}
