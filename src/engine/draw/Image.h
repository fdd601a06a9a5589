#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/PreparedPicture.h"
#include "engine/draw/Sprite.h"

// The sprite of an image. One that never had any leaves a plain rectangle; once code has taken it away, nothing is
// drawn until there is a new one.
class SpriteSlot {
public:
    SpriteSlot& operator=(Shared<Sprite> sprite);
    explicit operator bool() const { return bool(_sprite); }
    operator const Shared<Sprite>&() const { return _sprite; }
    const Sprite* operator->() const { return _sprite.get(); }
    const Shared<Sprite>& Get() const { return _sprite; }
    bool IsEmptied() const { return _isEmptied; }

private:
    friend struct FieldCodec<SpriteSlot>;
    Shared<Sprite> _sprite;
    bool _isEmptied = false;
};

enum class FillFrom : uint8_t { left, right, bottom, top };

// A picture, stretched to its rectangle; one with borders keeps its corners.
class Image : public Graphic {
public:
    FIELDS(Graphic, sprite, fillAmount, fillFrom, face)

    SpriteSlot sprite;
    Shown<float> fillAmount = 1; // the part that is shown, from 0 to 1, beginning at `fillFrom`
    Shown<FillFrom> fillFrom = FillFrom::left;
    float face = 0; // somebody small rises until the face is as high as this, a part of the rectangle

    void TakeSizeOfSprite();

    void Draw(Painter& painter) override;
    Vector2 PreferredSize(float width) override;

protected:
    // How far, in pixels, when all of the picture would lie there, seen from the rectangle's upper left corner.
    float Rise(const Rect& whole, float height) const;

private:
    void DrawSliced(Painter& painter, const Box& filled, uint32_t tint);

    PreparedPicture _picture;
};

template <> struct FieldCodec<SpriteSlot> : PlainCodec<SpriteSlot> {
    static constexpr const std::type_info* fileKind = &typeid(Sprite);
    static void Read(Value from, SpriteSlot& field, ReadContext& context) {
        FieldCodec<Shared<Sprite>>::Read(from, field._sprite, context);
    }
    static void Write(const SpriteSlot& field, JsonWriter& to) { FieldCodec<Shared<Sprite>>::Write(field._sprite, to); }
};
