// Sizes and places that follow from others.
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "harness/SceneTest.h"

#include <cmath>
#include <fmt/format.h>

#include "engine/ui/AspectRatioFitter.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LineLayout.h"

namespace {
// Letters of 10 x 20, broken at the width.
class Letters : public Graphic {
public:
    int count = 0;
    void Draw(Painter&) override {}
    // Width 200 and count 45 give 20 letters in a line and 3 lines, so 200 x 60. A count below
    // what fits narrows the result: 5 letters take 50 x 20. The width must be at least 10 and the
    // count at least 1, as the letters in a line are the divisor.
    Vector2 PreferredSize(float width) override {
        float inLine = std::min(std::floor(width / 10), float(count));
        return {inLine * 10, std::ceil(float(count) / inLine) * 20};
    }
};
CLASS(Letters)

struct Layouts : SceneTest {
    Ref<SceneObject> top;
    void SetUp() override {
        SceneTest::SetUp();
        top = Make("top", {300, 400});
    }
    void TearDown() override {
        top->Destroy();
        SceneTest::TearDown();
    }
    static Ref<SceneObject> Make(std::string name, Vector2 size, Ref<SceneObject> parent = nullptr) {
        auto object = SceneObject::Make(std::move(name), parent);
        object->SetSize(size);
        return object;
    }
    // Upper left corner, counted from that of the parent, and size: "0,0 100x50".
    static std::string Place(const Ref<SceneObject>& object) {
        // Rectangles count from each object's pivot with y upwards, so the position is added and y
        // is turned round against the parent's upper edge. The result does not depend on the
        // pivot. The object must have a parent.
        Rect around = object->Parent()->Rectangle(), own = object->Rectangle();
        Vector3 at = object->Position();
        return fmt::format(
            "{},{} {}x{}", at.x + own.x - around.x, around.Max().y - at.y - own.Max().y, own.width, own.height);
    }
    static std::string Places(const Ref<SceneObject>& parent) {
        std::string all;
        for (size_t i = 0; i < parent->ChildCount(); ++i)
            if (parent->Child(i)->IsActiveSelf()) all += (all.empty() ? "" : "; ") + Place(parent->Child(i));
        return all;
    }
};
} // namespace

TEST_F(Layouts, LineUpTheChildrenThatAreShown) {
    auto list = top->Add<VerticalLayout>();
    // Left, top, right, bottom. The first child starts at 10,20 and the next one at 20 + 50 + 5 =
    // 75.
    list->padding = Padding{10, 20, 30, 40};
    list->spacing = 5;
    auto a = Make("a", {100, 50}, top), b = Make("b", {60, 30}, top), c = Make("c", {60, 10}, top);
    // Another pivot than its siblings', which must not shift where the layout puts it.
    b->SetPivot({0, 1});
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "10,20 100x50; 10,75 60x30; 10,110 60x10");
    a->SetActive(false);
    c->SetFirst();
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "10,20 60x10; 10,35 60x30");
    // Middle and bottom: of 300 - 10 - 30 = 260 a width of 60 leaves 200, half of it on the left,
    // so x is 110. The two rows with their spacing take 45 and end at 400 - 40 = 360, so y is 315.
    list->align = Vector2{0.5f, 0};
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "110,315 60x10; 110,330 60x30");
    c->Destroy();
    Step();
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "110,330 60x30");
    top->Find("b")->Destroy();
    Step();
    // A layout that has lost all its children must still get through a pass.
    LayoutPart::Update();
}

TEST_F(Layouts, ShareWhatIsLeft) {
    top->Add<HorizontalLayout>()->spacing = 10;
    Make("fixed", {50, 50}, top);
    auto one = Make("one", {999, 50}, top)->Add<LayoutElement>(), two = Make("two", {0, 50}, top)->Add<LayoutElement>();
    // 300 less the fixed 50 and two gaps of 10 leaves 230. The minimum of 20 is taken first, and
    // the other 210 are shared 1 to 2: 20 + 70 = 90 and 140. The 999 that the object had before
    // counts for nothing.
    one->flexibleWidth = 1;
    one->minWidth = 20;
    two->flexibleWidth = 2;
    two->flexibleHeight = 1;
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "0,0 50x50; 60,0 90x50; 160,0 140x400");
    // The minimum holds even past the parent's edge, and the other part gets 0, not a negative
    // width.
    one->minWidth = 400; // nothing is left
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "0,0 50x50; 60,0 400x50; 470,0 0x400");
}

