/*
 * Brings the game up to a logged-in player without drawing. The constructor takes the address from
 * the server's output, points settings and stores to it and to a temporary folder, starts the loop
 * with the title and logs in. The members of the game are global, so these steps have to come in
 * this order.
 */
#pragma once
#include "Program.h"
#include "app/scene/Root.h"
#include "engine/app/GameLoop.h"
#include "engine/app/Settings.h"
#include "engine/storage/BundleCache.h"
#include "engine/storage/KeyValueStore.h"
#include "server/api/ServerApiManager.h"

#include <filesystem>
#include <thread>

// A new player who is logged in, with a server and a folder for this run alone.
class Player : public Watched {
public:
    Player() : _server({Programs() / "localserver", "--port", "0", "--change", rules}) {
        Check(mkdtemp(_folder.data()), "no folder for the files");
        Settings::Read("", {"--content-host", _server.LineWith("http://")});
        KeyValueStore::Open(_folder);
        BundleCache::Open(std::filesystem::path(_folder) / "bundles");
        Clock::SetNow(*Clock::FromText("2019-05-20 12:00:00"));
        GameLoop::Start("build/content/builtin", "TitleScene");
        StepUntil([] { return bool(*SceneBase::scene); });
        bool isIn = false;
        const auto api = Game::ServerApiManager::Get();
        // The callback writes to a local variable, so the constructor must not return before it
        // has run.
        api->StartRoutine(api->TestLoginAndGetData({this, [&] { isIn = true; }}));
        StepUntil([&] { return isIn && !Root::Get()->taskRootNode->nowTransition(); });
    }
    ~Player() {
        // The loop ends while the server still runs; that is killed after this body, when the
        // members are destroyed.
        GameLoop::End();
        std::filesystem::remove_all(_folder);
    }

    // Without drawing. What loads has a thousandth of a second in each frame to get on.
    static void StepUntil(const std::function<bool()>& isOver, bool isLoading = true) {
        for (int frame = 0; !isOver(); ++frame) {
            // At a sixtieth each, that is about 28 minutes of game time.
            Check(frame < 100'000, "it never ends");
            GameLoop::Advance(1 / 60.f);
            if (isLoading) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

private:
    static constexpr auto rules = R"({"skip_tutorial": true, "now": "2019-05-20 12:00:00"})";
    static std::filesystem::path Programs() { return std::filesystem::canonical("/proc/self/exe").parent_path(); }

    std::string _folder = std::filesystem::temp_directory_path() / "bench-XXXXXX";
    Program _server;
};
