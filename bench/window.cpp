// What the game takes of one core where the processor draws, as in a virtual machine or over a remote desktop: in a
// real window, at sixty frames a second.
#include "engine/app/Window.h"
#include "Fight.h"
#include "engine/core/Background.h"

#include <cstdlib>
#include <sys/resource.h>

using namespace Game;

namespace {
constexpr float frameLength = 1 / 60.f;

// User and system time of all threads of this process. RUSAGE_SELF leaves out child processes, so
// the work of Xvfb does not count.
double CpuSeconds() {
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    const auto seconds = [](const timeval& time) { return double(time.tv_sec) + double(time.tv_usec) * 1e-6; };
    return seconds(usage.ru_utime) + seconds(usage.ru_stime);
}

// In percent of a core.
double Load(Window& window, const std::function<void(float)>& play = nullptr) {
    using namespace std::chrono;
    const double start = Now(), cpu = CpuSeconds();
    auto next = steady_clock::now();
    for (float time = 0; time < Fight::seconds; time += frameLength) {
        if (play) play(time);
        GameLoop::Frame(frameLength, window.Poll(), &window);
        // The times to wake at are fixed points 16.667 ms apart, so the work in a frame does not
        // lengthen it; after a slow frame the next ones do not sleep until they have caught up.
        std::this_thread::sleep_until(next += 16'667us);
    }
    // CPU seconds over milliseconds: 2 s in 10,000 ms give 0.0002, and times 1e5 that is 20
    // percent.
    return (CpuSeconds() - cpu) / (Now() - start) * 1e5;
}

void Measure(const std::filesystem::path& folder, Results& results) {
    // Xvfb picks a free display and writes its number to descriptor 1, its output: "99" becomes
    // ":99" below. Declared first, it is destroyed last, after the window that needs it.
    Program display({"/usr/bin/Xvfb", "-displayfd", "1", "-screen", "0", "720x1320x24"});
    setenv("DISPLAY", (":" + display.LineWith("")).c_str(), 1);
    setenv("SDL_VIDEODRIVER", "x11", 1);
    Background::SetThreaded(true);
    Window window("", {720, 1280}, DrawWith::cpu);
    Playing game(folder, R"("greets": false, )");
    game.OpenTitle();
    results["title_percent"] = Load(window);
    game.Enter();
    results["home_percent"] = Load(window);
    {
        Fight fight;
        results["fight_percent"] = Load(window, [&](float time) { fight.Play(time); });
    }
    GameLoop::End();
}
} // namespace

int main(int count, char** arguments) {
    std::string folder = std::filesystem::temp_directory_path() / "window-XXXXXX";
    Results results;
    const bool isWell = Guard([&] {
        Check(mkdtemp(folder.data()), "no folder for the files");
        Measure(folder, results);
    });
    std::filesystem::remove_all(folder);
    if (isWell) Print(results, count > 1 && std::string(arguments[1]) == "--json");
    return isWell ? 0 : 1;
}
