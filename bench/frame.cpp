// Draws one scene over and over, through the objects that the game itself uses, and says how long a frame takes: in
// milliseconds, and against one copy of the frame's bytes, which is the least that any machine needs.
#include "Fight.h"
#include "Opening.h"
#include "Playing.h"
#include "Timing.h"
#include "engine/app/Device.h"
#include "engine/app/GameLoop.h"
#include "engine/core/Background.h"
#include "engine/core/Screen.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/GlRenderer.h"
#include "engine/draw/Image.h"
#include "engine/draw/Rasteriser.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Text.h"
#include "engine/ui/ScrollView.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "units/list/UnitListView.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sys/resource.h>

namespace {
constexpr int width = 1080, height = 1920, uncounted = 20, counted = 200;
constexpr float frameLength = 1 / 60.0f;

struct Options {
    std::string scene, renderer = "cpu", shot;
    int threads = 0;    // one for "turning", else as many as help
    int canvas = width; // its units across the window
    bool json = false;
} options;

// ---- the moving scenes
Vector2 InBattle(char kind, int k, int f);

// Moves its object to a place that depends on the frame alone, in pixels from the window's upper left corner.
class Mover : public Component {
public:
    char kind = 0;
    int index = 0;
    static inline int frame = 0;

    void OnFrame() override {
        const Vector2 place = InBattle(kind, index, frame);
        const float unit = float(options.canvas) / width;
        Object()->SetAt({place.x * unit, -place.y * unit});
        if (kind != 'r') return;
        Object()->SetPivot({0.5f, 0.5f});
        const float scale = 1 + 0.4f * std::sin((frame + 9 * index) / 15.0f);
        Object()->SetAngles({0, 0, 2.0f * frame + 17 * index});
        Object()->SetScale({scale, scale, 1});
    }
};

Vector2 InBattle(char kind, int k, int f) {
    switch (kind) {
    case 'L': return {k % 5 * 210 + 20.0f, 300 + k / 5 * 1100 + 20 * std::sin((f + 7 * k) / 30.0f)};
    case 'S': return {k % 6 * 175 + 10.0f, 650 + k / 6 * 130 + 10 * std::sin((f + 5 * k) / 20.0f)};
    case '*': return {float((97 * k + 3 * f) % 1080 - 32), float((53 * k + 5 * f) % 1920 - 32)};
    case 'T': return {k % 2 * 540.0f, k / 2 * 90.0f};
    case 'o': return {float((97 * k + 3 * f) % 1080), float((53 * k + 5 * f) % 1920)};
    case 'r': return {k % 6 * 180 + 90.0f, k / 6 * 190 + 105.0f}; // turns and scales, too
    default: return {};
    }
}

// A picture with round corners, whose edge fades out over `soft` pixels.
Shared<Sprite> Card(int cardWidth, int cardHeight, float radius, float soft, uint32_t color) {
    auto picture = std::make_shared<Picture>(cardWidth, cardHeight);
    for (int y = 0; y < cardHeight; ++y) {
        for (int x = 0; x < cardWidth; ++x) {
            const float outX = std::max({radius - x - 0.5f, x + 0.5f - (cardWidth - radius), 0.0f});
            const float outY = std::max({radius - y - 0.5f, y + 0.5f - (cardHeight - radius), 0.0f});
            const float cover = soft > 0 ? std::clamp((radius - std::hypot(outX, outY)) / soft, 0.0f, 1.0f) : 1;
            const float light = 1 - 0.5f * y / cardHeight;
            uint32_t& pixel = picture->Row(y)[x];
            pixel = uint32_t(std::lround(255 * cover)) << 24;
            for (int shift : {0, 8, 16})
                pixel |= uint32_t(std::lround((color >> shift & 255) * light * cover)) << shift;
        }
    }
    picture->Changed();
    return std::make_shared<Sprite>(picture);
}

// Places count from the upper left corner of the window, and from that of the object.
Ref<SceneObject> Place(Ref<SceneObject> canvas, char kind, int index, Vector2 size) {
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

void AddPictures(Ref<SceneObject> canvas, char kind, int count, const Shared<Sprite>& sprite) {
    const Vector2 size(sprite->Width(), sprite->Height());
    for (int k = 0; k < count; ++k) Place(canvas, kind, k, size)->Add<Image>()->sprite = sprite;
}

void MakeBattle(Ref<SceneObject> canvas) {
    AddPictures(canvas, ' ', 1, Card(width, height, 0, 0, 0x403070));
    AddPictures(canvas, 'L', 10, Card(200, 280, 16, 2, 0xc04060));
    AddPictures(canvas, 'S', 30, Card(160, 220, 16, 2, 0x4080c0));
    AddPictures(canvas, '*', 300, Card(64, 64, 32, 32, 0xffe080));
    for (int k = 0; k < 40; ++k) {
        auto text = Place(canvas, 'T', k, {540, 32})->Add<Text>();
        text->text = "通信に失敗しました。もう一度お試しください";
        text->size = 24.0f * options.canvas / width;
        text->align = TextAlign::left;
    }
}

void MakeMany(Ref<SceneObject> canvas) {
    AddPictures(canvas, 'o', 5000, Card(16, 16, 8, 8, 0xa0ffc0));
}

void MakeTurning(Ref<SceneObject> canvas) {
    AddPictures(canvas, ' ', 1, Card(width, height, 0, 0, 0x403070));
    AddPictures(canvas, 'r', 60, Card(200, 280, 16, 2, 0xc04060));
}

struct Screenful {
    std::unique_ptr<Rasteriser> cpu;
    std::unique_ptr<GlRenderer> gl;
    std::vector<uint32_t> copy = std::vector<uint32_t>(size_t(width) * height), other;

    Screenful() {
        if (options.renderer != "gl") {
            cpu = std::make_unique<Rasteriser>(width, height, options.threads);
            return;
        }
        other = copy;
        SDL_SetHint(SDL_HINT_VIDEODRIVER, getenv("DISPLAY") ? "x11" : "offscreen");
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        gl = std::make_unique<GlRenderer>(SDL_CreateWindow("frame", 0, 0, width, height, SDL_WINDOW_OPENGL));
    }
    void Draw() {
        const QuadList& list = Drawing::Build();
        if (cpu) return cpu->Draw(list);
        gl->Draw(list);
        gl->Present();
    }
    // What one copy of the frame costs right now.
    double TimeOfCopy() {
        const uint32_t* frame = cpu ? cpu->Pixels() : other.data();
        return TimeOf([&] {
            std::memcpy(copy.data(), frame, copy.size() * sizeof copy[0]);
            asm volatile("" ::"r"(copy.data()) : "memory"); // it may not be left out
        });
    }
    Picture Shot() {
        if (cpu) return cpu->Shot();
        gl->Draw(Drawing::Build()); // the one before is on the screen already
        return gl->Shot();
    }
};

void MeasureFrames(Screenful& screen, Results& results) {
    std::vector<double> frames, copies;
    for (Mover::frame = 0; Mover::frame < uncounted + counted; ++Mover::frame) {
        const double time = TimeOf([&] {
            GameLoop::Frame(frameLength);
            screen.Draw();
        });
        const double copy = screen.TimeOfCopy();
        if (Mover::frame < uncounted) continue;
        frames.push_back(time);
        copies.push_back(copy);
    }
    results["median_ms"] = Median(frames);
    results["p99_ms"] = Part(frames, 0.99);
    results["copy_ms"] = Median(copies);
    results["ratio"] = Median(frames) / Median(copies);
}

// What a frame costs in which nothing happens, without the drawing.
void MeasureIdle(Screenful& screen, Results& results) {
    std::vector<double> idle, copies;
    for (int i = 0; i < uncounted + counted; ++i) {
        const double time = TimeOf([&] {
            GameLoop::Frame(frameLength);
            Drawing::Build();
        });
        screen.Draw();
        const double copy = screen.TimeOfCopy();
        if (i < uncounted) continue;
        idle.push_back(time);
        copies.push_back(copy);
    }
    results["idle_ms"] = Median(idle);
    results["idle_ratio"] = Median(idle) / Median(copies);
}

// ---- the screen that is read from a file
std::string ScreenFile() {
    static const char* const names[]{"紅蓮竜騎士", "深海人魚姫", "黄金武者丸", "翠森弓術師", "紫電忍頭領"};
    std::string text = R"({ "name": "Screen", "Canvas": {}, "children": [)";
    for (int row = 0; row < 250; ++row) {
        text += fmt::format(R"({}
  {{ "name": "Row{}", "rect": {{ "anchor": "upper left", "at": [{}, {}], "size": [212, 36] }}, "Image": {{ "color": "#2A2050FF" }}, "children": [
    {{ "name": "Icon", "rect": {{ "anchor": "left", "at": [4, 0], "size": [32, 32] }}, "Image": {{ "sprite": "Icon" }} }},
    {{ "name": "Name", "rect": {{ "anchor": "left", "at": [46, 0], "size": [84, 24] }}, "Text": {{ "text": "{}", "size": 16 }} }},
    {{ "name": "Value", "rect": {{ "anchor": "right", "at": [-6, 0], "size": [72, 20] }}, "Text": {{ "text": "{}", "size": 14 }} }} ] }})",
            row ? "," : "", row, 2 + row % 5 * 216, -10 - row / 5 * 38, names[row % 5], 1000 + row * 37);
    }
    return text + "\n] }\n";
}

void MeasureScreen(Screenful& screen, Results& results) {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("frame-{}", getpid());
    std::filesystem::create_directories(folder);
    const std::string text = ScreenFile();
    std::ofstream(folder / "Icon.png", std::ios::binary) << Card(32, 32, 8, 2, 0xc08040)->Pixels()->ToPng();
    constexpr int times = 21;
    for (int i = 0; i < times; ++i) std::ofstream(folder / fmt::format("Screen{}.scene", i)) << text;
    Resources::SetBuiltIn(std::make_shared<FolderSource>(folder));

    std::vector<double> ready;
    for (int i = 0; i < times; ++i) {
        const double time = TimeOf([&] {
            auto load = SceneLoad::Start(fmt::format("Screen{}", i));
            while (!load->IsDone()) GameLoop::Frame(frameLength);
            screen.Draw();
        });
        if (i > 0) ready.push_back(time);
        if (i + 1 == times) break;
        SceneLoad::Reset(); // as between two screens of the game
        Resources::FreeUnused();
    }
    std::filesystem::remove_all(folder);

    double json = 0;
    for (int i = 0; i < 4; ++i) json = TimeOf([&] { auto parsed = nlohmann::json::parse(text); });

    results["ready_ms"] = Median(ready);
    results["json_ms"] = json;
    results["ready_ratio"] = Median(ready) / json;
    MeasureIdle(screen, results);
}

// ---- the screens of the game, one after another
double MeasureOpening(int threads, double& ready) {
    Rasteriser screen(width, height, threads);
    Opening opening([&] { screen.Draw(Drawing::Build()); });
    for (int round = 0; round < 2; ++round) {
        opening.Open("TitleScene");
        opening.Open("Sampler");
        opening.Open("Units", std::make_shared<UnitList>(Device::ContentFolder() + "/Archive", 190));
    }
    SceneLoad::Reset();
    Resources::FreeUnused();
    ready = std::max(ready, opening.longestReady);
    return opening.longest;
}

void MeasureOpening(Results& results) {
    Background::SetThreaded(true);
    GameLoop::Start(Device::ContentFolder() + "/builtin", "");
    double ready = 0;
    results["longest_ms"] = MeasureOpening(options.threads, ready);
    results["longest_one_ms"] = MeasureOpening(1, ready);
    results["ready_ms"] = ready;
    GameLoop::End();
}

// ---- the game itself, with a new player at home
void MeasureGame(const char* rules, void (*measure)(Screenful&, Results&), Screenful& screen, Results& results) {
    std::string folder = std::filesystem::temp_directory_path() / "frame-XXXXXX";
    Check(mkdtemp(folder.data()), "no folder for the files");
    Background::SetThreaded(true);
    Canvas::SetSmallest({720, 1280}); // as the game does
    Game::Playing game(folder, rules);
    game.OpenTitle();
    game.Enter();
    measure(screen, results);
    if (!options.shot.empty()) std::ofstream(options.shot, std::ios::binary) << screen.Shot().ToPng();
    GameLoop::End();
    std::filesystem::remove_all(folder);
}

// From now on: what loading took before does not count.
void ForgetMemory() {
    std::ofstream("/proc/self/clear_refs") << 5;
}
double MostMemory() {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == "VmHWM:") status >> kilobytes;
    return kilobytes / 1024;
}

