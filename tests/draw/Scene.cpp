/*
 * Builds small scenes of canvases, images and cameras, then asks for single pixels, for the quads
 * of a frame, or for what a touch would meet. Drawing::Build gives the list of quads and
 * Drawing::Shot the finished picture. Both follow the scene as it stands, so a test changes
 * something and looks again. Tests that set another window size reckon their own places, since
 * PixelAt holds for the fixture's 360 x 640, where the canvas measures 720 x 1280 units.
 */
#include "engine/core/Screen.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/CutOut.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/WorldPicture.h"
#include "engine/scene/LayoutFile.h"
#include "harness/RedLines.h"
#include "harness/SceneTest.h"

#include <algorithm>

namespace {
constexpr uint32_t red = 0xffff0000, green = 0xff00ff00, blue = 0xff0000ff, white = 0xffffffff, black = 0xff000000;
constexpr Color redColor{1, 0, 0}, greenColor{0, 1, 0}, blueColor{0, 0, 1};

// A window of 360 x 640: half a pixel for each unit.
struct DrawingTest : SceneTest {
    void SetUp() override {
        SceneTest::SetUp();
        Screen::SetSize({360, 640});
        canvas = MakeCanvas();
    }
    static Ref<Canvas> MakeCanvas(int order = 0) {
        auto made = SceneObject::Make("Canvas")->Add<Canvas>();
        made->order = order;
        return made;
    }
    // A place on the canvas, in units from its middle.
    static Ref<Image> MakeImage(Ref<SceneObject> parent, Vector2 at, Vector2 size, Color color = {}) {
        auto image = SceneObject::Make("Image", parent)->Add<Image>();
        image->Object()->SetAt(at);
        image->Object()->SetSize(size);
        image->color = color;
        return image;
    }
    // Units count upwards from the middle, rows downwards from the top: {0, 50} is row 295, column
    // 180. Each call draws a whole frame.
    static uint32_t PixelAt(Vector2 place) {
        return Drawing::Shot().Row(int(320 - place.y / 2))[int(180 + place.x / 2)];
    }
    static Shared<Picture> Plain(int width, int height, uint32_t pixel = white) {
        auto picture = std::make_shared<Picture>(width, height);
        for (int y = 0; y < height; ++y) std::fill_n(picture->Row(y), width, pixel);
        picture->Changed();
        return picture;
    }
    Ref<Canvas> canvas;
};
} // namespace

TEST_F(DrawingTest, LaysCanvasesAndObjectsOverOneAnother) {
    auto below = MakeImage(canvas->Object(), {}, {100, 100}, redColor);
    auto above = MakeImage(canvas->Object(), {50, 0}, {100, 100}, greenColor);
    auto front = MakeImage(MakeCanvas(5)->Object(), {0, 50}, {20, 20}, blueColor);
    // Made last, yet its order puts it below the others. It reaches 200 units from the middle, so
    // 150 shows white and 250 the black behind.
    MakeImage(MakeCanvas(-1)->Object(), {}, {400, 400});
    EXPECT_EQ(PixelAt({-20, 0}), red);
    EXPECT_EQ(PixelAt({20, 0}), green);
    EXPECT_EQ(PixelAt({0, 50}), blue);
    EXPECT_EQ(PixelAt({0, 150}), white);
    EXPECT_EQ(PixelAt({0, 250}), black);

    above->Object()->SetFirst();
    EXPECT_EQ(PixelAt({20, 0}), red);
    below->Object()->SetActive(false);
    EXPECT_EQ(PixelAt({20, 0}), green);
    front->SetEnabled(false);
    EXPECT_EQ(PixelAt({0, 52}), white);
}

