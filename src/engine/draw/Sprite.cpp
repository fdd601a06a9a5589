#include "engine/draw/Sprite.h"

Sprite::Sprite(Shared<Picture> picture, SpriteBorder border, SpriteBorder outside)
    : _picture(std::move(picture)), _border(border), _outside(outside) {
    if (border.left < 0 || border.bottom < 0 || border.right < 0 || border.top < 0 ||
        border.left + border.right > Width() || border.bottom + border.top > Height())
        throw FatalError("the borders of a picture are wider than it is");
}

SpriteBorder ReadBorder(Value border) {
    if (border.IsNone()) return {};
    if (border.Size() != 4) throw FatalError("a border has four widths: left, bottom, right, top");
    auto width = [&](size_t index) { return int(border.At(index).Integer()); };
    return {width(0), width(1), width(2), width(3)};
}

// The borders of NAME.png stand in NAME.slice.
static Shared<Asset> ReadSprite(const AssetFile& file) {
    const auto slice = file.source ? file.source->Read(file.name + ".slice") : std::nullopt;
    SpriteBorder border, outside;
    if (slice) {
        const auto document = Document::Parse(*slice);
        border = ReadBorder(document->Root().Find("border"));
        outside = ReadBorder(document->Root().Find("outside"));
    }
    return std::make_shared<Sprite>(Picture::Read(file.bytes), border, outside);
}

static Shared<Asset> ReadTexture(const AssetFile& file) {
    return std::make_shared<Texture>(Picture::Read(file.bytes));
}

static const bool sprites = AssetKinds::Add<Sprite>({".png", ".jpg"}, ReadSprite);
static const bool textures = AssetKinds::Add<Texture>({".png", ".jpg"}, ReadTexture);