void MeasureFight(Screenful& screen, Results& results) {
    Fight fight;
    GameLoop::Advance(frameLength);
    screen.Draw(); // a player has seen the field by now
    ForgetMemory();
    std::vector<double> frames, copies;
    for (int frame = 0; frame < int(Fight::seconds / frameLength); ++frame) {
        const double time = TimeOf([&] {
            fight.Play(float(frame) * frameLength);
            GameLoop::Advance(frameLength);
            screen.Draw();
        });
        frames.push_back(time);
        copies.push_back(screen.TimeOfCopy());
        std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(frameLength * 1000 - time));
    }
    results["median_ms"] = Median(frames);
    results["p99_ms"] = Part(frames, 0.99);
    results["longest_ms"] = Part(frames, 1);
    results["ratio"] = Median(frames) / Median(copies);
    results["memory_mb"] = MostMemory();
}

void MeasureHome(Screenful& screen, Results& results) {
    for (int i = 0; i < 120; ++i) GameLoop::Frame(frameLength); // everything has arrived
    MeasureIdle(screen, results);
    MeasureFrames(screen, results);
}

// The list of all units.
void MeasureUnits(Screenful& screen, Results& results) {
    using namespace Game;
    HomeSceneBase::NextScene<HomeUnitMenuSceneTask>();
    Playing::StepUntil([] { return Scenes::Find("Menu/All") && Playing::IsSettled(); });

    Ref<UnitListView> list;
    results["open_ms"] = TimeOf([&] {
        Playing::Tap("Menu/All");
        Playing::StepUntil([&] {
            for (auto& each : Scenes::FindAll<UnitListView>()) list = each;
            return bool(list);
        });
        screen.Draw();
    });
    for (int i = 0; i < uncounted; ++i) GameLoop::Frame(frameLength); // it slides in

    const auto scroll = list->Object()->GetBelow<ScrollView>();
    std::vector<double> frames, copies;
    for (int i = 0; i < counted; ++i) {
        scroll->SetVerticalPosition(1 - float(i) / (counted - 1));
        frames.push_back(TimeOf([&] {
            GameLoop::Frame(frameLength);
            screen.Draw();
        }));
        copies.push_back(screen.TimeOfCopy());
    }
    results["median_ms"] = Median(frames);
    results["longest_ms"] = Part(frames, 1);
    results["copy_ms"] = Median(copies);
    results["ratio"] = Median(frames) / Median(copies);
}