TEST_F(DrawingTest, TouchesWhatIsSeenAndWhatIsTransparent) {
    // Touch places count upwards from the window's lower edge, unlike the rows in PixelAt: {0,
    // -90} has a y of 275 here.
    auto screen = [](Vector2 place) { return Vector2{180 + place.x / 2, 320 + place.y / 2}; };
    auto panel = MakeImage(canvas->Object(), {}, {200, 200});
    auto button = MakeImage(panel->Object(), {50, 0}, {50, 50});
    // Alpha 0 makes it invisible, but it still keeps touches from the panel behind.
    auto blocker = MakeImage(MakeCanvas(1)->Object(), {0, -100}, {400, 50}, {1, 1, 1, 0});
    EXPECT_EQ(Drawing::GraphicAt(screen({50, 0})), button);
    EXPECT_EQ(Drawing::GraphicAt(screen({0, 0})), panel);
    EXPECT_EQ(Drawing::GraphicAt(screen({0, -90})), blocker);
    EXPECT_EQ(Drawing::GraphicAt(screen({0, 150})), nullptr);

    button->Object()->SetAngles({0, 0, 45}); // its corner now reaches out to the right
    // Half the diagonal of 50 is 35.4, so the corner reaches 85.4. {72, 22} lay inside the upright
    // square but is now outside, as 22 + 22 is more than 35.4.
    EXPECT_EQ(Drawing::GraphicAt(screen({83, 0})), button);
    EXPECT_EQ(Drawing::GraphicAt(screen({72, 22})), panel);
    button->takesTouches = false;
    EXPECT_EQ(Drawing::GraphicAt(screen({50, 0})), panel);
    blocker->Object()->Add<CanvasGroup>()->takesInput = false;
    EXPECT_EQ(Drawing::GraphicAt(screen({0, -90})), panel);
}

TEST_F(DrawingTest, FadesAndMasksAllBelowAnObject) {
    auto holder = MakeImage(canvas->Object(), {}, {200, 100}, redColor);
    // The child covers 10 to 110 in height and its masked parent ends at 50: 40 is green, while 60
    // is cut away for the eye and for touches alike.
    MakeImage(holder->Object(), {0, 60}, {100, 100}, greenColor);
    holder->Object()->Add<Mask>();
    EXPECT_EQ(PixelAt({0, 40}), green);
    EXPECT_EQ(PixelAt({0, 60}), black);
    EXPECT_EQ(Drawing::GraphicAt({180, 320 + 30}), nullptr);

    auto group = holder->Object()->Add<CanvasGroup>();
    group->alpha = 0.5f;
    EXPECT_EQ(PixelAt({0, 40}) >> 8 & 255, 128u);
    group->alpha = 0;
    EXPECT_EQ(PixelAt({0, 40}), black);
    EXPECT_EQ(Drawing::GraphicAt({180, 320}), holder);
}

TEST_F(DrawingTest, ShowsNothingOnceASpriteWasTakenAway) {
    auto image = MakeImage(canvas->Object(), {}, {100, 100}, redColor);
    // An image that was never given a sprite shows its plain colour. Setting null later means
    // something else: nothing is drawn, though touches still meet it.
    EXPECT_EQ(PixelAt({}), red);
    image->sprite = nullptr;
    EXPECT_EQ(PixelAt({}), black);
    EXPECT_EQ(Drawing::GraphicAt({180, 320}), image);
    image->sprite = std::make_shared<Sprite>(Plain(10, 10));
    EXPECT_EQ(PixelAt({}), red);
    image->sprite = nullptr;
    EXPECT_EQ(PixelAt({}), black);
}

TEST_F(DrawingTest, CutsAFigureAlongALineFromSideToSide) {
    const auto make = [&](Vector2 at, Color color, std::vector<Vector2> corners) {
        auto made = SceneObject::Make("CutOut", canvas->Object())->Add<CutOut>();
        made->Object()->SetAt(at);
        made->Object()->SetSize({300, 400});
        made->color = color;
        made->corners = std::move(corners);
        return made;
    };
    // Corners are shares of the rectangle from its lower left. Of 400 units the left one stands at
    // 200, the window's middle, and the right one at 400, so the edge climbs from 0 to 200.
    const auto ground = make({}, redColor, {{0, 0}, {0, 0.5f}, {1, 1}, {1, 0}}); // rises by 200
    ground->Object()->SetAnchors({0, 0.5f}, {1, 0.5f});
    ground->Object()->SetSizeDelta({0, 400});
    // Its own corners give 16.7 at the left and 100 at the right, just the ground's line in a
    // window 360 wide. At 1280 the ground is 2560 units across and its line at -300 is 76.6, so
    // there the figure must follow the ground and not its corners.
    const auto figure = make({-150, 0}, greenColor, {{0, 0}, {0, 0.5417f}, {1, 0.75f}, {1, 0}});
    figure->along = ground->Object();
    for (const Vector2 window : {Vector2(360, 640), Vector2(1280, 640)}) {
        Screen::SetSize(window);
        Step();
        for (const float x : {-280.f, -150.f, -20.f}) {
            const float line = 100 + x * 200 / (window.x * 2);
            const auto pixel = [&](float y) { return Drawing::Shot().Row(int(320 - y / 2))[int((window.x + x) / 2)]; };
            EXPECT_EQ(pixel(line - 4), green) << window.x << " " << x;
            EXPECT_EQ(pixel(line + 4), black) << window.x << " " << x;
        }
    }
}