TEST_F(Layouts, FillGrids) {
    auto grid = top->Add<GridLayout>();
    grid->cell = Vector2{90, 50};
    // Three cells and two gaps take 270 + 30 = 300, exactly the width, so a third cell must still
    // fit. The fitter then sets the height to 50 + 10 + 50 = 110.
    grid->spacing = Vector2{15, 10};
    for (int i = 0; i < 4; ++i) Make("cell", {1, 1}, top);
    top->Add<ContentSizeFitter>();
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "0,0 90x50; 105,0 90x50; 210,0 90x50; 0,60 90x50");
    EXPECT_EQ(top->Size(), (Vector2{300, 110}));
    grid->columns = 2;
    LayoutPart::Update();
    EXPECT_EQ(Places(top), "0,0 90x50; 105,0 90x50; 0,60 90x50; 105,60 90x50");
}

// A list of texts that fill its width and break: one pass gives all heights.
TEST_F(Layouts, AreRightAfterOnePass) {
    auto content = Make("content", {0, 0}, top);
    content->SetAnchors({0, 1}, {1, 1});
    content->SetPivot({0.5f, 1});
    content->Add<VerticalLayout>();
    content->Add<ContentSizeFitter>();
    auto row = Make("row", {0, 0}, content);
    row->SetAnchors({0, 1}, {1, 1});
    auto inRow = row->Add<HorizontalLayout>();
    inRow->padding = Padding{0, 5, 0, 5};
    row->Add<ContentSizeFitter>();
    Make("icon", {100, 30}, row);
    auto text = Make("text", {0, 0}, row);
    // Stretched across the row by its anchors, the text takes the width that the icon leaves, 300
    // - 100 = 200.
    text->SetAnchors({0, 0}, {1, 0});
    text->Add<Letters>()->count = 45;
    text->Add<ContentSizeFitter>();
    Make("last", {300, 10}, content);

    // Widths have to be settled from the outside in before heights can follow from the inside out:
    // 45 letters at width 200 make 3 lines or 60, the row adds 10 of padding, and the content adds
    // the last 10 to make 80.
    LayoutPart::Update();
    EXPECT_EQ(Places(row), "0,5 100x30; 100,5 200x60");
    EXPECT_EQ(Places(content), "0,0 300x70; 0,70 300x10");
    EXPECT_EQ(Place(content), "0,0 300x80");
    // The sizes set during the pass must not ask for another one.
    EXPECT_FALSE(Changes::layout);

    // The text now gets 100, so it breaks into 5 lines of 20. The row becomes 110 high and the
    // content 120.
    top->SetSize({200, 400});
    LayoutPart::Update();
    EXPECT_EQ(Places(row), "0,5 100x30; 100,5 100x100");
    EXPECT_EQ(Place(content), "0,0 200x120");
}

TEST_F(Layouts, KeepTheirMinimumWhateverTheyShow) {
    top->Add<VerticalLayout>();
    auto text = Make("text", {100, 0}, top);
    auto letters = text->Add<Letters>();
    text->Add<ContentSizeFitter>();
    text->Add<LayoutElement>()->minHeight = 50;
    Make("last", {100, 10}, top);
    // 5 letters need one line of 20, so the minimum of 50 wins. 45 letters at width 100 need 5
    // lines, and their 100 exceeds it.
    for (auto& [count, places] : {std::pair(5, "0,0 100x50; 0,50 100x10"), {45, "0,0 100x100; 0,100 100x10"}}) {
        letters->count = count;
        // The count is a plain field that tells the layout nothing, so the change is announced by
        // hand.
        Changes::layout = true;
        LayoutPart::Update();
        EXPECT_EQ(Places(top), places);
    }
}

TEST_F(Layouts, FollowATextUpToTheWidestThatFits) {
    auto text = Make("text", {0, 20}, top);
    auto letters = text->Add<Letters>();
    auto fitter = text->Add<ContentSizeFitter>();
    fitter->width = true;
    fitter->height = false;
    fitter->widest = 120;
    // 5 letters take their 50, while 45 would take 450 and stop at the widest.
    for (auto& [count, width] : {std::pair(5, 50), {45, 120}}) {
        letters->count = count;
        Changes::layout = true;
        LayoutPart::Update();
        EXPECT_EQ(text->Size().x, width);
    }
}

