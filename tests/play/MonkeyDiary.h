/*
 * Counts touches by kind and by place, and the server's paths by name, so that the monkey can
 * prefer what is new, leave places that he knows too well and choose a path to disturb. Touched
 * feeds the first two counts and the total, Called feeds the third, and Print shows places and
 * paths at the end.
 */
#pragma once
#include "app/scene/SceneBase.h"
#include "ui/dialog/ZoomWindow.h"

#include <map>

// What the monkey has touched, where that was, and what it has asked of the server.
class MonkeyDiary {
public:
    int TimesTouched(const SceneObject& object) const {
        const auto found = _touched.find(KindOf(object));
        return found == _touched.end() ? 0 : found->second;
    }
    // In percent, but of at least 100 touches, so that the first few do not bore him: 30 of 60
    // give 30, not 50.
    int ShareOfPlace(const SceneObject& object) { return 100 * _places[PlaceOf(object)] / std::max(_total, 100); }
    void Touched(const SceneObject& object) {
        ++_total;
        ++_touched[KindOf(object)];
        ++_places[PlaceOf(object)];
    }
    void Called(const std::vector<std::string>& paths) {
        for (auto& path : paths)
            if (path.starts_with("/") && !path.starts_with("/debug/")) ++_calls[path];
    }
    std::vector<std::string> Paths() const {
        std::vector<std::string> paths;
        for (auto& [path, count] : _calls) paths.push_back(path);
        return paths;
    }
    void Print() const {
        Print("touched", _places);
        Print("asked for", _calls);
    }

private:
    using Counts = std::map<std::string, int>;

    // The rows of a list are all of one kind, and so are the headers of all screens.
    static std::string KindOf(const SceneObject& object) {
        const auto window = object.GetAbove<Game::ZoomWindow>();
        std::string kind = window ? ClassInfo::Of(*window).name : "";
        const SceneObject* each = &object;
        // Takes the names of the object and of up to three above it. Without digits, "Row1" and
        // "Row12" become the same kind.
        for (int i = 0; i < 4 && each; ++i, each = each->Parent().Get()) kind += " " + each->Name();
        std::erase_if(kind, [](char letter) { return letter >= '0' && letter <= '9'; });
        return kind;
    }
    static std::string PlaceOf(const SceneObject& object) {
        if (const auto window = object.GetAbove<Game::ZoomWindow>()) return ClassInfo::Of(*window).name;
        if (const auto screen = object.GetAbove<SceneBase>()) return ClassInfo::Of(*screen).name;
        const std::string path = object.Path();
        // The search starts at 1 to pass over a leading slash: "/Root/Picker" gives "/Root".
        // Without a further slash the whole path remains.
        return path.substr(0, path.find('/', 1));
    }
    static void Print(const char* what, const Counts& counts) {
        std::printf("%s:", what);
        for (auto& [name, count] : counts) std::printf(" %s %d", name.c_str(), count);
        std::puts("");
    }

    Counts _touched, _places, _calls;
    int _total = 0; // touches
};
