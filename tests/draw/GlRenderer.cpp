/*
 * Draws one list of quads with the software rasteriser and with OpenGL and compares the two
 * pictures, so the rasteriser sets the standard. A second test checks that pictures reach the
 * graphics card again after it lost them. Both draw into an offscreen SDL window that the fixture
 * makes before and destroys after each test, and each renderer has to be gone before its window.
 */
#include "engine/draw/GlRenderer.h"
#include "engine/draw/Rasteriser.h"

#include <SDL.h>
#include <cmath>
#include <gtest/gtest.h>
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

// A soft disc on a gradient: every error of place, blending or filtering shows.
static Picture Disc(int size, bool isOpaque) {
    Picture picture(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float distance = std::hypot(x + 0.5f - size / 2.0f, y + 0.5f - size / 2.0f) / (size / 2.0f);
            // Full up to half the radius, then falling to nothing at the rim: at three quarters of
            // it, 2 - 1.5 = 0.5 gives 127.
            const uint32_t alpha = isOpaque ? 255 : uint32_t(255 * std::clamp(2 - 2 * distance, 0.0f, 1.0f));
            // The colours are already multiplied by alpha, so none may exceed it. As x and y stay
            // below size, red and green keep to that.
            picture.Row(y)[x] = alpha << 24 | alpha * x / size << 16 | alpha * y / size << 8 | alpha / 2;
        }
    }
    // Writing through Row goes unnoticed; a renderer learns of new pixels by this call.
    picture.Changed();
    return picture;
}

class GlRendererTest : public testing::Test {
protected:
    static constexpr int width = 240, height = 200;
#if __has_feature(address_sanitizer)
    // As a member it lasts as long as the fixture, so memory that the driver takes during a test
    // is not reported as a leak.
    __lsan::ScopedDisabler driverKeepsItsMemory;
#endif
    SDL_Window* window = nullptr;

    void SetUp() override {
        // Has to come before the video system starts, which chooses its driver then. No screen is
        // needed this way.
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
        window = SDL_CreateWindow("test", 0, 0, width, height, SDL_WINDOW_OPENGL);
        ASSERT_TRUE(window) << SDL_GetError();
    }
    void TearDown() override { SDL_DestroyWindow(window); }
};

TEST_F(GlRendererTest, DrawsWhatTheRasteriserDraws) {
    const Picture disc = Disc(60, false), card = Disc(50, true);
    Picture tooWide(30'000, 20); // for any card: it is drawn from a smaller version
    // The green part rises by one every 120 pixels, from 0 to 249. A smaller version of the
    // picture thus keeps nearly the same colours, and a wrong scale would show.
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 30'000; ++x) tooWide.Row(y)[x] = 0xff000000 | uint32_t(x / 120) << 8;
    tooWide.Changed();
    const float c = std::cos(0.4f), s = std::sin(0.4f);
    QuadList list;
    list.clips.push_back({100, 20, 180, 120});
    // Each quad tries one thing. The first shrinks 30,000 pixels by 0.008 to the full width of
    // 240. The last two are parts of one card that meet at 145.5, where a gap or a doubled row
    // would show.
    list.quads = {
        {&tooWide, {0.008f, 0, 0, 1, 0, 180}, 0, 0, 30'000, 20},
        {nullptr, {200, 0, 0, 150, 10.5f, 20}, 0, 0, 1, 1, 0xff203040},         // a plain rectangle
        {&card, {1, 0, 0, 1, 20.4f, 30.6f}, 0, 0, 50, 50},                      // on whole pixels
        {&disc, {1, 0, 0, 1, 40, 40}, 0, 0, 60, 60, 0x80804020},                // tinted
        {&disc, {1, 0, 0, 1, 60, 50}, 0, 0, 60, 60, 0xffffffff, 0, Blend::add}, // added
        {&card, {c, s, -s, c, 150, 60}, 0, 0, 50, 50},                          // turned
        {&card, {2.5f, 0, 0, 0.5f, 20, 150}, 10, 0, 30, 50},                    // stretched
        {&disc, {2, 0, 0, 2, 90, 30}, 0, 0, 60, 60, 0xffffffff, 1},             // clipped
        {&card, {1, 0, 0, 1, 185, 130.5f}, 0, 0, 50, 15},                       // a part that ends in mid pixel
        {&card, {1, 0, 0, 1.5f, 185, 145.5f}, 0, 15, 50, 20},                   // and the one that it joins
    };
    Rasteriser rasteriser(width, height, 1);
    rasteriser.Draw(list);
    const Picture expected = rasteriser.Shot();
    // The renderer lives only inside this call, so it is gone before TearDown destroys the window.
    const Picture drawn = [&] {
        GlRenderer renderer(window);
        renderer.Draw(list);
        return renderer.Shot();
    }();

    int differences = 0;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            int most = 0;
            // Only the three colours are compared, not alpha. A pixel counts as different if one
            // of them is off by more than 6 of 255, and fewer than 20 of the 48,000 pixels may be.
            for (int shift : {0, 8, 16})
                most = std::max(
                    most, std::abs(int(expected.Row(y)[x] >> shift & 255) - int(drawn.Row(y)[x] >> shift & 255)));
            differences += most > 6;
        }
    }
    EXPECT_LT(differences, 20) << "pixels differ"; // single ones on the edges of the turned card
}

TEST_F(GlRendererTest, SendsItsPicturesAgainToACardThatLostThem) {
    Picture picture(width, height);
    QuadList list;
    list.quads = {{&picture, {1, 0, 0, 1, 0, 0}, 0, 0, width, height}};
    GlRenderer renderer(window);
    // Draws anew each time and returns the middle pixel, so it shows what the card holds and not
    // what the picture in memory holds.
    auto middle = [&] {
        renderer.Draw(list);
        return renderer.Shot().Row(height / 2)[width / 2];
    };
    EXPECT_EQ(middle(), 0xff000000);
    std::fill_n(picture.Row(height / 2), width, 0xff204060); // unannounced, so only a card that gets all again knows it
    EXPECT_EQ(middle(), 0xff000000);
    renderer.SendAgain();
    EXPECT_EQ(middle(), 0xff204060);
}
