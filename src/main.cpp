/*
 * Reads the settings, prepares storage, clock and sound, and runs the game loop until it ends. The
 * settings are globals filled by Settings::Read, so Play may use them only after that call. Play
 * sets the data folder first, since the log, the saves and the bundles are all placed in it. An
 * error that reaches Guard turns into exit code 1.
 */
#include "engine/app/Device.h"
#include "engine/app/GameLoop.h"
#include "engine/app/LogFile.h"
#include "engine/app/Settings.h"
#include "engine/app/Window.h"
#include "engine/core/Report.h"
#include "engine/core/Screen.h"
#include "engine/scene/SceneLoad.h"
#include "engine/sound/Sound.h"
#include "engine/storage/BundleCache.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/time/Clock.h"
#include "framework/log/Log.h"
#include "sampler/DirectStart.h"
#include "sampler/SampleStory.h"
#include "server/save/UserSaveData.h"

#include <algorithm>
#include <cstdio>
#include <optional>

namespace {
struct Notch {
    float left = 0, top = 0, right = 0, bottom = 0;
};
// The %n stores how many characters were read and does not count among the 4 values. Comparing it
// with the length refuses trailing text: "0,80,0,40" ends at 9 of 9, but "0,80,0,40px" at 9 of 11.
bool ReadSetting(std::string_view text, Notch& notch) {
    int end = 0;
    return std::sscanf(std::string(text).c_str(), "%f,%f,%f,%f%n", &notch.left, &notch.top, &notch.right, &notch.bottom,
               &end) == 4 &&
           end == int(text.size());
}
// Without a value, Play leaves the clock alone.
struct Start {
    std::optional<Clock::Time> time;
};
bool ReadSetting(std::string_view text, Start& start) {
    start.time = Clock::FromText(std::string(text));
    return start.time.has_value();
}

Setting<Start> now("now", {}, "the date to begin with, such as \"2019-05-20 12:00:00\"");
Setting<Notch> safeArea(
    "safe-area", {}, "pixels that are covered at the left, top, right and bottom, such as 0,80,0,40");
Setting<std::string> data("data", "", "the folder for saves, downloads and game.log, which tells what happened");
Setting<Vector2> window("window", {720, 1280}, "size of the window, such as 1080x1920");
Setting<DrawWith> renderer("renderer", DrawWith::automatic, "what draws: cpu, gl or automatic");
Setting<float> volume("volume", 1, "loudness of everything, from 0 to 1");

void Play() {
    if (!data->empty()) Device::SetDataFolder(*data);
    const auto log = LogFile(Device::DataFolder() + "/game.log");
    Report::Listen(log);
    Game::UserSaveData::Open(Device::DataFolder());
    BundleCache::Open(Device::DataFolder() + "/bundles");
    if (now->time) Clock::SetNow(*now->time);
    Screen::SetNotch(safeArea->left, safeArea->top, safeArea->right, safeArea->bottom);
    Sound::SetVolume(*volume);
    bool isOpen = false;
    {
        // The window lives in this inner block, so it is gone before the sound is closed and
        // before a failed start is thrown.
        Window shown("グロームリフト", *window, *renderer);
        Kesh::Log::HearEngine();
        Sound::Open(SoundOutput::card);
        const std::string first = SampleStory::IsWanted() ? "Sampler/Story" : DirectStart::FirstScene();
        GameLoop::Start(Device::ContentFolder() + "/builtin", first);
        while (SceneLoad::ActiveName().empty() && SceneLoad::IsLoading()) GameLoop::Frame(0);
        // The wait ends when a scene has become active or when nothing is loading any more. In the
        // second case the name is still empty, and the loop is never run.
        isOpen = !SceneLoad::ActiveName().empty();
        if (isOpen) GameLoop::Run(shown);
        KeyValueStore::Flush(); // what has found no room before
        GameLoop::End();
        Report::Listen(log); // no box can show an error any more
    }
    Sound::Close();
    // Thrown only now, so that a failed start also goes through the flush, the end of the loop and
    // the closing of the sound.
    if (!isOpen) throw ReportedError("the first scene does not open"); // the reason has been reported
}
} // namespace

int main(int count, char** words) {
    std::vector<std::string> commandLine(words + 1, words + count);
    // Help is answered before any setting is read, so it works with a broken settings.json too.
    if (std::ranges::count(commandLine, "--help")) {
        std::printf("Settings, also in settings.json:\n%s", Settings::Help().c_str());
        return 0;
    }
    return Guard([&] {
        Settings::Read("settings.json", commandLine);
        Play();
    })
               ? 0
               : 1;
}
