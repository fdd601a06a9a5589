#pragma once
#include "engine/scene/SceneAssets.h"

#include <chrono>

// A scene on its way in. It is read in the background; then it takes the place of the open scenes, or stands on top of
// them. What persists stays.
class SceneLoad {
public:
    // By name out of the built-in resources, or by path out of another source. The scene's name is the path's last
    // part.
    static Shared<SceneLoad> Start(std::string path, bool onTop = false, Shared<AssetSource> source = nullptr);
    static void Unload(std::string_view name); // one that stands on top
    static const std::string& ActiveName();    // of the scene that is open below all others
    static bool IsLoading();                   // any that will open by itself: none that is held back
    static void Reset();                       // closes everything, what persists too

    bool IsDone() const { return _done; }
    bool HasFailed() const { return _failed; } // done then too; the reason has been reported
    bool IsRead() const { return _done || (_assets && _assets->AreRead()); }
    void Cancel() { _done = true; } // before the switch: the open scenes stay
    const std::string& Name() const { return _name; }
    bool allowActivation = true; // false holds back the switch until it is set

    static void Step(); // the frame loop: switches to what is ready

private:
    using Moment = std::chrono::steady_clock::time_point;
    bool Prepare(Moment end); // false: the next frame goes on
    void Add(SceneObject& object);
    void Activate();
    std::string _name;
    bool _onTop = false, _done = false, _failed = false;
    Shared<SceneFile> _file;
    Shared<SceneAssets> _assets;
    std::unique_ptr<SceneObject> _top;
    std::vector<Component*> _unprepared; // the next one last
};