TEST_F(DrawingTest, RaisesSomebodySmallUntilTheFaceIsHighEnough) {
    const auto show = [&](const Ref<Image>& figure, float face) {
        figure->Object()->SetSize({200, 200});
        figure->face = 0.5f;
        figure->sprite = std::make_shared<Sprite>(Texture(Plain(10, 10)), SpriteBorder(), SpriteBorder(), face);
        // The sprite's face lies at 0.2 and is wanted at 0.5: 0.3 of 200 units is 60. Faces at 0.5
        // and 0.7 are high enough, and 0 leaves the picture where it is.
        const float up = face == 0.2f ? 60 : 0;
        for (const float y : {98.f, -98.f}) EXPECT_EQ(PixelAt({0, y + up}), white) << face << " " << y;
        for (const float y : {102.f, -102.f}) EXPECT_EQ(PixelAt({0, y + up}), black) << face << " " << y;
    };
    const auto image = MakeImage(canvas->Object(), {}, {});
    for (const float face : {0.f, 0.2f, 0.5f, 0.7f}) show(image, face);
    // Left active, it would show behind the cut-out and spoil the black places.
    image->Object()->SetActive(false);
    const auto cutOut = SceneObject::Make("CutOut", canvas->Object())->Add<CutOut>();
    // Corners up to 2 leave room above the rectangle, so that the raised picture, whose top comes
    // to 1.3 of the height, is not cut off.
    cutOut->corners = {{0, 0}, {0, 2}, {1, 2}, {1, 0}};
    for (const float face : {0.f, 0.2f, 0.5f, 0.7f}) show(cutOut, face);
}

TEST_F(DrawingTest, StretchesOnlyTheMiddleOfASlicedSprite) {
    auto framed = Plain(48, 48, green);
    for (int y = 16; y < 32; ++y) std::fill_n(framed->Row(y) + 16, 16, blue);
    framed->Changed();
    auto image = MakeImage(canvas->Object(), {}, {200, 100});
    // Borders of 16 keep their size, so green runs from -100 to -84 and the blue middle stretches
    // from there to 84.
    image->sprite = std::make_shared<Sprite>(framed, SpriteBorder{16, 16, 16, 16});
    for (float x : {-98, -92, 92, 98}) EXPECT_EQ(PixelAt({x, 0}), green) << x;
    for (float x : {-78, 0, 76}) EXPECT_EQ(PixelAt({x, 0}), blue) << x;

    // Half from the left leaves -100 to 0 across; half from the bottom leaves -50 to 0 in height.
    image->fillAmount = 0.5f;
    EXPECT_EQ(PixelAt({-78, 0}), blue);
    EXPECT_EQ(PixelAt({-2, 48}), green);
    EXPECT_EQ(PixelAt({2, 0}), black);
    image->fillFrom = FillFrom::bottom;
    EXPECT_EQ(PixelAt({98, -2}), green);
    EXPECT_EQ(PixelAt({0, 2}), black);
}

