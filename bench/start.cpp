// How long a player waits for the game: for the splash, against an empty window of the same library; for the title; and
// from the tap there to the first screen, when everything is on this device.
#include "Program.h"
#include "Timing.h"
#include "app/asset/AssetResource.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/BundleCache.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/time/Clock.h"
#include "server/requests/UserDataManager.h"

#include <SDL.h>
#include <filesystem>
#include <thread>
#include <unistd.h>

namespace fs = std::filesystem;
using namespace Game;

namespace {
constexpr int rounds = 7;

int ShowEmptyWindow() {
    SDL_Init(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("", 0, 0, 720, 1280, SDL_WINDOW_RESIZABLE);
    SDL_FillRect(SDL_GetWindowSurface(window), nullptr, 0x336699);
    SDL_UpdateWindowSurface(window);
    std::puts("an empty window");
    return 0;
}

void MeasureSplash(const fs::path& programs, const fs::path& folder, Results& results) {
    std::vector<double> window, splash, title;
    for (int i = 0; i < rounds; ++i) {
        window.push_back(TimeOf([&] { Program({programs / "bench_start", "--window"}).LineWith("an empty window"); }));
        const double start = Now();
        Program game({programs / "gloamrift", "--data", folder / "game"});
        game.LineWith("The splash is seen");
        splash.push_back(Now() - start);
        game.LineWith("TitleScene");
        title.push_back(Now() - start - splash.back());
    }
    results["window_ms"] = Median(window);
    results["splash_ms"] = Median(splash);
    results["title_ms"] = Median(title);
}

// ---- from the title on, inside this program
// Sixty frames a second, as in a window.
void StepUntil(const std::function<bool()>& isOver, std::vector<RawInput> input = {}) {
    using namespace std::chrono;
    for (auto next = steady_clock::now(); !isOver(); std::this_thread::sleep_until(next += 16'667us))
        GameLoop::Frame(1 / 60.f, std::exchange(input, {}));
}

void Run(Routine routine) {
    ServerApiManager::Get()->StartRoutine(routine);
    StepUntil([&] { return routine.IsOver(); });
}

// A new player, who has downloaded everything.
void Prepare() {
    using Kesh::Asset::AssetBundleCaching;
    const auto player = UserDataManager::Get();
    Run(ServerApiManager::GetServerUrl(nullptr));
    Run(player->RequestUserCreate("", {player, [=](auto& call) { Check(player->SaveAccount(*call), "no account"); }}));
    Run(player->RequestUserLogin(nullptr));
    const auto caching = Kesh::Asset::AssetResource::MakeAssetBundleCaching();
    Watched here;
    std::optional<AssetBundleCaching::DownloadStatus> end;
    caching->CollectDownloadList({&here, [&] { caching->StartDownload({&here, [&](auto status) { end = status; }}); }});
    StepUntil([&] { return end.has_value(); });
    Check(*end == AssetBundleCaching::DownloadStatus::Success, caching->errorMessage());
}

void Tap(const char* name) {
    const auto button = Scenes::Find(name);
    const Vector2 place = Canvas::Above(*button)->ToScreen(button->WorldPosition());
    for (auto phase : {PointerInput::Phase::down, PointerInput::Phase::up})
        GameLoop::Frame(1 / 60.f, {PointerInput{phase, PointerInput::mouse, place}});
}

void MeasureWayIn(const fs::path& programs, const fs::path& folder, Results& results) {
    Program server({programs / "localserver", "--port", "0", "--state", folder / "players.db", "--change",
        R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00"})"});
    Settings::Read("", {"--content-host", server.LineWith("http://"), "--store-folder", folder / "store"});
    fs::create_directories(folder / "player");
    std::vector<double> times;
    for (int i = 0; i <= rounds; ++i) {
        KeyValueStore::Open(folder / "player");
        BundleCache::Open(folder / "bundles");
        Clock::SetNow(*Clock::FromText("2019-05-20 12:00:00"));
        GameLoop::Start("build/content/builtin", "TitleScene");
        StepUntil([] { return bool(*SceneBase::scene); });
        if (i == 0) {
            Prepare();
        } else {
            for (int frame = 0; frame < 60; ++frame) GameLoop::Frame(1 / 60.f); // the title's sounds
            times.push_back(TimeOf([&] {
                Tap("Start");
                StepUntil([] { return HomeSceneBase::scene() && !Root::Get()->taskRootNode->nowTransition(); });
            }));
        }
        GameLoop::End();
    }
    results["way_in_ms"] = Median(times);
}
} // namespace

int main(int count, char** arguments) {
    const std::string option = count > 1 ? arguments[1] : "";
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", 0);
    if (option == "--window") return ShowEmptyWindow();
    Report::Listen([](Severity severity, const std::string& text) {
        if (severity != Severity::plain) Report::ToConsole(severity, text);
    });
    const fs::path programs = fs::canonical("/proc/self/exe").parent_path();
    std::string folder = fs::temp_directory_path() / "start-XXXXXX";
    Results results;
    const bool isWell = Guard([&] {
        Check(mkdtemp(folder.data()), "no folder for the files");
        MeasureSplash(programs, folder, results);
        MeasureWayIn(programs, folder, results);
    });
    fs::remove_all(folder);
    if (isWell) Print(results, option == "--json");
    return isWell ? 0 : 1;
}
