#include "PlayTest.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/SceneWalk.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "engine/net/HttpRequest.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/BundleCache.h"
#include "engine/text/Text.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "home/top/HomeTopScene.h"
#include "server/save/UserSaveData.h"

#include <future>

using namespace Game;

// The game and its server live in the time zone of its players.
static std::vector<std::string> WholeGame(std::vector<std::string> options) {
    setenv("TZ", "JST-9", 1);
    options.insert(options.end(), {"--tables", "build/content/server"});
    return options;
}

PlayTest::PlayTest(std::vector<std::string> options) : ClientTest(WholeGame(std::move(options))) {
    if (!std::getenv("FILM")) Screen::SetSize({360, 640}); // small pictures load sooner
}

void PlayTest::SetUp() {
    const std::string store = folder.path / "store";
    Settings::Read("", {"--content-host", server.address, "--store-folder", store, "--store-fault", "none"});
    server.Change(R"({"skip_tutorial": true, "greets": false, "now": ")" + today + R"(", "store_key": ")" + store +
                  R"(/key.pub"})");
    Vector2 size = Screen::Size();
    if (const char* wish = std::getenv("FILM_SIZE"); wish && ReadSetting(wish, size)) Screen::SetSize(size);
    Start();
}

void PlayTest::TearDown() {
    if (HasFailure()) {
        const std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
        WriteFile("build/" + name + ".png", Shot().ToPng());
        std::printf("What was to be seen: build/%s.png\n", name.c_str());
    }
    ClientTest::TearDown();
}

void PlayTest::Start(const std::string& device) {
    GameLoop::End();
    GameLoop::Start("build/content/builtin", "Splash");
    HttpRequest::DelayAnswers(LateAnswers());
    SetNow(today);
    std::filesystem::create_directories(folder.path / device);
    UserSaveData::Open(folder.path / device);
    BundleCache::Open(bundles);
    BundleCache::SetLimit(500'000'000); // those of older content go
    ASSERT_TRUE(Reads("タップしてスタート"));
}

// With other words beside them: those in the smallest part of the screen that has both, as a row of a list.
static std::vector<Ref<Text>> TextsThatSay(const std::string& words, const std::string& beside = "") {
    auto found = Scenes::FindAll<Text>();
    std::erase_if(found, [&](auto& text) { return *text->text != words; });
    if (beside.empty()) return found;
    for (auto& other : TextsThatSay(beside))
        for (auto part = other->Object()->Parent(); part; part = part->Parent()) {
            std::vector<Ref<Text>> inside;
            std::ranges::copy_if(
                found, std::back_inserter(inside), [&](auto& text) { return text->Object()->IsBelow(*part); });
            if (!inside.empty()) return inside;
        }
    return {};
}

// What takes a tap on one of them.
static Ref<SceneObject> TakesTap(const std::vector<Ref<Text>>& texts) {
    for (auto& text : texts) {
        const auto front = Input::ObjectAt(Canvas::MiddleOf(*text->Object()));
        if (front && (text->Object() == front || text->Object()->IsBelow(*front))) return front;
    }
    return nullptr;
}

Ref<SceneObject> PlayTest::Reachable(const std::string& words, const std::string& beside) {
    return TakesTap(TextsThatSay(words, beside));
}

static size_t SizeOf(const SceneObject& object) {
    size_t count = 1;
    for (size_t i = 0; i < object.ChildCount(); ++i) count += SizeOf(*object.Child(i));
    return count;
}

size_t PlayTest::SceneObjects() {
    size_t count = 0;
    for (auto& top : Scenes::Tops()) count += SizeOf(*top);
    return count;
}

// A turn of the wheel towards what stands above or below what its list shows.
static std::optional<WheelInput> WheelTowards(const SceneObject& object) {
    const auto list = object.GetAbove<ScrollView>();
    if (!list || !list->content) return std::nullopt;
    const auto view = list->content->Parent();
    const Vector2 middle = Canvas::MiddleOf(*view);
    const float way = view->ToLocal(object.WorldPosition()).y - view->Rectangle().Center().y;
    const auto front = Input::ObjectAt(middle);
    if (std::abs(way) < view->Size().y / 2 || !front) return std::nullopt;
    if (front != list->Object() && !front->IsBelow(*list->Object())) return std::nullopt; // it lies behind something
    return WheelInput{middle, {0, way > 0 ? 3.f : -3.f}};
}