// Its corners are copied, and what lies between them is stretched.
TEST_F(DrawingTest, DrawsAFrameWithoutABreakWhereAFileHasPutIt) {
    Screen::SetSize({720, 1280});
    auto framed = Plain(24, 24, blue);
    for (int y = 0; y < 24; ++y) framed->Row(y)[2] = red;
    files->files = {{"Plate.png", framed->ToPng()}, {"Plate.slice", R"({"border": [8, 8, 8, 8]})"},
        {"Plate.template", R"({"rect": {"size": [101, 60]}, "Image": {"sprite": "Plate"}})"}}; // at half a pixel
    Resources::Load<Template>("Plate")->Make(canvas->Object());
    // The left edge falls on 360 - 50.5 = 309.5, and the red line stands two pixels further in.
    // Column 311 must hold it in full, as one run of 60 rows.
    EXPECT_EQ(RedLines(Drawing::Shot(), 311), (std::map<int, int>{{60, 1}}));
}

TEST_F(DrawingTest, DrawsLinesEquallyThickWhereverAFileHasPutThem) {
    std::string lines;
    for (int i = 0; i < 40; ++i)
        lines += fmt::format(R"({}{{"rect": {{"at": [0, {}], "size": [100, 1]}}, "Image": {{"color": "#FF0000"}}}})",
            i > 0 ? "," : "", i * 13);
    files->files = {{"Lines.template", R"({"rect": {}, "children": [)" + lines + "]}"}};
    Resources::Load<Template>("Lines")->Make(canvas->Object());
    // A unit is width / 720 pixels. At 360 that is a half and still draws one pixel; at 1080 it is
    // 1.5 and becomes 2. The map says how many lines have each thickness, so one odd line would
    // add an entry.
    for (auto [width, thickness] : {std::pair{360, 1}, {540, 1}, {562, 1}, {720, 1}, {1080, 2}}) {
        Screen::SetSize(Vector2(width, width * 16 / 9));
        Step();
        EXPECT_EQ(RedLines(Drawing::Shot(), width / 2), (std::map<int, int>{{thickness, 40}})) << width;
    }
}

TEST_F(DrawingTest, ShowsAShadowAroundTheRectangleOfItsPicture) {
    auto page = Plain(40, 40, green);
    // Blue fills columns 8 to 31 and rows 4 to 27. The shadow is given as left, bottom, right,
    // top, so 40 less 16 leaves 24 both ways.
    for (int y = 4; y < 28; ++y) std::fill_n(page->Row(y) + 8, 24, blue);
    files->files = {{"Plate.png", page->ToPng()}, {"Plate.slice", R"({"outside": [8, 12, 8, 4]})"}};
    auto image = MakeImage(canvas->Object(), {}, {});
    image->sprite = Resources::Load<Sprite>("Plate");
    image->TakeSizeOfSprite();
    EXPECT_EQ(image->Object()->Size(), Vector2(24, 24));
    for (Vector2 inside : {Vector2(-6, 0), {6, 0}, {0, 6}, {0, -6}}) EXPECT_EQ(PixelAt(inside), blue);
    for (Vector2 shadow : {Vector2(-18, 0), {18, 0}, {0, 15}, {0, -22}}) EXPECT_EQ(PixelAt(shadow), green);
    for (Vector2 beyond : {Vector2(-22, 0), {22, 0}, {0, 18}, {0, -26}}) EXPECT_EQ(PixelAt(beyond), black);
}

// Half a unit of the shadow becomes a pixel, above and below.
TEST_F(DrawingTest, KeepsAPictureInTheSizeInWhichItIsShown) {
    files->files = {{"Sign.png", Plain(92, 96)->ToPng()}, {"Sign.slice", R"({"outside": [4, 9, 4, 3]})"}};
    auto image = MakeImage(canvas->Object(), {}, {});
    image->sprite = Resources::Load<Sprite>("Sign");
    image->TakeSizeOfSprite();
    // Without its shadow the sign is 84 units high, 42 pixels. The 9 and 3 units of shadow become
    // 5 and 2 pixels, not 4.5 and 1.5: 49 in all, where halving 96 would give 48.
    EXPECT_EQ(image->sprite->Pixels()->Height(), 49);
    EXPECT_EQ(Drawing::Build().quads.at(0).picture, image->sprite->Pixels().get());
}

