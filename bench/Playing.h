/*
 * Runs the game in this process against its own server, at sixty frames a second. The constructor
 * uses a first session to make an account, log in and download the bundles, and then ends the
 * loop. The caller has to call OpenTitle and then Enter to play, in a second session that uses the
 * same folder. The static helpers advance the loop and tap on buttons.
 */
#pragma once
#include "Program.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/BundleCache.h"
#include "engine/time/Clock.h"
#include "framework/asset/AssetResource.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

#include <filesystem>
#include <thread>

namespace Game {

// The game inside this program, at a server of its own: with a new player, who has downloaded everything.
class Playing {
public:
    // Rules of the server: R"("start_units": 1000, )"
    Playing(const std::filesystem::path& folder, const std::string& rules)
        : _folder(folder), _server({Program::Folder() / "localserver", "--port", "0", "--state", folder / "players.db",
                               "--change", "{" + rules + R"("skip_tutorial": true, "now": ")" + now + "\"}"}) {
        Report::Listen([](Severity severity, const std::string& text) {
            if (severity != Severity::plain) Report::ToConsole(severity, text);
        });
        Settings::Read("", {"--content-host", _server.LineWith("http://"), "--store-folder", folder / "store"});
        std::filesystem::create_directories(folder / "player");
        OpenTitle();
        Prepare();
        GameLoop::End();
    }

    void OpenTitle() {
        UserSaveData::Open(_folder / "player");
        BundleCache::Open(_folder / "bundles");
        Clock::SetNow(*Clock::FromText(now));
        GameLoop::Start("build/content/builtin", "TitleScene");
        StepUntil([] { return bool(*SceneBase::scene); });
        for (int frame = 0; frame < 60; ++frame) GameLoop::Frame(1 / 60.f); // its sounds
    }
    void Enter() { // up to the first screen
        Tap("Start");
        StepUntil([] { return HomeSceneBase::scene() && IsSettled(); });
    }
    static bool IsSettled() { return !Root::Get()->taskRootNode->nowTransition(); }

    // Sixty frames a second, as in a window.
    static void StepUntil(const std::function<bool()>& isOver) {
        using namespace std::chrono;
        // The times are fixed in advance and don't start from the end of a frame: after one of 50
        // ms the next ones follow without a wait until the schedule is met again. If it is over
        // already, no frame runs.
        for (auto next = steady_clock::now(); !isOver(); std::this_thread::sleep_until(next += 16'667us))
            GameLoop::Frame(1 / 60.f);
    }

    static void Tap(const char* name) {
        // The object must be in the scene by now, as it is used without a test.
        const auto button = Scenes::Find(name);
        const Vector2 place = Canvas::Above(*button)->ToScreen(button->WorldPosition());
        // Press and release come in frames of their own, so a tap takes two.
        for (auto phase : {PointerInput::Phase::down, PointerInput::Phase::up})
            GameLoop::Frame(1 / 60.f, {PointerInput{phase, PointerInput::mouse, place}});
    }

private:
    static constexpr const char* now = "2019-05-20 12:00:00";

    static void Run(Routine routine) {
        ServerApiManager::Get()->StartRoutine(routine);
        // Waits here, so that the calls in Prepare run strictly one after the other.
        StepUntil([&] { return routine.IsOver(); });
    }

    static void Prepare() {
        using Kesh::Asset::AssetBundleCaching;
        const auto player = UserDataManager::Get();
        Run(ServerApiManager::GetServerUrl(nullptr));
        // The account is saved in the callback, before the login that follows.
        Run(player->RequestUserCreate(
            "", {player, [=](auto& call) { Check(player->SaveAccount(*call), "no account"); }}));
        Run(player->RequestUserLogin(nullptr));
        const auto caching = Kesh::Asset::AssetResource::MakeAssetBundleCaching();
        Watched here;
        std::optional<AssetBundleCaching::DownloadStatus> end;
        // The download starts only when the list is complete, and its callback alone fills `end`.
        // A failed download fills it too, so the wait is over then and Check reports the error.
        caching->CollectDownloadList(
            {&here, [&] { caching->StartDownload({&here, [&](auto status) { end = status; }}); }});
        StepUntil([&] { return end.has_value(); });
        Check(*end == AssetBundleCaching::DownloadStatus::Success, caching->errorMessage());
    }

    const std::filesystem::path _folder;
    Program _server;
};

} // namespace Game
