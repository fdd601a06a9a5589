// Draws one scene over and over, through the objects that the game itself uses, and says how long a frame takes: in
// milliseconds, and against one copy of the frame's bytes, which is the least that any machine needs.
#include "GameFrames.h"
#include "MovingScenes.h"
#include "Opening.h"
#include "engine/app/Device.h"
#include "engine/core/Screen.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneLoad.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sys/resource.h>

namespace {
// ---- the screen that is read from a file
std::string ScreenFile() {
    static const char* const names[]{"紅蓮竜騎士", "深海人魚姫", "黄金武者丸", "翠森弓術師", "紫電忍頭領"};
    std::string text = R"({ "name": "Screen", "Canvas": {}, "children": [)";
    // Five columns, 216 apart, and fifty lines, 38 apart: row 7 stands at 2 + 2 * 216 = 434 and
    // -10 - 38 = -48. The values differ from row to row, while the five names repeat, one to a
    // column.
    for (int row = 0; row < 250; ++row) {
        // Doubled braces come out of the format as single ones. The comma goes before each row but
        // the first, since JSON allows none after the last.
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
    // The process id keeps apart two benchmarks that run at the same time.
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("frame-{}", getpid());
    std::filesystem::create_directories(folder);
    const std::string text = ScreenFile();
    std::ofstream(folder / "Icon.png", std::ios::binary) << Card(32, 32, 8, 2, 0xc08040)->Pixels()->ToPng();
    // One more than is counted, because the first load is left out below. Even with BRIEFLY set
    // that makes two, so the median has a value to take.
    const int times = 1 + Enough(20);
    // Each load gets a file with a name of its own, though the text is the same.
    for (int i = 0; i < times; ++i) std::ofstream(folder / fmt::format("Screen{}.scene", i)) << text;
    Resources::SetBuiltIn(std::make_shared<FolderSource>(folder));

    std::vector<double> ready;
    for (int i = 0; i < times; ++i) {
        // The time runs from the request, through as many frames as the loading needs, to the end
        // of the first drawing.
        const double time = TimeOf([&] {
            auto load = SceneLoad::Start(fmt::format("Screen{}", i));
            while (!load->IsDone()) GameLoop::Frame(frameLength);
            screen.Draw();
        });
        if (i > 0) ready.push_back(time);
        // The last screen is left standing: MeasureIdle below needs it, and so does MeasureFrames,
        // which Run calls later.
        if (i + 1 == times) break;
        SceneLoad::Reset(); // as between two screens of the game
        Resources::FreeUnused();
    }
    std::filesystem::remove_all(folder);

    double json = 0;
    // Each pass overwrites the one before, so only the fourth counts, when memory and caches are
    // warm. It includes freeing the parsed tree.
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
    // The second round opens each screen again after the others have been shown, and the longest
    // times are taken over both.
    for (int round = 0; round < 2; ++round) {
        opening.Open("TitleScene");
        opening.Open("Sampler");
        opening.Open("Units", std::make_shared<UnitList>(Device::ContentFolder() + "/Archive", 190));
    }
    // Leaves nothing loaded behind, so that the call with one thread doesn't profit from the one
    // before it.
    SceneLoad::Reset();
    Resources::FreeUnused();
    // The caller passes the same variable to both calls, so in the end it has the longest wait of
    // either, whatever the number of threads.
    ready = std::max(ready, opening.longestReady);
    return opening.longest;
}

void MeasureOpening(Results& results) {
    // Run has switched the background threads off for the other scenes; this one measures with
    // them.
    Background::SetThreaded(true);
    GameLoop::Start(Device::ContentFolder() + "/builtin", "");
    double ready = 0;
    results["longest_ms"] = MeasureOpening(options.threads, ready);
    results["longest_one_ms"] = MeasureOpening(1, ready);
    results["ready_ms"] = ready;
    GameLoop::End();
}

void ReadOptions(int count, char** arguments) {
    for (int i = 1; i < count; ++i) {
        const std::string name = arguments[i];
        auto value = [&] {
            // It moves the index of the loop itself, so the value isn't taken for an option in the
            // next turn. A name at the end of the line has none and is refused.
            if (++i == count) throw FatalError(name + " needs a value");
            return std::string(arguments[i]);
        };
        auto number = [&] {
            const std::string text = value();
            // atoi gives 0 for text that doesn't begin with a number, so the check below refuses
            // that along with zero and negative numbers.
            const int result = std::atoi(text.c_str());
            if (result < 1) throw FatalError(name + " needs a number, not " + text);
            return result;
        };
        // Whatever is no known option is taken as the scene, so a misspelt option is turned away
        // below as an unknown scene.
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
    // Zero can only mean that no number was given, as number() lets none through.
    if (!options.threads) options.threads = options.scene == "turning" ? 1 : Rasteriser::UsualThreads();
    const bool isKnown = std::ranges::count(std::initializer_list<std::string>{"battle", "many", "turning", "screen",
                                                "open", "home", "units", "presents", "fight"},
                             options.scene) > 0;
    if (!isKnown || (options.renderer != "cpu" && options.renderer != "gl"))
        throw FatalError(
            "usage: ./measure frame battle|many|turning|screen|open|home|units|presents|fight [--renderer cpu|gl] "
            "[--threads N] [--canvas UNITS] [--shot FILE.png] [--json]");
}

void Run() {
    Screen::SetSize({width, height});
    // The height follows from the width in the proportions of the screen. The cast comes first, so
    // nothing is lost to whole-number division.
    Canvas::SetSmallest({float(options.canvas), float(options.canvas) * height / width});
    Background::SetThreaded(false);
    Results results;
    // This scene brings its own rasterisers and its own game loop, so it leaves before the shared
    // screen is made.
    if (options.scene == "open") {
        Check(options.shot.empty(), "\"open\" has no picture for --shot: it goes through several screens");
        MeasureOpening(results);
        return Print(results, options.json);
    }
    Screenful screen;
    if (options.scene == "home") MeasureGame(R"("greets": false, )", MeasureHome, screen, results);
    if (options.scene == "units")
        MeasureGame(R"("greets": false, "start_units": 1000, )", MeasureUnits, screen, results);
    if (options.scene == "presents")
        for (std::string number : {"3000", "10000"}) {
            Results box;
            // The text is a temporary that lives until this call returns. Each run fills a box of
            // its own, whose names then get the number, so the second can't overwrite the first.
            MeasureGame(
                (R"("greets": false, "start_presents": )" + number + ", ").c_str(), MeasurePresents, screen, box);
            for (auto& [name, value] : box.items()) results[name + "_" + number] = value;
        }
    if (options.scene == "fight") MeasureGame(R"("greets": false, )", MeasureFight, screen, results);
    // Scenes that run the game have filled the results by now and end here. The others have none
    // yet and go on to be built and measured frame by frame.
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
    // The time of all threads together, from the start of the process, so building the scene is in
    // it and it can exceed the time on the clock.
    results["cpu_s"] =
        usage.ru_utime.tv_sec + usage.ru_stime.tv_sec + (usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) * 1e-6;
    // Linux gives the peak in kilobytes.
    results["memory_mb"] = usage.ru_maxrss / 1024.0;
    // Comes after the usage has been read, so that a picture doesn't add to the figures.
    KeepShot(screen);
    Print(results, options.json);
}
} // namespace

CLASS(Mover)

int main(int count, char** arguments) {
    try {
        ReadOptions(count, arguments);
        Run();
    } catch (const std::exception& error) {
        // Errors go to stderr, so that stdout has nothing but results for whoever parses them.
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