// What stands still is copied pixel by pixel, whatever its scale.
TEST_F(DrawingTest, PreparesPicturesForTheirSizeOnTheWindow) {
    auto image = MakeImage(canvas->Object(), {}, {60, 40});
    image->sprite = std::make_shared<Sprite>(Plain(60, 40));
    image->Object()->SetScale({1.5f, 1.5f, 1});
    const Quad first = Drawing::Build().quads.at(0);
    // 60 x 40 units, at scale 1.5 and half a pixel each, are 45 x 30 pixels. The first frame
    // stretches what it has; after a few frames at the same size, a picture of just that size is
    // used.
    EXPECT_FALSE(first.IsOnPixels());
    for (int frame = 0; frame < 2; ++frame) Drawing::Build();
    const Quad second = Drawing::Build().quads.at(0);
    EXPECT_TRUE(second.IsOnPixels());
    EXPECT_EQ(second.width, 45);
    EXPECT_EQ(second.height, 30);
    EXPECT_FALSE(Changes::drawing);
}

// Pictures may be denser than their units. A window that needs as many pixels gets just those.
TEST_F(DrawingTest, ShowsDensePicturesInTheirSizeAndWithAllTheirPixels) {
    // 1215 / 720 is 1.6875 pixels for a unit, and so is 54 / 32: each pixel of the file has one of
    // the window.
    Screen::SetSize({1215, 2160});
    auto page = Plain(54, 108, blue);
    files->files = {{"Face.png", page->ToPng()}, {"Face.slice", R"({"size": [32, 64]})"}, {"Frame.png", page->ToPng()},
        {"Frame.slice", R"({"size": [32, 64], "border": [8, 9, 10, 11]})"}, {"None.png", page->ToPng()},
        {"None.slice", R"({"size": [0, 64]})"}};
    auto image = MakeImage(canvas->Object(), {}, {});
    for (auto [sprite, size] : {std::pair(Resources::Load<Sprite>("Face"), Vector2(32, 64)),
             {Resources::Load<Sprite>("Frame"), Vector2(32, 64)},
             {std::make_shared<Sprite>(*Resources::Load<Texture>("Face")), Vector2(32, 64)}}) {
        image->sprite = sprite;
        image->TakeSizeOfSprite();
        EXPECT_EQ(image->Object()->Size(), size);
        int pixels = 0;
        for (const Quad& quad : Drawing::Build().quads) {
            EXPECT_EQ(quad.picture, sprite->Pixels().get());
            EXPECT_TRUE(quad.IsOnPixels());
            pixels += quad.width * quad.height;
        }
        // A piece of the bordered sprite left out or taken twice would change this sum.
        EXPECT_EQ(pixels, sprite->Pixels()->Width() * sprite->Pixels()->Height());
    }
    EXPECT_THROW(Resources::Load<Sprite>("None"), FatalError);
}

TEST_F(DrawingTest, MovesAPanelWithAllThatStandsOnIt) {
    Screen::SetSize({1080, 1920}); // 1.5 pixels for a unit
    auto panel = MakeImage(canvas->Object(), {}, {101, 60});
    for (Vector2 at : {Vector2(3, 0), {-7.3f, 5}, {11.4f, -8.1f}}) MakeImage(panel->Object(), at, {21, 20});
    std::vector<Vector2> first;
    for (int step = 0; step < 40; ++step) {
        // Each step is about a tenth of a pixel to the right and a sixth down. Rounded one by one,
        // the panel and its images would cross pixel borders at different steps.
        panel->Object()->SetAt({step * 0.07f, step * -0.11f});
        const auto& quads = Drawing::Build().quads;
        ASSERT_EQ(quads.size(), 4u);
        std::vector<Vector2> places;
        for (const Quad& quad : quads)
            places.push_back(Vector2(FirstPixel(quad.matrix.x) - FirstPixel(quads[0].matrix.x),
                FirstPixel(quad.matrix.y) - FirstPixel(quads[0].matrix.y)));
        if (step == 0) first = places;
        EXPECT_EQ(places, first) << step;
    }
}