void ReadOptions(int count, char** arguments) {
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i];
        auto value = [&] {
            if (++i == count) throw FatalError(name + " needs a value");
            return std::string(arguments[i]);
        };
        auto number = [&] {
            const std::string text = value();
            const int result = std::atoi(text.c_str());
            if (result < 1) throw FatalError(name + " needs a number, not " + text);
            return result;
        };
        if (name == "--json")
            options.json = true;
        else if (name == "--renderer")
            options.renderer = value();
        else if (name == "--threads")
            options.threads = number();
        else if (name == "--shot")
            options.shot = value();
        else if (name == "--canvas")
            options.canvas = number();
        else
            options.scene = name;
    }
    if (!options.threads) options.threads = options.scene == "turning" ? 1 : Rasteriser::UsualThreads();
    const bool isKnown = std::ranges::count(std::initializer_list<std::string>{"battle", "many", "turning", "screen",
                                                "open", "home", "units", "fight"},
                             options.scene) > 0;
    if (!isKnown || (options.renderer != "cpu" && options.renderer != "gl"))
        throw FatalError("usage: ./measure frame battle|many|turning|screen|open|home|units|fight [--renderer cpu|gl] "
                         "[--threads N] [--canvas UNITS] [--shot FILE.png] [--json]");
}

void Run() {
    Screen::SetSize({width, height});
    Canvas::SetSmallest({float(options.canvas), float(options.canvas) * height / width});
    Background::SetThreaded(false);
    Results results;
    if (options.scene == "open") {
        MeasureOpening(results);
        return Print(results, options.json);
    }
    Screenful screen;
    if (options.scene == "home") MeasureGame(R"("greets": false, )", MeasureHome, screen, results);
    if (options.scene == "units")
        MeasureGame(R"("greets": false, "start_units": 1000, )", MeasureUnits, screen, results);
    if (options.scene == "fight") MeasureGame(R"("greets": false, )", MeasureFight, screen, results);
    if (!results.empty()) return Print(results, options.json);
    if (options.scene != "screen") {
        auto canvas = SceneObject::Make("Canvas")->Add<Canvas>()->Object();
        if (options.scene == "battle") MakeBattle(canvas);
        if (options.scene == "many") MakeMany(canvas);
        if (options.scene == "turning") MakeTurning(canvas);
    } else {
        MeasureScreen(screen, results);
    }
    MeasureFrames(screen, results);
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    results["cpu_s"] =
        usage.ru_utime.tv_sec + usage.ru_stime.tv_sec + (usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) * 1e-6;
    results["memory_mb"] = usage.ru_maxrss / 1024.0;
    if (!options.shot.empty()) std::ofstream(options.shot, std::ios::binary) << screen.Shot().ToPng();
    Print(results, options.json);
}
} // namespace

CLASS(Mover)

int main(int count, char** arguments) {
    try {
        ReadOptions(count, arguments);
        Run();
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
