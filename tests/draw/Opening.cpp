// Large pictures take longer to read, and to bring to the window's size, than a frame may last.
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Image.h"
#include "harness/SceneTest.h"

#include <atomic>
#include <thread>

namespace {
// Its field takes a template by name from the scene file, so reading a scene leads on to a second
// file and to the picture named there.
struct Shelf : Component {
    FIELDS(Component, row)
    Shared<Template> row;
};
CLASS(Shelf)

struct Watching : TextFiles {
    // Reads can come from several threads at once, so the counts are atomic. The thread that makes
    // the object counts as the main one.
    std::atomic<int> onMainThread = 0, inBackground = 0;
    std::thread::id main = std::this_thread::get_id();
    std::optional<std::string> Read(const std::string& path) override {
        // Scene and template files pass uncounted.
        if (path.ends_with(".png")) ++(std::this_thread::get_id() == main ? onMainThread : inBackground);
        return TextFiles::Read(path);
    }
};

struct OpeningTest : SceneTest {
    Shared<Watching> watching = std::make_shared<Watching>();

    void SetUp() override {
        SceneTest::SetUp();
        Screen::SetSize({360, 640}); // half a pixel for each unit
        auto picture = std::make_shared<Picture>(60, 40);
        picture->Changed();
        for (const char* name : {"Sky", "Star", "Moon", "Cloud"})
            watching->files[std::string("UI/") + name + ".png"] = picture->ToPng();
        Resources::SetBuiltIn(watching);
        Background::SetThreaded(true);
    }
    void TearDown() override {
        // Finish comes first, so that no background reading is still under way when the base class
        // takes the scene down.
        Background::Finish();
        SceneTest::TearDown();
    }
};
} // namespace

TEST_F(OpeningTest, ReadsWhatASceneAndItsTemplatesNameInTheBackground) {
    watching->files["Night.scene"] = R"(
        { "name": "Night", "Image": { "sprite": "UI/Sky" }, "Shelf": { "row": "Row" }, "children": [
            { "name": "Star", "Button": {"pressed": "UI/Star"}, "RawImage": { "texture": "UI/Moon" } } ] })";
    watching->files["Row.template"] = R"({ "name": "Row", "Image": { "sprite": "UI/Cloud" } })";
    auto load = SceneLoad::Start("Night");
    while (!load->IsDone()) {
        Resources::FreeUnused(); // may come at any time
        Step();
    }
    ASSERT_TRUE(Scenes::Find("Night/Star"));
    EXPECT_TRUE(Scenes::Find("Night")->Get<Shelf>()->row->Make()->Get<Image>()->sprite);
    // Sky, Star and Moon come from the scene, Cloud from the template that the shelf names: four
    // pictures, each read once.
    EXPECT_EQ(watching->inBackground, 4);
    EXPECT_EQ(watching->onMainThread, 0);
}

TEST_F(OpeningTest, StretchesAPictureUntilItsSizeIsMade) {
    auto image = SceneObject::Make("Canvas")->Add<Canvas>()->Object()->Add<Image>();
    image->sprite = Resources::Load<Sprite>("UI/Sky");
    // At first the quad stretches the sprite's own picture. The loop hands over finished
    // background work until a picture of 360, the window's width, takes its place.
    EXPECT_EQ(Drawing::Build().quads.at(0).picture, image->sprite->Pixels().get());
    while (Drawing::Build().quads.at(0).width != 360) Background::Deliver();
    EXPECT_TRUE(Drawing::Build().quads.at(0).IsOnPixels());
    Screen::SetSize({720, 1280});
    EXPECT_EQ(Drawing::Shot().Width(), 720); // a picture of the frame waits for all sizes
    EXPECT_EQ(Drawing::Build().quads.at(0).width, 720);
}
