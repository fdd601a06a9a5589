/*
 * Builds scenes out of generated pictures and text: a battle, a crowd of small dots, and cards
 * that turn. Place makes each object and gives it a Mover, which asks InBattle for its position in
 * every frame. That position follows from kind, index and the global frame number alone, so equal
 * frame numbers give equal places. Places and sizes are written in pixels of the window and scaled
 * to the units of the canvas.
 */
#pragma once
#include "Screenful.h"
#include "engine/draw/Image.h"
#include "engine/text/Text.h"

#include <algorithm>
#include <cmath>

// Scenes that are drawn for the measurement alone: each thing in them moves in every frame.
inline Vector2 InBattle(char kind, int k, int f);

// Moves its object to a place that depends on the frame alone, in pixels from the window's upper left corner.
class Mover : public Component {
public:
    char kind = 0;
    int index = 0;

    void OnFrame() override {
        const Vector2 place = InBattle(kind, index, measuredFrame);
        const float unit = float(options.canvas) / width;
        // InBattle counts y downwards, the scene upwards, hence the minus. With a canvas of 720
        // units a pixel of the 1080 is two thirds of a unit.
        Object()->SetAt({place.x * unit, -place.y * unit});
        if (kind != 'r') return;
        // Place has put the pivot into the upper left corner; the card would turn around that.
        Object()->SetPivot({0.5f, 0.5f});
        // Swings between 0.6 and 1.4; the index keeps neighbours out of step.
        const float scale = 1 + 0.4f * std::sin((measuredFrame + 9 * index) / 15.0f);
        Object()->SetAngles({0, 0, 2.0f * measuredFrame + 17 * index});
        Object()->SetScale({scale, scale, 1});
    }
};

// Remainder and whole division make column and row out of k. For 'L', k = 7 is column 2 in row 1:
// x is 440, and y swings by 20 around 1400.
Vector2 InBattle(char kind, int k, int f) {
    switch (kind) {
    case 'L': return {k % 5 * 210 + 20.0f, 300 + k / 5 * 1100 + 20 * std::sin((f + 7 * k) / 30.0f)};
    case 'S': return {k % 6 * 175 + 10.0f, 650 + k / 6 * 130 + 10 * std::sin((f + 5 * k) / 20.0f)};
    // The remainder brings each one back: x repeats after 1080 / 3 = 360 frames. The 32 is half of
    // the picture's size, so it can hang over the left and upper edge.
    case '*': return {float((97 * k + 3 * f) % 1080 - 32), float((53 * k + 5 * f) % 1920 - 32)};
    case 'T': return {k % 2 * 540.0f, k / 2 * 90.0f};
    case 'o': return {float((97 * k + 3 * f) % 1080), float((53 * k + 5 * f) % 1920)};
    case 'r': return {k % 6 * 180 + 90.0f, k / 6 * 190 + 105.0f}; // turns and scales, too
    default: return {};
    }
}

// A picture with round corners, whose edge fades out over `soft` pixels.
inline Shared<Sprite> Card(int cardWidth, int cardHeight, float radius, float soft, uint32_t color) {
    auto picture = std::make_shared<Picture>(cardWidth, cardHeight);
    for (int y = 0; y < cardHeight; ++y) {
        for (int x = 0; x < cardWidth; ++x) {
            // How far the pixel's middle lies beyond the centre of the nearest corner's circle,
            // and 0 between the corners. With radius 16, x = 0 gives 15.5.
            const float outX = std::max({radius - x - 0.5f, x + 0.5f - (cardWidth - radius), 0.0f});
            const float outY = std::max({radius - y - 0.5f, y + 0.5f - (cardHeight - radius), 0.0f});
            // Straight edges fade as well: with radius 16 and soft 2, a pixel in the middle of the
            // left edge gets (16 - 15.5) / 2 = 0.25. With soft 0 the whole rectangle is filled,
            // whatever the radius.
            const float cover = soft > 0 ? std::clamp((radius - std::hypot(outX, outY)) / soft, 0.0f, 1.0f) : 1;
            const float light = 1 - 0.5f * y / cardHeight;
            uint32_t& pixel = picture->Row(y)[x];
            // The colours are multiplied by the same cover below, so the pixel holds premultiplied
            // alpha.
            pixel = uint32_t(std::lround(255 * cover)) << 24;
            for (int shift : {0, 8, 16})
                pixel |= uint32_t(std::lround((color >> shift & 255) * light * cover)) << shift;
        }
    }
    picture->Changed();
    return std::make_shared<Sprite>(picture);
}

// Places count from the upper left corner of the window, and from that of the object.
inline Ref<SceneObject> Place(Ref<SceneObject> canvas, char kind, int index, Vector2 size) {
    auto object = SceneObject::Make("Thing", canvas);
    const float unit = float(options.canvas) / width;
    object->SetAnchors({0, 1}, {0, 1});
    object->SetPivot({0, 1});
    object->SetSize(size * unit);
    auto mover = object->Add<Mover>();
    mover->kind = kind;
    mover->index = index;
    return object;
}

inline void AddPictures(Ref<SceneObject> canvas, char kind, int count, const Shared<Sprite>& sprite) {
    const Vector2 size(sprite->Width(), sprite->Height());
    for (int k = 0; k < count; ++k) Place(canvas, kind, k, size)->Add<Image>()->sprite = sprite;
}

inline void MakeBattle(Ref<SceneObject> canvas) {
    AddPictures(canvas, ' ', 1, Card(width, height, 0, 0, 0x403070));
    AddPictures(canvas, 'L', 10, Card(200, 280, 16, 2, 0xc04060));
    AddPictures(canvas, 'S', 30, Card(160, 220, 16, 2, 0x4080c0));
    AddPictures(canvas, '*', 300, Card(64, 64, 32, 32, 0xffe080));
    // Two columns of twenty lines: k = 39 lies at x 540 and y 19 * 90 = 1710.
    for (int k = 0; k < 40; ++k) {
        auto text = Place(canvas, 'T', k, {540, 32})->Add<Text>();
        text->text = "通信に失敗しました。もう一度お試しください";
        text->size = 24.0f * options.canvas / width;
        text->align = TextAlign::left;
    }
}

inline void MakeMany(Ref<SceneObject> canvas) {
    AddPictures(canvas, 'o', 5000, Card(16, 16, 8, 8, 0xa0ffc0));
}

inline void MakeTurning(Ref<SceneObject> canvas) {
    AddPictures(canvas, ' ', 1, Card(width, height, 0, 0, 0x403070));
    AddPictures(canvas, 'r', 60, Card(200, 280, 16, 2, 0xc04060));
}
