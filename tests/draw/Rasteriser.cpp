/*
 * Draws lists of random quads and holds the results against each other: one thread against
 * several, with AVX2 and without, a rasteriser kept from frame to frame against a fresh one. Two
 * further tests measure edges and seams in numbers. Quads point at pictures in a vector, which
 * must therefore outlive them and not grow. The dice start from a fixed seed, so a failing round
 * can be repeated.
 */
#include "engine/draw/Rasteriser.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <random>

namespace {
constexpr int width = 300, height = 400;

class Dice {
public:
    int Whole(int from, int to) { return std::uniform_int_distribution(from, to)(_source); }
    float Real(float from, float to) { return std::uniform_real_distribution(from, to)(_source); }
    // One time in four alpha is exactly 0 or 255, which a plain draw would rarely give. Colours
    // stay at or below alpha, as premultiplied ones must.
    uint32_t Premultiplied() {
        const uint32_t alpha = Whole(0, 3) ? Whole(0, 255) : Whole(0, 1) * 255;
        return alpha << 24 | Whole(0, alpha) << 16 | Whole(0, alpha) << 8 | Whole(0, alpha);
    }

private:
    std::mt19937 _source{3};
};

std::vector<Picture> RandomPictures(Dice& dice) {
    std::vector<Picture> pictures;
    for (int i = 0; i < 20; ++i) {
        Picture& picture = pictures.emplace_back(dice.Whole(1, 90), dice.Whole(1, 90));
        for (int y = 0; y < picture.Height(); ++y)
            std::generate_n(
                picture.Row(y), picture.Width(), [&] { return dice.Premultiplied() | (i < 5 ? 255u << 24 : 0); });
        picture.Changed();
    }
    return pictures;
}

Quad RandomQuad(Dice& dice, const std::vector<Picture>& pictures) {
    const Picture& picture = pictures[dice.Whole(0, 19)];
    // A third of the quads keep scale 1 and half stay unturned, so exact, upright placing comes up
    // beside free placing.
    const float scale = dice.Whole(0, 2) ? dice.Real(0.01f, 4) : 1, turn = dice.Whole(0, 1) ? dice.Real(-7, 7) : 0;
    const float a = std::cos(turn) * scale, b = std::sin(turn) * scale;
    Quad quad;
    quad.picture = dice.Whole(0, 9) ? &picture : nullptr;
    quad.matrix = {a, b, -b * dice.Real(0.5f, 1), a, dice.Real(-100, 350), dice.Real(-100, 450)};
    // The part begins inside the picture and its size is drawn from what is left, so it never
    // reaches past the edge.
    quad.left = int16_t(dice.Whole(0, 1) ? 0 : dice.Whole(0, picture.Width() - 1));
    quad.top = int16_t(dice.Whole(0, 1) ? 0 : dice.Whole(0, picture.Height() - 1));
    quad.width = int16_t(dice.Whole(0, 1) ? picture.Width() - quad.left : dice.Whole(1, picture.Width() - quad.left));
    quad.height = int16_t(dice.Whole(0, 1) ? picture.Height() - quad.top : dice.Whole(1, picture.Height() - quad.top));
    if (dice.Whole(0, 1)) quad.tint = dice.Premultiplied();
    quad.clip = uint16_t(dice.Whole(0, 5));
    quad.blend = dice.Whole(0, 4) ? Blend::over : Blend::add;
    return quad;
}

// Each call builds a new rasteriser, so nothing of an earlier frame can enter the result. The
// pixels are copied out before it is destroyed.
std::vector<uint32_t> Drawn(const QuadList& list, int threads = 1, bool useAvx2 = true) {
    Rasteriser rasteriser(width, height, threads, useAvx2);
    rasteriser.Draw(list);
    return {rasteriser.Pixels(), rasteriser.Pixels() + width * height};
}
} // namespace

TEST(Rasteriser, GivesTheSameBytesHoweverItRuns) {
    Dice dice;
    const std::vector<Picture> pictures = RandomPictures(dice);
    for (int round = 0; round < 60; ++round) {
        QuadList list;
        for (int i = 0; i < 5; ++i) {
            // Clips may begin outside the frame, end beyond it, or be empty when a size of 0 is
            // drawn.
            const int left = dice.Whole(-20, 280), top = dice.Whole(-20, 380);
            list.clips.push_back({left, top, left + dice.Whole(0, 200), top + dice.Whole(0, 200)});
        }
        for (int i = 0; i < 120; ++i) list.quads.push_back(RandomQuad(dice, pictures));
        const auto expected = Drawn(list);
        ASSERT_EQ(expected, Drawn(list, 8));
        ASSERT_EQ(expected, Drawn(list, 3, false));

        // A clip takes pixels away and changes none of the others.
        list.quads = {list.quads[0]};
        list.quads[0].clip = 3;
        const auto clipped = Drawn(list);
        // Clip 0 leaves the quad uncut here. The loop then blackens by hand what lies outside clip
        // 3, whose right and bottom edges do not belong to it.
        list.quads[0].clip = 0;
        auto cut = Drawn(list);
        const Box clip = list.clips[3];
        for (int i = 0; i < width * height; ++i) {
            const int x = i % width, y = i / width;
            if (x < clip.left || x >= clip.right || y < clip.top || y >= clip.bottom) cut[i] = 0xff000000;
        }
        ASSERT_EQ(cut, clipped);
    }
}

