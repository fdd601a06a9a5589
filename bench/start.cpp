// How long a player waits for the game: for the splash, against an empty window of the same library; for the title; and
// from the tap there to the first screen, when everything is on this device.
#include "Playing.h"
#include "Timing.h"

#include <SDL.h>
#include <fstream>

namespace fs = std::filesystem;
using namespace Game;

namespace {
const int rounds = Enough(7);

int ShowEmptyWindow() {
    SDL_Init(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 720, 1280, SDL_WINDOW_RESIZABLE);
    SDL_FillRect(SDL_GetWindowSurface(window), nullptr, 0x336699);
    SDL_UpdateWindowSurface(window);
    std::puts("an empty window");
    return 0;
}

// Reads the whole log anew about each millisecond: with '\0' as the delimiter, getline takes all
// lines of a text file at once. While the file does not exist yet, the text stays empty and the
// wait goes on, for a minute at most.
void AwaitLine(const fs::path& log, const char* words) {
    const double start = Now();
    for (std::string line; line.find(words) == line.npos;) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        std::getline(std::ifstream(log), line, '\0');
        Check(Now() - start < 60'000, std::string("the game's log has no line with \"") + words + "\"");
    }
}

void MeasureSplash(const fs::path& folder, Results& results) {
    const fs::path programs = Program::Folder(), log = folder / "game" / "game.log";
    std::vector<double> window, splash, title;
    for (int i = 0; i < rounds; ++i) {
        // The same program with --window: this baseline contains the start of a process and of
        // SDL, as the splash time does.
        window.push_back(TimeOf([&] { Program({programs / "bench_start", "--window"}).LineWith("an empty window"); }));
        // The log of the round before has both lines already, and AwaitLine would find them at
        // once.
        fs::remove(log);
        const double start = Now();
        Program game({programs / "gloamrift", "--data", folder / "game"});
        AwaitLine(log, "The splash is seen");
        splash.push_back(Now() - start);
        AwaitLine(log, "TitleScene");
        // Counted from the splash: if that came after 300 ms and the title after 1100 ms, this is
        // 800.
        title.push_back(Now() - start - splash.back());
    }
    results["window_ms"] = Median(window);
    results["splash_ms"] = Median(splash);
    results["title_ms"] = Median(title);
}

void MeasureWayIn(const fs::path& folder, Results& results) {
    Playing game(folder, "");
    std::vector<double> times;
    for (int i = 0; i < rounds; ++i) {
        game.OpenTitle();
        times.push_back(TimeOf([&] { game.Enter(); }));
        GameLoop::End();
    }
    results["way_in_ms"] = Median(times);
}
} // namespace

int main(int count, char** arguments) {
    const std::string option = count > 1 ? arguments[1] : "";
    // Without a display SDL gets its dummy driver; the 0 keeps a driver that the caller has set.
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", 0);
    if (option == "--window") return ShowEmptyWindow();
    std::string folder = fs::temp_directory_path() / "start-XXXXXX";
    Results results;
    const bool isWell = Guard([&] {
        // mkdtemp writes the real name over the X's in this very string, so remove_all below finds
        // the folder made here.
        Check(mkdtemp(folder.data()), "no folder for the files");
        MeasureSplash(folder, results);
        MeasureWayIn(folder, results);
    });
    fs::remove_all(folder);
    if (isWell) Print(results, option == "--json");
    return isWell ? 0 : 1;
}