TEST_F(Layouts, CoverTheParent) {
    auto picture = Make("picture", {1, 1}, top);
    auto fitter = picture->Add<AspectRatioFitter>();
    // Width by height. To cover 300 x 400 the height decides, giving 800 x 400, and the 500 too
    // many are split between both sides. With 0.5 below, the width decides and gives 300 x 600.
    fitter->ratio = 2;
    LayoutPart::Update();
    EXPECT_EQ(Place(picture), "-250,0 800x400");
    fitter->ratio = 0.5f;
    LayoutPart::Update();
    EXPECT_EQ(Place(picture), "0,-100 300x600");
    // Raises the height from 600 to 700, and the ratio makes the width 350.
    fitter->least = 700;
    LayoutPart::Update();
    EXPECT_EQ(Place(picture), "-25,-150 350x700");
    // Moves the picture 10 to the right and up by only 150 of the 200: at -300 its lower edge has
    // reached 400, the parent's own, and any further would leave a gap.
    fitter->shift = Vector2(10, 200);
    LayoutPart::Update();
    EXPECT_EQ(Place(picture), "-15,-300 350x700") << "still covers it";
}

TEST_F(Layouts, KeepAScreenTogetherInAWideWindow) {
    files->files["Screen.template"] = R"({ "name": "Screen", "Canvas": {}, "children": [
        { "name": "Place", "rect": { "size": [100, 100] }, "AspectRatioFitter": { "ratio": 1 } },
        { "name": "List", "rect": { "anchor": "fill" }, "VerticalLayout": { "align": [1, 1] },
          "children": [{ "name": "Row", "rect": { "size": [300, 50] } }] },
        { "name": "Strip", "rect": { "anchor": "fill bottom", "size": [0, 120] }, "Image": {},
          "children": [
            { "name": "Back", "rect": { "anchor": "left", "at": [16, 0], "size": [100, 50] }, "Image": {} },
            { "name": "Shade", "rect": { "anchor": "fill", "at": [50, 0] } },
            { "name": "Panel", "rect": { "anchor": "fill", "margins": [20, 0, 10, 0] },
              "children": [{ "name": "All", "rect": { "anchor": "fill" } }] }
          ] }
        ] })";
    const auto screen = Resources::Load<Template>("Screen")->Make(nullptr);
    // Edges in units. Both windows are 1280 units high, and they are 720 and 2560 wide. Place,
    // Strip and Shade spread with the window, while the row in List, Back and Panel keep to the
    // 720 in the middle, so their edges are the same in both.
    const struct {
        const char* path;
        int left, right, leftInWide, rightInWide; // from the middle
    } parts[] = {
        {"Place", -640, 640, -1280, 1280},
        {"List/Row", 60, 360, 60, 360},
        {"Strip", -360, 360, -1280, 1280},
        {"Strip/Back", -344, -244, -344, -244},
        {"Strip/Shade", -310, 410, -1230, 1330},
        {"Strip/Panel", -340, 350, -340, 350},
        {"Strip/Panel/All", -340, 350, -340, 350},
    };
    for (const Vector2 window : {Vector2(360, 640), Vector2(1280, 640)}) {
        Screen::SetSize(window);
        Step();
        LayoutPart::Update();
        const bool isWide = window.x > window.y;
        for (auto& part : parts) {
            const auto object = screen->Find(part.path);
            const Rect own = object->Rectangle();
            EXPECT_EQ(object->ToWorld(own.Min()).x, isWide ? part.leftInWide : part.left) << part.path << isWide;
            EXPECT_EQ(object->ToWorld(own.Max()).x, isWide ? part.rightInWide : part.right) << part.path << isWide;
        }
        // 170 pixels are 340 units left of the middle, inside Back's -344 to -244. The pixel at
        // the far left misses Back and finds the Strip behind it.
        const float middle = window.x / 2, low = 30; // pixels, half as many as units
        EXPECT_EQ(Drawing::GraphicAt({middle - 170, low})->Object()->Name(), "Back") << "is seen where it stands";
        EXPECT_EQ(Drawing::GraphicAt({1, low})->Object()->Name(), "Strip");
    }
    const auto shade = screen->Find("Strip/Shade");
    shade->SetSize({500, 120});
    EXPECT_EQ(shade->Size().x, 500) << "from side to side no longer";
    // The size outlasts the test, so it is set back. The screen has no parent and would not go
    // with top in TearDown, so it is destroyed here.
    Screen::SetSize({720, 1280});
    screen->Destroy();
}