TEST_F(DrawingTest, LeavesNoRowFreeBelowAPanel) {
    const auto panel = MakeImage(canvas->Object(), {}, {720, 101}, redColor)->Object();
    panel->SetAnchors({0.5f, 0}, {0.5f, 0});
    // Half of 101 is 50.5, so the lower edge stands exactly on the window's. The panel is 50.5
    // pixels high, and the odd half must not be lost at the last row, 639, which is looked at
    // here.
    panel->SetAt({0, 50.5f});
    EXPECT_EQ(PixelAt({0, -639}), red);
}

TEST_F(DrawingTest, SeesThroughItsCamera) {
    auto camera = SceneObject::Make("Camera")->Add<Camera>();
    canvas->camera = camera;
    auto image = MakeImage(canvas->Object(), {100, 0}, {50, 50}, redColor);
    EXPECT_EQ(PixelAt({100, 0}), red);
    EXPECT_EQ(camera->OrthographicSize(), 640);
    EXPECT_EQ(camera->ToScreen({100, -50, 0}), Vector3(230, 295, 0));
    EXPECT_EQ(Vector2(camera->ToWorld({230, 295, 10})), Vector2(100, -50));

    camera->Object()->SetPosition({100, 0, 0});
    EXPECT_EQ(PixelAt({0, 0}), red);
    camera->SetOrthographicSize(320);
    // Half the size shows things twice as large: this place is 20 pixels from the middle, now 20
    // units, and the image reaches 25.
    EXPECT_EQ(PixelAt({40, 0}), red);
    // The mask has a bit for each layer: 2 is layer 1 alone, so the image vanishes until it moves
    // there.
    camera->cullingMask = 2;
    EXPECT_EQ(PixelAt({0, 0}), black);
    image->Object()->SetLayer(1);
    EXPECT_EQ(PixelAt({0, 0}), red);
    camera->Object()->SetActive(false);
    EXPECT_EQ(PixelAt({0, 0}), black);
}

// A sprite needs no canvas; the main camera sees it where it stands.
TEST_F(DrawingTest, ShowsSpritesInTheWorld) {
    auto picture = SceneObject::Make("Unit")->Add<WorldPicture>();
    picture->Object()->SetPosition({100, 0, 7});
    picture->sprite = std::make_shared<Sprite>(Plain(40, 20, red));
    // The picture covers 80 to 120 across and -10 to 10 in height. With no camera yet, the view is
    // centred on 0, 0.
    EXPECT_EQ(PixelAt({84, 8}), red);
    EXPECT_EQ(PixelAt({84, 12}), black);
    EXPECT_EQ(PixelAt({116, -8}), red);
    SceneObject::Make("Camera")->Add<Camera>()->Object()->SetPosition({100, 50, -10});
    EXPECT_EQ(PixelAt({0, -50}), red);
    EXPECT_EQ(PixelAt({100, 0}), black);
}

// One of the old size is stretched until the new one is sure to stay.
TEST_F(DrawingTest, StretchesWhatHasJustChangedItsSize) {
    auto image = SceneObject::Make("Sky", canvas->Object())->Add<RawImage>();
    image->texture = std::make_shared<Texture>(Plain(100, 100));
    auto unit = SceneObject::Make("Unit")->Add<WorldPicture>();
    unit->sprite = std::make_shared<Sprite>(Plain(200, 200));
    const auto expectSizes = [](float size) {
        const auto& quads = Drawing::Build().quads;
        ASSERT_EQ(quads.size(), 2u);
        for (const Quad& quad : quads) {
            // The part taken must end with the picture, not a pixel past it. The matrix alone
            // makes up the difference, as in 1.49 * 100 = 149.
            EXPECT_EQ(quad.width, quad.picture->Width());
            EXPECT_EQ(quad.height, quad.picture->Height());
            EXPECT_FLOAT_EQ(quad.matrix.a * quad.width, size);
        }
    };
    image->Object()->SetSize({200, 200});
    expectSizes(100);
    Screen::SetSize({536, 954}); // 149 pixels of 100: 149 * (100 / 149.0f) is a little more
    expectSizes(149);
}

