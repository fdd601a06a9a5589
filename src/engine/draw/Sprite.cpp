#include "engine/draw/Sprite.h"
#include "engine/data/Value.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/PackedPicture.h"
#include "engine/draw/Resample.h"

#include <algorithm>
#include <cmath>

Texture::Texture(Shared<Picture> picture, int width, int height)
    : _picture(std::move(picture)), _width(width), _height(height) {
    if (width < 1 || height < 1) throw FatalError("a picture without a size");
    if (std::max(width, height) > Picture::largestSide) throw FatalError("a picture that is larger than any window");
}

static bool FitsInto(int width, int height, const SpriteBorder& border) {
    return std::min({border.left, border.bottom, border.right, border.top}) >= 0 &&
           border.left <= width - border.right && border.bottom <= height - border.top;
}

Sprite::Sprite(const Texture& texture, SpriteBorder border, SpriteBorder outside, float face)
    : Texture(texture), _border(border), _outside(outside), _face(face) {
    if (!FitsInto(Width(), Height(), border) || !FitsInto(Width(), Height(), outside))
        throw FatalError("the borders of a picture are wider than it is");
}

SpriteBorder Sprite::BorderIn(int width, int height) const {
    auto across = [&](int length) { return int(std::lround(double(length) * width / Width())); };
    auto down = [&](int length) { return int(std::lround(double(length) * height / Height())); };
    const int left = across(_border.left), top = down(_border.top);
    return {left, std::min(down(_border.bottom), height - top), std::min(across(_border.right), width - left), top};
}

static SpriteBorder ReadBorder(Value border) {
    if (border.IsNone()) return {};
    if (border.Size() != 4) throw FatalError("a border has four widths: left, bottom, right, top");
    auto width = [&](size_t index) { return int(border.At(index).Integer()); };
    return {width(0), width(1), width(2), width(3)};
}

// In pixels, as an Image draws it: what lies outside of its rectangle has whole ones on each side.
static int OwnLength(int units, int before, int behind) {
    const float scale = Canvas::Scale(), outside = std::round(before * scale) + std::round(behind * scale);
    return int(std::lround((units - before - behind) * scale + outside));
}

// Most pictures are shown in their own size. In a window smaller than they are made for, only that size is kept in
// memory; a larger one is made from the file.
static Sprite InOwnSize(const Sprite& sprite, const PackedPicture& file) {
    const Shared<Picture>& whole = sprite.Pixels();
    const SpriteBorder outside = sprite.Border().IsNone() ? sprite.Outside() : SpriteBorder();
    const int width = OwnLength(sprite.Width(), outside.left, outside.right);
    const int height = OwnLength(sprite.Height(), outside.bottom, outside.top);
    const SpriteBorder from = sprite.BorderIn(whole->Width(), whole->Height()), to = sprite.BorderIn(width, height);
    if (width < 1 || height < 1 || width >= whole->Width() || height >= whole->Height()) {
        Picture::InSizeSoon(whole, width, height, from, to);
        return sprite;
    }
    const auto made = Resample(*whole, width, height, from, to);
    made->SetWhole([file = std::make_shared<const PackedPicture>(file)] { return file->Read(); });
    made->Freeze();
    return Sprite(Texture(made, sprite.Width(), sprite.Height()), sprite.Border(), sprite.Outside(), sprite.Face());
}

// NAME.slice says about NAME.png {"size": [width, height], "border": [left, bottom, right, top]}, in units, and how
// much of it lies "outside" its rectangle, written as the border is. Without a size one pixel is one unit. "face" is
// how high somebody's face is, a part of the height.
static Sprite Read(const AssetFile& file) {
    const auto slice = file.source ? file.source->Read(file.name + ".slice") : std::nullopt;
    const auto document = slice ? Document::Parse(*slice) : nullptr;
    const Value description = document ? document->Root() : Value(), size = description.Find("size");
    if (!size.IsNone() && size.Size() != 2) throw FatalError("a size has a width and a height");
    const PackedPicture packed(file, description);
    const auto picture = packed.Read();
    const Texture texture =
        size.IsNone() ? Texture(picture) : Texture(picture, int(size.At(0).Integer()), int(size.At(1).Integer()));
    const Value face = description.Find("face");
    const Sprite sprite(texture, ReadBorder(description.Find("border")), ReadBorder(description.Find("outside")),
        face.IsNone() ? 0 : float(face.Number()));
    return InOwnSize(sprite, packed);
}

static const bool sprites = AssetKinds::Add<Sprite>(
    {".png", ".jpg"}, [](const AssetFile& file) -> Shared<Asset> { return std::make_shared<Sprite>(Read(file)); });
static const bool textures = AssetKinds::Add<Texture>(
    {".png", ".jpg"}, [](const AssetFile& file) -> Shared<Asset> { return std::make_shared<Texture>(Read(file)); });