// What stands still is not drawn again, and nobody can tell; not even who copies the changes alone.
TEST(Rasteriser, FollowsEveryChange) {
    Dice dice;
    std::vector<Picture> pictures = RandomPictures(dice);
    Rasteriser rasteriser(width, height, 3);
    QuadList list;
    // Zeros at first, so the first frame's changes must already bring in the whole opaque frame.
    std::vector<uint32_t> copy(width * height);
    list.clips.assign(6, {20, 50, 250, 300});
    for (int i = 0; i < 40; ++i) list.quads.push_back(RandomQuad(dice, pictures));
    for (int frame = 0; frame < 300; ++frame) {
        Quad& quad = list.quads[size_t(dice.Whole(0, 39))];
        switch (dice.Whole(0, 6)) {
        case 0: quad = RandomQuad(dice, pictures); break;
        case 1: quad.matrix.x += dice.Real(-3, 3); break;
        case 2: quad.tint = dice.Premultiplied(); break;
        // This changes the order of drawing alone. A quad swapped with itself changes nothing, and
        // the frame must stay right then too.
        case 3: std::swap(quad, list.quads[0]); break;
        case 4: list.clips[size_t(dice.Whole(1, 5))].right = dice.Whole(100, 300); break;
        case 5: list.background = dice.Premultiplied() | 0xff000000; break;
        case 6:
            Picture& picture = pictures[size_t(dice.Whole(0, 19))];
            *picture.Row(0) = dice.Premultiplied();
            // The quads hold the same pointer as before, so this call is what tells of the new
            // pixel.
            picture.Changed();
        }
        rasteriser.Draw(list);
        const std::vector<uint32_t> kept(rasteriser.Pixels(), rasteriser.Pixels() + width * height);
        ASSERT_EQ(kept, Drawn(list)) << frame;
        for (const Box& part : rasteriser.Changes())
            for (int y = part.top; y < part.bottom; ++y)
                std::copy_n(
                    &kept[size_t(y * width + part.left)], part.right - part.left, &copy[size_t(y * width + part.left)]);
        ASSERT_EQ(copy, kept) << frame;
    }
}

// A white picture of 40 x 40, turned about the frame's middle.
TEST(Rasteriser, GivesTurnedPicturesSmoothEdges) {
    Picture white(40, 40);
    for (int y = 0; y < 40; ++y) std::fill_n(white.Row(y), 40, 0xffffffff);
    white.Changed();
    const float c = std::cos(0.3f), s = std::sin(0.3f);
    QuadList list;
    // The right-hand matrix works first and brings the picture's middle to 0, 0; the left one
    // turns it there and moves it to 150, 200.
    list.quads = {{&white, Matrix{c, s, -s, c, 150, 200} * Matrix{1, 0, 0, 1, -20, -20}, 0, 0, 40, 40}};
    const auto pixels = Drawn(list);
    double covered = 0;
    int largestStep = 0;
    for (int i = 1; i < width * height; ++i) {
        covered += (pixels[i] & 255) / 255.0;
        // A hard edge would step by the full 255 between neighbours.
        largestStep = std::max(largestStep, std::abs(int(pixels[i] & 255) - int(pixels[i - 1] & 255)));
    }
    EXPECT_NEAR(covered, 1600, 8);
    EXPECT_LT(largestStep, 255);
}

// Parts that meet on any place leave neither a gap nor a line drawn twice.
TEST(Rasteriser, JoinsScaledPartsWithoutASeam) {
    Picture half(30, 30);
    for (int y = 0; y < 30; ++y) std::fill_n(half.Row(y), 30, 0x80808080);
    half.Changed();
    for (float scale : {0.7f, 1.0f, 1.5f, 2.3f}) {
        for (float x : {10.0f, 10.3f, 10.5f, 10.8f}) {
            QuadList list;
            list.quads = {{&half, {scale, 0, 0, scale, x, 10}, 0, 0, 15, 30},
                {&half, {scale, 0, 0, scale, x + 15 * scale, 10}, 15, 0, 15, 30}};
            const auto pixels = Drawn(list);
            // The first pixel whose centre lies at or past x: 10.5 gives 10, 10.8 gives 11. With
            // scale 0.7 and x 10.8 the parts end before 32, which makes 21 pixels.
            const int first = 20 * width + int(std::ceil(x - 0.5f)),
                      count = int(std::ceil(x + 30 * scale - 0.5f)) - int(std::ceil(x - 0.5f));
            // A gap would show black, and a second coat about 0xffc0c0c0.
            for (int i = 0; i < count; ++i) ASSERT_EQ(pixels[first + i], 0xff808080) << scale << " " << x << " " << i;
        }
    }
}
