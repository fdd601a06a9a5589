/*
 * Counts and measures particles by the quads that are drawn for them. The template makes 3 at once
 * and 8 a second for half a second, each living half a second, and its ranges have equal ends, so
 * numbers and places can be worked out by hand. Make hangs each system below one canvas, which it
 * creates on first use and keeps for the test.
 */
#include "Fixture.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/time/Random.h"

namespace {
struct Particles : MotionTest {
    Ref<ParticleSystem> system;
    void SetUp() override {
        MotionTest::SetUp();
        Screen::SetSize({720, 1280});
        files->files["Spark.png"] = Picture(8, 8).ToPng();
        files->files["Sparks.template"] = R"({ "name": "Sparks", "ParticleSystem": { "picture": "Spark", "rate": 8,
            "burst": 3, "seconds": 0.5, "loops": false, "life": [0.5, 0.5], "speed": [80, 80], "spread": 0,
            "size": [8, 8], "colors": ["#FFFFFF", "#FFFFFF00"] } })";
        system = Make();
    }
    Ref<ParticleSystem> Make() {
        if (!_canvas) _canvas = SceneObject::Make("Canvas")->Add<Canvas>();
        return Resources::Load<Template>("Sparks")->Make<ParticleSystem>(_canvas->Object());
    }
    static std::vector<Quad> Quads() { return Drawing::Build().quads; }

private:
    Ref<Canvas> _canvas;
};
} // namespace

TEST_F(Particles, LiveTheirTime) {
    EXPECT_TRUE(system->IsPlaying()); // already in the call that makes it
    EXPECT_EQ(Quads().size(), 4u);    // the burst and the first one
    Frame(2);                         // a quarter of a second
    auto quads = Quads();
    // One is born every 0.125 seconds, so those at 0.125 and 0.25 have joined the first four.
    ASSERT_EQ(quads.size(), 6u);
    EXPECT_FLOAT_EQ(quads[0].matrix.x, 360 - 4);
    EXPECT_FLOAT_EQ(quads[0].matrix.y, 640 - 4 - 20); // up by 80 units a second
    // Half of its life is over, so alpha has fallen to half, and the colour is multiplied by it:
    // 0x80 in all four bytes.
    EXPECT_EQ(quads[0].tint, 0x80808080u);
    EXPECT_EQ(quads[0].blend, Blend::add);
    // At 0.5 seconds those born at 0 have reached their age, which leaves the ones from 0.125,
    // 0.25 and 0.375.
    Frame(2);
    EXPECT_EQ(Quads().size(), 3u); // no new ones, and the first are gone
    Frame(4);
    EXPECT_EQ(Quads().size(), 0u);
    EXPECT_FALSE(system->IsPlaying());

    system->Object()->SetActive(false);
    system->loops = true;
    // A factor on the size of the template: 8 becomes the width of 16 below.
    system->startSize = 2;
    system->Object()->SetActive(true); // starts anew
    Frame(9);
    EXPECT_TRUE(system->IsPlaying());
    EXPECT_EQ(Quads()[0].width, 16);
    system->loops = false;
    Frame(6); // the round ends, and the last ones live on for a while
    EXPECT_TRUE(system->IsPlaying());
    Frame();
    EXPECT_FALSE(system->IsPlaying());
}

TEST_F(Particles, AreNoFewerInEachPlaceOfAWideWindow) {
    system->Object()->FillParent();
    EXPECT_EQ(Quads().size(), 4u);
    Screen::SetSize({2880, 1280}); // four times as wide
    Frame(2);
    // Burst and rate both grow fourfold: 12 at once, 32 a second for a quarter of a second, which
    // is 8, and the first one, 21 in all. The burst counts as 12 although the system began in the
    // narrow window.
    EXPECT_EQ(Quads().size(), 4 * 3 + 4 * 8 / 4 + 1u);
}

TEST_F(Particles, FollowTheSeedWithoutADraw) {
    auto play = [&](int frames, float seconds) {
        system->Object()->Destroy();
        // The seed has to be set before Make, as the system takes its randomness from it.
        Random::Seed(7);
        system = Make();
        system->spread = 360;
        Frame(frames, seconds);
        std::vector<Vector2> places;
        for (auto& quad : Quads()) places.emplace_back(quad.matrix.x, quad.matrix.y);
        EXPECT_EQ(places.size(), 6u);
        return std::pair(places, Random::Fraction());
    };
    auto first = play(2, 0.125f);
    // Both runs last a quarter of a second, in 2 or in 8 frames, and must give the same places.
    EXPECT_EQ(first, play(8, 0.03125f)); // however long the frames are
    EXPECT_NE(first.first[1], first.first[2]);
    Random::Seed(7);
    // Without any system the first number after the seed is the same, so the particles took none
    // from the common sequence.
    EXPECT_EQ(first.second, Random::Fraction());
    EXPECT_NE(Random::Branch(), Random::Branch());
}