// Why nobody can tap one of them.
static std::string Obstacle(const std::vector<Ref<Text>>& texts) {
    std::string all = texts.empty() ? " stands nowhere" : " lies behind";
    for (auto& text : texts)
        if (const auto front = Input::ObjectAt(Canvas::MiddleOf(*text->Object()))) all += " " + front->Path();
    return all;
}

bool PlayTest::ScrollsTo(const SceneObject& object) {
    const auto turn = WheelTowards(object);
    if (!turn) return false;
    Send(*turn);
    Pause(0.4f);
    return true;
}

bool PlayTest::Reaches(const std::string& words, const std::string& beside) {
    const auto texts = TextsThatSay(words, beside);
    if (TakesTap(texts)) return true;
    for (auto& text : texts)
        if (ScrollsTo(*text->Object())) break;
    return false;
}

void PlayTest::Choose(const std::string& words, const std::string& beside) {
    const auto reached = WaitUntil([&] { return Reaches(words, beside); });
    Pause(0.6f); // windows grow, and he looks at them
    const auto object = Reachable(words, beside);
    ASSERT_TRUE(reached && object) << words << Obstacle(TextsThatSay(words, beside));
    Film(words);
    desktop ? Do(desktop->Click(ScreenPointOf(*object))) : Tap(*object);
}

void PlayTest::Write(const std::string& field, const std::string& text) {
    Choose(field);
    if (desktop) return Do(Desktop::Type(text));
    Type(text);
}

void PlayTest::OpenWindow() {
    desktop = std::make_unique<Desktop>();
    window = desktop->window.get();
}

// Code took the picture away, or never filled what waits for one: an image that its file gives neither a picture nor a
// colour, or the icon that stands for any unit.
std::string PlayTest::LostPictures() {
    std::string paths;
    const auto standIn = Resources::Load<Sprite>("UI/Symbol/Unknown");
    const auto look = [&](Graphic& graphic, const View& view) {
        const auto* image = dynamic_cast<const Image*>(&graphic);
        const bool isSeen = view.alpha > 0 && graphic.color->a > 0 && !view.Around().And(view.clip).IsEmpty();
        if (!image || !isSeen) return;
        const auto& sprite = image->sprite;
        if (sprite ? sprite.Get() == standIn : sprite.IsEmptied() || *image->color == Color())
            paths += image->Object()->Path() + "\n";
    };
    for (auto& root : SceneWalk::Roots()) SceneWalk::Through(root, Screen::Size(), look);
    return paths;
}

// Letters that run over the frame in which their text begins, as when it got longer than its row: the paths and texts.
static std::string SpilledTexts() {
    std::string found;
    const auto look = [&](Graphic& graphic, const View& view) {
        auto* text = dynamic_cast<Text*>(&graphic);
        if (!text || text->text->empty() || view.alpha == 0) return;
        const SceneObject& place = *text->Object();
        auto frame = place.Parent();
        const auto hasPicture = [](const SceneObject& object) {
            const auto image = object.Get<Image>();
            return image && image->sprite;
        };
        while (frame && !hasPicture(*frame) && !frame->Get<ScrollView>()) frame = frame->Parent();
        if (!frame || frame->Get<ScrollView>()) return; // a long text scrolls
        const Rect room = frame->Rectangle(), own = place.Rectangle(), letters = text->Layout().Bounds();
        const auto isInside = [&](float x, float y) { // from the upper left corner of the text
            return room.Contains(frame->ToLocal(place.ToWorld(Vector3(own.x + x, own.y + own.height - y, 0))));
        };
        const auto& lines = text->Layout().Lines();
        const float middle =
            letters.y + lines.front().Height() / 2; // of the first line, which alone is higher than it looks
        const float bottom = lines.size() > 1 ? letters.y + letters.height : middle;
        if (isInside(letters.x, middle) && !isInside(letters.x + letters.width, bottom))
            found += place.Path() + ": " + *text->text + "\n";
    };
    for (auto& root : SceneWalk::Roots()) SceneWalk::Through(root, Screen::Size(), look);
    return found;
}

