/*
 * Times the opening of scenes at the pace of a screen, and has a source with a generated scene to
 * open. Open starts a load, runs and draws frames until some time after it is done, and keeps the
 * worst values of all calls in two public fields. UnitList builds its scene once in the
 * constructor, answers for that one path itself and leaves other paths to the folder.
 */
#pragma once
#include "Timing.h"
#include "engine/app/GameLoop.h"
#include "engine/core/Report.h"
#include "engine/files/Resources.h"
#include "engine/scene/SceneLoad.h"

#include <filesystem>
#include <thread>

// How smoothly scenes open: frames follow each other as on a screen, and each is timed.
class Opening {
public:
    explicit Opening(std::function<void()> draw) : _draw(std::move(draw)) {}

    double longest = 0, longestReady = 0; // of a frame; from the call to the first picture

    void Open(const std::string& scene, const Shared<AssetSource>& source = nullptr) {
        constexpr int framesAfter = 30; // what comes late may hold one up, too
        const double start = Now();
        auto load = SceneLoad::Start(scene, false, source);
        double slowest = 0;
        // IsDone counts as 0 or 1, so nothing is taken off while the scene loads, however many
        // frames that needs. The loop can't end before the load is done.
        for (int left = framesAfter; left > 0; left -= load->IsDone()) {
            const double time = TimeOf([&] {
                GameLoop::Frame(frameLength);
                _draw();
            });
            slowest = std::max(slowest, time);
            // The countdown still stands at its full value only up to the first finished frame, so
            // later ones don't count as the first picture.
            if (load->IsDone() && left == framesAfter) longestReady = std::max(longestReady, Now() - start);
            std::this_thread::sleep_for(std::chrono::duration<double, std::milli>(frameLength * 1000 - time));
        }
        if (load->HasFailed()) throw FatalError("the scene " + scene + " does not open");
        if (getenv("TELL")) fmt::print(stderr, "{:8} longest {:7.1f} ready {:7.1f}\n", scene, slowest, longestReady);
        longest = std::max(longest, slowest);
    }

private:
    static constexpr float frameLength = 1 / 60.0f;
    std::function<void()> _draw;
};

// The downloads as they lie in one folder, with a scene that lists different units.
class UnitList : public FolderSource {
public:
    UnitList(const std::string& folder, int count) : FolderSource(folder) {
        std::vector<std::string> faces;
        for (auto& unit : std::filesystem::directory_iterator(folder + "/CharaCard")) {
            // The last five characters of the folder's name are its number; substr throws for a
            // shorter name.
            const std::string name = unit.path().filename(), number = name.substr(name.size() - 5);
            const std::string face = fmt::format("CharaCard/{}/image/image{}_s", name, number);
            if (Has(face + ".png")) faces.push_back(face);
        }
        // A directory is listed in no particular order; sorted, the same units are taken in each
        // run.
        std::ranges::sort(faces);
        if (int(faces.size()) < count) throw FatalError("there are too few units");
        _scene = R"({ "name": "Units", "Canvas": {}, "children": [)";
        // Eleven to a row: i = 12 is column 1 in row 1, at 72 and -78.
        for (int i = 0; i < count; ++i)
            _scene += fmt::format(
                R"({}{{ "name": "{}", "from": "Icon/Unit", "rect": {{ "anchor": "upper left", "pivot": [0, 1], "at": [{}, {}], "scale": 0.5 }},
                      "children": [ {{ "name": "Body", "children": [ {{ "name": "View",
                        "children": [ {{ "name": "Face", "Image": {{ "sprite": "{}" }} }} ] }} ] }} ] }})",
                i ? ",\n" : "", i, i % 11 * 64 + 8, i / 11 * -70 - 8, faces[i]);
        _scene += "] }";
    }
    std::optional<std::string> Read(const std::string& path) override {
        return path == "Units.scene" ? _scene : FolderSource::Read(path);
    }

private:
    std::string _scene;
};