TEST_F(DrawingTest, DrawsACanvasIntoATexture) {
    auto camera = SceneObject::Make("Camera")->Add<Camera>();
    camera->target = std::make_shared<Texture>(std::make_shared<Picture>(360, 640));
    canvas->camera = camera;
    MakeImage(canvas->Object(), {}, {50, 50}, redColor);
    // A camera with a target draws into it and leaves the window black.
    EXPECT_EQ(PixelAt({}), black);
    EXPECT_EQ((*camera->target)->Pixels()->Row(320)[180], red);
    EXPECT_EQ((*camera->target)->Pixels()->Row(0)[0], 0u);
    auto other = MakeCanvas(1);
    other->camera = camera;
    MakeImage(other->Object(), {100, 0}, {50, 50}, greenColor);
    // Called for the drawing alone. The second canvas shares the camera and must add to the
    // texture without wiping the first.
    PixelAt({});
    EXPECT_EQ((*camera->target)->Pixels()->Row(320)[180], red);
    EXPECT_EQ((*camera->target)->Pixels()->Row(320)[230], green);

    // What shows the texture may lie below the canvas that is drawn into it.
    auto screen = SceneObject::Make("Screen", MakeCanvas(-1)->Object())->Add<RawImage>();
    screen->Object()->SetSize({400, 400});
    screen->texture = *camera->target;
    EXPECT_EQ(PixelAt({}), red);
    canvas->Object()->Child(0)->GetGraphic()->color = greenColor;
    // The new colour has to pass through the texture to the window within one frame, though the
    // canvas that shows it has the lower order.
    EXPECT_EQ(PixelAt({}), green);
}

TEST_F(DrawingTest, AnObjectHasOneGraphic) {
    auto image = MakeImage(canvas->Object(), {}, {100, 100});
    EXPECT_THROW(image->Object()->Add<RawImage>(), FatalError);
    image->Destroy();
    image->Object()->Add<RawImage>()->color = redColor;
    EXPECT_EQ(PixelAt({}), red);
}

TEST_F(DrawingTest, FadesAPictureAtTheEdgesThatItsMaterialNames) {
    auto image = MakeImage(canvas->Object(), {}, {100, 200});
    image->sprite = std::make_shared<Sprite>(Plain(100, 200));
    image->material = std::make_shared<Material>();
    for (auto [name, height] :
        {std::pair("_TopEnd", 1.0f), {"_TopStart", 0.75f}, {"_BottomStart", 0.25f}, {"_BottomEnd", 0.1f}})
        image->material->get()->SetNumber(name, height);
    // Heights run from 0 at the bottom to 1 at the top. 0.875 is halfway between 0.75 and 1, so
    // 128; 0.98 leaves 0.02 / 0.25 of 255, about 20. Neighbouring rows in the fades differ by
    // about 10 or 17, so an exact number cannot be asked for.
    auto brightness = [](float height) { return int(PixelAt({0, height * 200 - 100}) & 255); };
    EXPECT_NEAR(brightness(0.875f), 128, 8);
    EXPECT_NEAR(brightness(0.98f), 20, 8);
    EXPECT_EQ(brightness(0.5f), 255);
    EXPECT_NEAR(brightness(0.175f), 128, 8);
    EXPECT_EQ(brightness(0.08f), 0);
}

TEST_F(DrawingTest, ReadsSpritesAndAtlases) {
    auto page = Plain(20, 10, green);
    files->files = {{"Frame.png", page->ToPng()}, {"Frame.slice", R"({"border": [1, 2, 3, 4]})"},
        {"UI/Icons.atlas", R"({"sprites": ["Sword"]})"}, {"UI/Icons.sword.png", page->ToPng()},
        {"UI/Icons.sword.slice", R"({"size": [10, 5]})"}, {"Wide.png", page->ToPng()},
        {"Wide.slice", R"({"border": [15, 0, 15, 0]})"}, {"Broken.png", "no picture"},
        {"Lost.atlas", R"({"sprites": ["a"]})"}};
    EXPECT_EQ(Resources::Load<Sprite>("Frame")->Border(), (SpriteBorder{1, 2, 3, 4}));
    // The atlas lists Sword, while the file's name has it in small letters. The slice file gives a
    // size of 10 x 5 to 20 x 10 pixels, and Width and Height answer with that size.
    auto sword = Resources::Load<Atlas>("UI/Icons")->Find("Sword");
    ASSERT_TRUE(sword);
    EXPECT_EQ(sword->Width(), 10);
    EXPECT_EQ(sword->Height(), 5);
    EXPECT_EQ(Resources::Load<Atlas>("UI/Icons")->Find("shield"), nullptr);
    // A missing file gives null; one that is there but wrong throws. Wide has borders of 15 + 15
    // in 20 pixels, and Lost names a sprite without a picture.
    EXPECT_EQ(Resources::Load<Sprite>("Missing"), nullptr);
    for (const char* damaged : {"Wide", "Broken"})
        EXPECT_THROW(Resources::Load<Sprite>(damaged), FatalError) << damaged;
    EXPECT_THROW(Resources::Load<Atlas>("Lost"), FatalError);
}