// Controls that reach beyond the window, though no list has moved them there: the paths.
static std::string CutControls() {
    std::string found;
    if (Tween::Count() > 0) return found; // what slides in begins there
    const Box window{0, 0, int(Screen::Size().x), int(Screen::Size().y)};
    const auto look = [&](Graphic& graphic, const View& view) {
        const Box around = view.Around();
        const bool isCut = view.clip == window && around.And(window) != around;
        if (isCut && view.alpha > 0 && view.takesTouches && graphic.Object()->Get<Selectable>())
            found += graphic.Object()->Path() + "\n";
    };
    for (auto& root : SceneWalk::Roots()) SceneWalk::Through(root, Screen::Size(), look);
    return found;
}

// Rows of lists that reach below the scroll bar: the paths.
static std::string BarsOverRows() {
    std::string found;
    for (auto& list : Scenes::FindAll<ScrollView>()) {
        if (!list->bar || !list->bar->Object()->IsActive()) continue;
        const SceneObject &bar = *list->bar->Object(), &content = *list->content;
        for (size_t i = 0; i < content.ChildCount(); ++i) {
            const SceneObject& row = *content.Child(i);
            const float end = bar.ToLocal(row.ToWorld(Vector3(row.Rectangle().Max()))).x;
            if (row.IsActive() && end > bar.Rectangle().x) found += row.Path() + "\n";
        }
    }
    return found;
}

void PlayTest::Film(std::string moment) {
    EXPECT_EQ(LostPictures(), "") << moment;
    EXPECT_EQ(SpilledTexts(), "") << moment;
    EXPECT_EQ(CutControls(), "") << moment;
    EXPECT_EQ(BarsOverRows(), "") << moment;
    const char* folder = std::getenv("FILM");
    if (!folder) return;
    static int count = 0;
    std::ranges::replace(moment, '/', '-');
    std::filesystem::create_directories(folder);
    WriteFile(Format("{0}/{1:000}-{2}.png", std::string(folder), ++count, moment), Shot().ToPng());
}

// The game goes on meanwhile, and takes what came last: else the test would still see what was there before a click.
void PlayTest::Do(const std::string& command) {
    const auto done = std::async(std::launch::async, Desktop::Do, command);
    ASSERT_TRUE(WaitUntil([&] { return done.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }));
    Step();
}

bool PlayTest::Shows(const std::string& words) {
    return std::ranges::any_of(
        Scenes::FindAll<Text>(), [&](auto& text) { return text->text->find(words) != std::string::npos; });
}

bool PlayTest::Reads(const std::string& words) {
    return WaitUntil([&] { return Shows(words); });
}

void PlayTest::Enter(const std::string& name) {
    Choose("タップしてスタート");
    Choose("はじめる");
    Choose("最初から");
    // a player who was interrupted before finds his name there
    ASSERT_TRUE(WaitUntil([&] { return Shows("名無しの冒険者") || Shows(name); }));
    if (!Shows(name)) Write("名無しの冒険者", name);
    Choose("決定");
}

bool PlayTest::IsHome() {
    return WaitUntil([this] {
        if (Shows("一括ダウンロードを行います") && Reachable("はい")) Choose("はい");
        return bool(As<HomeTopScene>(HomeSceneBase::scene()));
    });
}

void PlayTest::DrawTwentyUnits() {
    server.Change(R"({"debug_paths": true})");
    const auto player = UserDataManager::Get();
    Run(player->RequestDebugSetFreeStone(100000, nullptr));
    for (int i = 0; i < 2; ++i) Run(player->RequestGachaRoll(1001, 10, 1, nullptr));
}

void PlayTest::OpenBanner(size_t number) {
    while (Find("Banner/Dots/Front")->SiblingIndex() != number) {
        Tap("Banner/Next");
        Step(30);
    }
    Tap("Banner/Touch");
}

void PlayTest::Buy(const std::string& article, const std::string& caption) {
    Choose("購入", article);
    ASSERT_TRUE(Reads("購入確認"));
    EXPECT_TRUE(Shows(caption));
    Step(20);
    Tap("Buttons/Yes");
}

void PlayTest::AnswerStore(const std::string& button) {
    ASSERT_TRUE(WaitUntil([] { return bool(Scenes::Find("StoreQuestion")); }));
    Answer(button);
}
