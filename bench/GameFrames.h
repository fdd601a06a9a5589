/*
 * Measures frames of the real game. MeasureGame sets up a folder, a server and a player, hands the
 * screen to one measuring function, then ends the loop and removes the folder. The measuring
 * functions drive the game loop by hand and write medians and extremes into the results. Times are
 * also divided by the cost of copying one frame, which makes machines of different speed easier to
 * compare.
 */
#pragma once
#include "Fight.h"
#include "Playing.h"
#include "Screenful.h"
#include "engine/core/Background.h"
#include "engine/text/Text.h"
#include "engine/ui/ScrollView.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"
#include "units/list/UnitListView.h"

#include <fstream>

// The picture that --shot asks for.
inline void KeepShot(Screenful& screen) {
    if (options.shot.empty()) return;
    const auto isWritten = bool((std::ofstream(options.shot, std::ios::binary) << screen.Shot().ToPng()).flush());
    Check(isWritten, "the picture " + options.shot + " can't be written");
}

// ---- frames of the game itself, with a new player at home
inline void MeasureGame(const char* rules, void (*measure)(Screenful&, Results&), Screenful& screen, Results& results) {
    // Not const, because mkdtemp writes the real name over the six X.
    std::string folder = std::filesystem::temp_directory_path() / "frame-XXXXXX";
    Check(mkdtemp(folder.data()), "no folder for the files");
    Background::SetThreaded(true);
    Canvas::SetSmallest({720, 1280}); // as the game does
    Game::Playing game(folder, rules);
    // The constructor has ended its own game loop after preparing the player, so the title must be
    // opened again before Enter can tap on it.
    game.OpenTitle();
    game.Enter();
    measure(screen, results);
    KeepShot(screen);
    GameLoop::End();
    std::filesystem::remove_all(folder);
}

// From now on: what loading took before does not count.
inline void ForgetMemory() {
    // Writing 5 makes Linux set the peak of resident memory back to its present value; MostMemory
    // reads that peak later.
    std::ofstream("/proc/self/clear_refs") << 5;
}
inline double MostMemory() {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    // Goes word by word, since the number follows its label. Linux gives it in kilobytes: 204800
    // comes back as 200. Without the label the result is 0.
    for (std::string word; status >> word;)
        if (word == "VmHWM:") status >> kilobytes;
    return kilobytes / 1024;
}

inline void MeasureFight(Screenful& screen, Results& results) {
    Fight fight;
    GameLoop::Advance(frameLength);
    screen.Draw(); // a player has seen the field by now
    ForgetMemory();
    std::vector<double> frames, copies;
    for (int frame = 0; frame < int(Fight::seconds / frameLength); ++frame) {
        const double time = TimeOf([&] {
            // The time is counted in frames and not taken from a clock, so the same events fall
            // into the same frames on a slow machine.
            fight.Play(float(frame) * frameLength);
            GameLoop::Advance(frameLength);
            screen.Draw();
        });
        frames.push_back(time);
        copies.push_back(screen.TimeOfCopy());
        // Waits for the rest of the sixtieth: a frame of 5 ms is followed by about 11.7 ms of
        // sleep. After one of 20 ms the duration is negative and there is no sleep.
        std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(frameLength * 1000 - time));
    }
    results["median_ms"] = Median(frames);
    results["p99_ms"] = Part(frames, 0.99);
    results["longest_ms"] = Part(frames, 1);
    results["ratio"] = Median(frames) / Median(copies);
    results["memory_mb"] = MostMemory();
}

inline void MeasureHome(Screenful& screen, Results& results) {
    for (int i = 0; i < 120; ++i) GameLoop::Frame(frameLength); // everything has arrived
    MeasureIdle(screen, results);
    MeasureFrames(screen, results);
}

// A long list, from its top to its end.
inline void MeasureScrolling(const SceneObject& list, Screenful& screen, Results& results) {
    const auto scroll = list.GetBelow<ScrollView>();
    std::vector<double> frames, copies;
    for (int i = 0; i < counted; ++i) {
        // With 200 counted frames the position goes from 1 down to 0.005, in steps of 0.005.
        scroll->SetVerticalPosition(1 - float(i) / float(counted));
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

// The list of all units.
inline void MeasureUnits(Screenful& screen, Results& results) {
    using namespace Game;
    HomeSceneBase::NextScene<HomeUnitMenuSceneTask>();
    Playing::StepUntil([] { return Scenes::Find("Menu/All") && Playing::IsSettled(); });

    Ref<UnitListView> list;
    // Tap runs two frames and StepUntil keeps to sixty a second, so this time holds the waits
    // between frames as well as the work.
    results["open_ms"] = TimeOf([&] {
        Playing::Tap("Menu/All");
        Playing::StepUntil([&] {
            for (auto& each : Scenes::FindAll<UnitListView>()) list = each;
            return bool(list);
        });
        screen.Draw();
    });
    for (int i = 0; i < uncounted; ++i) GameLoop::Frame(frameLength); // it slides in

    MeasureScrolling(*list->Object(), screen, results);
}

// The present box of a player who has gone on winning when he can't carry any more.
inline void MeasurePresents(Screenful& screen, Results& results) {
    using namespace Game;
    const auto isFilled = [] {
        // The dialog may be there before its number has a text; only with one does it count as
        // open.
        const auto number = Scenes::Find("PresentListDialog/Window/Number");
        return number && *number->Get<Text>()->text != "";
    };
    results["open_ms"] = TimeOf([&] {
        Playing::Tap("Root/Presents");
        Playing::StepUntil(isFilled);
        GameLoop::Frame(frameLength);
        screen.Draw();
    });
    MeasureScrolling(*Scenes::Find("PresentListDialog/Window/List"), screen, results);
}