// A face in another mood: its file has two places of it, one below the other.
TEST_F(DrawingTest, ReadsWhatAPictureChangesOfAnother) {
    Screen::SetSize({720, 1280});
    auto changes = Plain(10, 12, red);
    std::fill_n(changes->Row(8), 10, green);
    changes->Changed();
    // A place is x, y, width, height and the row of the changes where its pixels begin. The first
    // puts red rows 4 to 6 on columns 2 to 6 of rows 1 to 3, the second a green pixel in the last
    // corner.
    const std::string face = R"({"over": "face", "places": [[2, 1, 5, 3, 4], [19, 9, 1, 1, 8]]})";
    const auto wrong = [](const char* place) { return fmt::format(R"({{"over": "face", "places": [{}]}})", place); };
    files->files = {{"Cast/face.png", Plain(20, 10, blue)->ToPng()}, {"Cast/face_shy.png", changes->ToPng()},
        {"Cast/face_shy.slice", face}, {"Cast/far.png", changes->ToPng()},
        {"Cast/far.slice", wrong("[16, 0, 5, 1, 0]")}, {"Cast/low.png", changes->ToPng()},
        {"Cast/low.slice", wrong("[0, 0, 1, 2, 11]")}, {"Cast/lost.png", changes->ToPng()},
        {"Cast/lost.slice", R"({"over": "nobody"})"}};
    const auto picture = Resources::Load<Sprite>("Cast/face_shy")->Pixels();
    EXPECT_EQ(picture->Width(), 20);
    for (auto [x, y, color] : {std::tuple(1, 1, blue), {2, 1, red}, {6, 3, red}, {7, 3, blue}, {6, 4, blue},
             {19, 8, blue}, {19, 9, green}, {18, 9, blue}})
        EXPECT_EQ(picture->Row(y)[x], color) << x << ", " << y;
    // The place in far would end at 21 of 20 columns, low needs row 12 where 11 is the last, and
    // lost names a picture that does not exist.
    for (const char* damaged : {"Cast/far", "Cast/low", "Cast/lost"})
        EXPECT_THROW(Resources::Load<Sprite>(damaged), FatalError) << damaged;
}

TEST_F(DrawingTest, RepeatsAndShiftsATexture) {
    auto halves = Plain(20, 20, red);
    for (int y = 0; y < 20; ++y) std::fill_n(halves->Row(y) + 10, 10, blue);
    halves->Changed();
    auto image = SceneObject::Make("Sky", canvas->Object())->Add<RawImage>();
    image->Object()->SetSize({80, 80});
    image->texture = std::make_shared<Texture>(halves);
    // Two copies share 80 units: red from -40, blue from -20, red again from 0, blue from 20.
    image->repeat = Vector2(2, 1);
    EXPECT_EQ(PixelAt({-30, 0}), red);
    EXPECT_EQ(PixelAt({-10, 0}), blue);
    EXPECT_EQ(PixelAt({10, 0}), red);
    image->material = std::make_shared<Material>();
    // Half a copy is 20 units, so red and blue change places.
    image->material->get()->SetOffset("_MainTex", {0.5f, 0});
    EXPECT_EQ(PixelAt({-30, 0}), blue);
    EXPECT_EQ(PixelAt({30, 0}), red);
}
