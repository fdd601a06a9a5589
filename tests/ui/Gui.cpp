/*
 * Checks the immediate-mode Gui calls that small components make in OnGuiPass, which turn into
 * scene objects under a top object named "Gui". Each Frame plays one whole round of input, layout,
 * pass and drawing, and the results are read from the components' own fields, from Input and from
 * the objects under that top object. TearDown looks that object up by name and destroys it after
 * the base class has cleaned up.
 */
#include "engine/ui/Gui.h"
#include "input/Fixture.h"

#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/ui/LayoutPart.h"

#include <cmath>

namespace {
class Notice : public Component {
public:
    bool isOpen = true, canClose = true;
    Vector2 scrolled;
    void OnGuiPass() override {
        if (!isOpen) return;
        Gui::Box({36, 64, 648, 1152});
        // The offset goes in and comes back through a member, so it lasts from frame to frame and
        // the test can overwrite it. Items up to EndScrollView count from the view's corner, not
        // the screen's.
        scrolled = Gui::BeginScrollView({36, 64, 648, 1152}, scrolled, {648, 3000});
        if (Gui::Button({260, 10, 128, 30}, "OK", canClose)) isOpen = false;
        float y = 50;
        for (std::string line : {"通信に失敗しました。もう一度お試しください。", "<b>plain</b>"}) {
            float height = Gui::LabelHeight(line, 200);
            Gui::Label({0, y, 200, height}, line);
            y += height;
        }
        Gui::EndScrollView();
        Gui::Box({0, 0, 100, 30}, "fps:60");
    }
};
CLASS(Notice)

class Broken : public Component {
public:
    // Throws with its scroll view still open and with NaN among its places and sizes, so the test
    // can see whether Note is still placed as usual.
    void OnGuiPass() override {
        const float none = std::nanf("");
        Gui::BeginScrollView({none, 0, 100, none}, {none, none}, {100, none});
        Gui::Box({none, none, none, 10});
        throw FatalError("broken");
    }
};
CLASS(Broken)
class Note : public Component {
public:
    void OnGuiPass() override { Gui::Box({10, 20, 100, 30}, "seen"); }
};
CLASS(Note)

struct GuiTest : InputTest {
    void Frame(std::vector<RawInput> inputs = {}) {
        InputTest::Frame(std::move(inputs));
        // Layout runs both before and after the pass, because the pass may change what there is to
        // lay out and Build needs the final places.
        LayoutPart::Update();
        Gui::Pass();
        Scenes::Sweep();
        LayoutPart::Update();
        Drawing::Build();
    }
    void TearDown() override {
        InputTest::TearDown();
        if (auto top = Scenes::Find("Gui")) top->Destroy();
        Step();
    }
};
} // namespace

TEST_F(GuiTest, CoversTheScreenAndTakesTouches) {
    auto notice = screen->Add<Notice>();
    Frame();
    Frame();
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_FALSE(Changes::drawing) << "nothing changes from frame to frame";
    EXPECT_FLOAT_EQ(Gui::LabelHeight("通信に失敗しました。", 100), 2 * Gui::LabelHeight("通信", 100));

    notice->canClose = false;
    // Touches count y from the bottom. 90 below the top edge lies within the button, which covers
    // 64 + 10 = 74 to 104.
    Frame({Down(360, 1280 - 90)});
    Frame({Up(360, 1280 - 90)});
    Frame();
    EXPECT_TRUE(notice->isOpen);
    notice->canClose = true;
    Frame({WheelInput{{360, 600}, {0, -1}}});
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_NEAR(notice->scrolled.y, 100, 0.1f);
    // Scrolled by 100, the button at 10 to 40 would lie above the view, out of reach of the touch
    // below.
    notice->scrolled.y = 0;
    Frame();
    Frame({Down(360, 1280 - 90)});
    Frame({Up(360, 1280 - 90)});
    // isOpen is read only at the start of OnGuiPass, so the pass that closes the notice still
    // issues its remaining items. They are gone one pass later.
    Frame();
    EXPECT_FALSE(notice->isOpen);
    EXPECT_FALSE(Input::ObjectAt({360, 640}));
}

TEST_F(GuiTest, CountsFromTheCornerOfAnyWindow) {
    screen->Add<Note>();
    for (const Vector2 window : {Vector2(1920, 1080), Vector2(720, 1280)}) {
        Screen::SetSize(window);
        Frame();
        Frame();
        const auto top = Scenes::Find("Gui");
        const Vector2 corner = top->Get<Canvas>()->ToScreen(top->ToLocal(top->Child(0)->WorldPosition()));
        EXPECT_NEAR(corner.x, 10, 0.01f) << window.x;
        EXPECT_NEAR(corner.y, window.y - 20, 0.01f) << window.x;
    }
}

TEST_F(GuiTest, AnItemThatFailsSpoilsNoOther) {
    screen->Add<Broken>();
    screen->Add<Note>();
    Frame();
    Frame();
    for (auto& error : Errors()) EXPECT_EQ(error, "broken");
    auto top = Scenes::Find("Gui");
    ASSERT_EQ(top->ChildCount(), 2u);
    EXPECT_EQ(top->Child(1)->At(), Vector2(10, -20));
    std::vector<Ref<SceneObject>> all{top->Child(0)};
    // Walks the whole tree by index, because push_back may move the vector's storage. One sum is
    // enough, as a single NaN or infinity makes all of it not finite.
    for (size_t i = 0; i < all.size(); ++i) {
        EXPECT_TRUE(std::isfinite(all[i]->At().x + all[i]->At().y + all[i]->Size().x + all[i]->Size().y));
        for (size_t k = 0; k < all[i]->ChildCount(); ++k) all.push_back(all[i]->Child(k));
    }
}
