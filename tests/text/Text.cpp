/*
 * Checks what a text component hands to the renderer: the sizes, order and tints of its glyph
 * quads, and the pixels they show. The fixture puts one text on a canvas in a window of 720 by
 * 1280; tests change its fields, build the drawing and look at the resulting quads or at a shot.
 * Others watch the change flags and the number of glyph pages.
 */
#include "engine/text/Text.h"

#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/LayoutFile.h"
#include "harness/SceneTest.h"

#include <algorithm>

namespace {
struct TextTest : SceneTest {
    void SetUp() override {
        SceneTest::SetUp();
        Screen::SetSize({720, 1280});
        canvas = SceneObject::Make("Canvas")->Add<Canvas>();
        text = SceneObject::Make("Text", canvas->Object())->Add<Text>();
        text->Object()->SetSize({600, 200});
        text->text = "回";
    }
    // The glyphs' heights in the frame, as "24 24*": those with a star are stretched or turned.
    static std::string Heights() {
        std::string heights;
        Drawing::Build(); // what rests at a size gets glyphs for it in the second frame
        for (const Quad& quad : Drawing::Build().quads) {
            if (!heights.empty()) heights += ' ';
            // The star tells a glyph made for its exact size from one that is merely scaled to it.
            heights += std::to_string(quad.height) + (quad.IsOnPixels() ? "" : "*");
        }
        return heights;
    }
    Ref<Canvas> canvas;
    Ref<Text> text;
};
} // namespace

TEST_F(TextTest, DrawsGlyphsAtTheirSizeOnTheWindow) {
    text->size = 40;
    EXPECT_EQ(Heights(), "36");
    // The window grows by half, so the glyph is made anew for 60 pixels. It is 53 high, where
    // stretching the old one would give 36 * 1.5 = 54.
    Screen::SetSize({1080, 1920});
    EXPECT_EQ(Heights(), "53");
    text->Object()->SetScale({2, 2, 1});
    EXPECT_EQ(Heights(), "106");
    text->Object()->SetAngles({0, 0, 10});
    EXPECT_EQ(Heights(), "108*") << "with an empty pixel on each side for smooth edges";
}

TEST_F(TextTest, DrawsWhatItSaysAlsoWhenSomebodyAskedForItsLayout) {
    text->size = 40;
    EXPECT_EQ(Heights(), "36");
    text->text = "回回";
    // Laying out early must not make the next build believe that the text is unchanged and draw
    // the single old glyph.
    text->Layout();
    EXPECT_EQ(Heights(), "36 36");
}

TEST_F(TextTest, DrawsTheEdgeBelowAllGlyphsAndHidesBothOfATransparentPart) {
    text->text = "縁<color=#00ff0080>縁</color><color=#ff000000>縁</color>";
    text->edge = 0.1f;
    text->edgeColor = Color{0, 0, 1, 1};
    std::vector<uint32_t> tints;
    for (const Quad& quad : Drawing::Build().quads) tints.push_back(quad.tint);
    // Tints are alpha, red, green, blue, with the colors multiplied by alpha: half-transparent
    // green is 80008000, and its blue edge is 80000080. Both edges come before both letters, and
    // the third letter adds neither.
    EXPECT_EQ(tints, (std::vector<uint32_t>{0xff0000ff, 0x80000080, 0xffffffff, 0x80008000}));
}

TEST_F(TextTest, ShadesLettersTowardsTheirFeet) {
    text->size = 40;
    text->shade = Color{1, 0.5f, 0};
    text->edge = 0.1f;
    const auto quads = Drawing::Build().quads;
    ASSERT_EQ(quads.size(), 2u);
    // The edge is drawn first, so the letter itself is the second quad.
    const Quad& glyph = quads[1];
    auto blueOf = [&](int row) { // of the brightest pixel
        const uint32_t* pixels = glyph.picture->Row(glyph.top + row) + glyph.left;
        // Alpha is in the highest byte, so the largest value belongs to the most opaque pixel; the
        // lowest byte is its blue, which falls towards the feet because the shade has none.
        return *std::max_element(pixels, pixels + glyph.width) & 255;
    };
    EXPECT_GT(blueOf(5), 180u);
    EXPECT_LT(blueOf(glyph.height - 6), 60u);
}

TEST_F(TextTest, ReadsItsFieldsAndDrawsAnewOnlyWhenTheyChange) {
    files->files["label.template"] = R"({ "name": "Label", "Text": {
        "text": "名前", "size": 30, "bold": true, "align": "right", "vertical": "top", "color": "#FF0000" } })";
    auto label = Resources::Load<Template>("label")->Make<Text>(canvas->Object());
    EXPECT_EQ(*label->text, "名前");
    EXPECT_EQ(*label->align, TextAlign::right);
    // Two characters of size 30 make 60.
    EXPECT_FLOAT_EQ(label->PreferredSize(1000).x, 60);

    Drawing::Build();
    // Both flags have to be down before the same values are set again; the layout flag is lowered
    // by hand.
    Changes::layout = false;
    label->text = "名前";
    label->size = 30;
    EXPECT_FALSE(Changes::drawing || Changes::layout);
    label->color = Color{0, 1, 0};
    EXPECT_TRUE(Changes::drawing && !Changes::layout);
    // The drawing flag is still up from the new color, so only the layout flag tells anything
    // here.
    label->text = "新しい名前";
    EXPECT_TRUE(Changes::layout) << "what stands beside it may have to move";
}

TEST_F(TextTest, KeepsFewPagesOverManySizes) {
    std::string all;
    // The first two bytes of a three-byte UTF-8 character are kept and the last runs from 0x80 to
    // 0xBB, which gives 60 different characters.
    for (int i = 0; i < 60; ++i) all += std::string("亜").substr(0, 2) + char(0x80 + i);
    text->text = all;
    text->size = 90;                      // they fill several pages
    text->Object()->SetAngles({0, 0, 5}); // then the pixels around each glyph count, too
    // This text never changes, so its glyphs have to survive while those of a hundred other sizes
    // come and go.
    auto still = SceneObject::Make("Text", canvas->Object())->Add<Text>();
    still->text = "残る";
    Drawing::Build();
    const Picture before = Drawing::Shot();
    for (int size = 20; size < 120; ++size) {
        text->size = float(size);
        Clock::Advance(1 / 60.f);
        Drawing::Build();
    }
    EXPECT_LE(GlyphPages::Get().Count(), 12u);
    // Back at the first size, the frame must look as it did before, whatever was dropped in
    // between.
    text->size = 90;
    const Picture after = Drawing::Shot();
    const auto isAlike = [](uint32_t one, uint32_t other) { // but for a rounded color
        const auto differ = [=](int shift) { return std::abs(int(one >> shift & 255) - int(other >> shift & 255)); };
        return std::max({differ(0), differ(8), differ(16), differ(24)}) <= 2;
    };
    for (int y = 0; y < 1280; ++y)
        ASSERT_TRUE(std::equal(before.Row(y), before.Row(y) + 720, after.Row(y), isAlike)) << y;
}
