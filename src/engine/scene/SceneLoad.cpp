/*
 * Brings a scene in by stages. Start reads the layout in the background, and its callback sends
 * the files named there on their way; Step then builds the objects, prepares their components in
 * slices of time and has Activate make the switch. The static methods share the list of loads and
 * the list of open scenes. Scenes are closed by number, as two open ones may have the same name.
 */
#include "engine/scene/SceneLoad.h"
#include "engine/core/Background.h"
#include "engine/files/Resources.h"
#include "engine/scene/Scenes.h"

#include <algorithm>

namespace {
struct Open {
    std::string name;
    uint32_t scene;
};
std::vector<Open> openScenes; // the first one lies below all others
std::vector<Shared<SceneLoad>> loads;
uint32_t lastScene = 1;
} // namespace

const std::string& SceneLoad::ActiveName() {
    static const std::string none;
    return openScenes.empty() ? none : openScenes.front().name;
}

Shared<SceneLoad> SceneLoad::Start(std::string path, bool onTop, Shared<AssetSource> source) {
    auto load = std::make_shared<SceneLoad>();
    // "menus/Shop" gives "Shop". Without a slash, rfind gives npos, and npos + 1 is 0, so the
    // whole path is the name.
    load->_name = path.substr(path.rfind('/') + 1);
    load->_onTop = onTop;
    loads.push_back(load);
    auto file = std::make_shared<Shared<SceneFile>>();
    Background::Share(
        [file, path, source] {
            auto found = Resources::LoadFrom(source ? source : Resources::BuiltIn(), path, typeid(SceneFile));
            if (!found) throw FatalError("there is no scene \"" + path + "\"");
            *file = std::static_pointer_cast<SceneFile>(found);
        },
        [load, file] {
            if (load->_done) return;
            load->_file = *file;
            if (*file)
                load->_assets = std::make_shared<SceneAssets>(**file);
            else
                load->_done = load->_failed = true;
        });
    return load;
}

void SceneLoad::Step() {
    constexpr std::chrono::milliseconds share(5); // of a frame
    const Moment end = Background::IsThreaded() ? std::chrono::steady_clock::now() + share : Moment::max();
    for (size_t i = 0; i < loads.size(); ++i) {
        // An index and a pointer of its own: component code that runs below may call Start, which
        // can move the vector's contents.
        auto load = loads[i];
        if (load->IsRead() && !load->_done && load->Prepare(end) && load->allowActivation) load->Activate();
    }
    std::erase_if(loads, [](auto& load) { return load->_done; });
}

bool SceneLoad::Prepare(Moment end) {
    if (_top && _unprepared.empty()) return true;
    if (!_top) {
        _done = _failed = !Guard([&] { _top = _file->Read(); });
        if (_failed) return false; // the open scenes stay
        Add(*_top);
        // Taken from the back, so turned round: parent A and child B are gathered as A, B and kept
        // as B, A, and A is prepared first.
        std::ranges::reverse(_unprepared);
    }
    while (!_unprepared.empty()) {
        if (std::chrono::steady_clock::now() > end) return false;
        Component* next = _unprepared.back();
        _unprepared.pop_back();
        Guard([&] { next->Prepare(); });
    }
    return end == Moment::max(); // else the switch has a frame of its own
}

// Parents first: sizes follow from theirs.
void SceneLoad::Add(SceneObject& object) {
    if (!object.IsActiveSelf()) return;
    for (auto& component : object.Components()) _unprepared.push_back(component.get());
    for (size_t i = 0; i < object.ChildCount(); ++i) Add(*object.Child(i));
}

void SceneLoad::Activate() {
    _done = true;
    if (!_onTop) {
        // The list is emptied before the first scene closes, so code that runs meanwhile finds
        // none open.
        for (auto& open : std::exchange(openScenes, {})) Scenes::Close(open.scene);
        Scenes::Close(Scenes::Current()); // what stood there before the first scene
    }
    openScenes.push_back({_name, ++lastScene});
    Scenes::Open(std::move(_top), lastScene, !_onTop);
}

void SceneLoad::Unload(std::string_view name) {
    auto found = std::ranges::find(openScenes, name, &Open::name);
    if (found == openScenes.end()) return Report::Warning("no scene \"" + std::string(name) + "\" is open");
    uint32_t scene = found->scene;
    openScenes.erase(found);
    Scenes::CloseLater(scene);
}

bool SceneLoad::IsLoading() {
    return std::ranges::any_of(loads, &SceneLoad::allowActivation);
}

void SceneLoad::Reset() {
    // A load whose file is still being read lives on in its callback, but Step no longer finds it,
    // so it never opens. lastScene counts on, and old numbers don't come back.
    loads.clear();
    openScenes.clear();
    Scenes::CloseAll();
}
