/*
 * Owns the live objects through _tops and takes their components through the steps of a frame. A
 * component enters the lists of the calls its class wants, but Run passes it over until Begin has
 * had it. What is destroyed waits in the doomed lists, and Sweep alone takes it out of the call
 * lists and frees it, so the bare pointers in those lists stay good while a step walks them.
 */
#include "engine/scene/Scenes.h"
#include "engine/scene/Changes.h"
#include "engine/scene/NameIndex.h"

#include <algorithm>

std::vector<std::unique_ptr<SceneObject>> Scenes::_tops;
std::vector<Ref<Component>> Scenes::_beginning;
Scenes::PerFrame Scenes::_lists;
std::vector<SceneObject*> Scenes::_doomed;
std::vector<Component*> Scenes::_doomedComponents;
uint32_t Scenes::_current = 1;

// Whether the path's names are those of the object and the ones above it.
static bool StandsAt(const SceneObject* object, std::string_view path) {
    // Compares from the last name upwards: for "Canvas/TouchBlocker" the object must be
    // TouchBlocker and its parent Canvas, whatever is above. Without a slash, npos + 1 wraps to 0
    // and the whole path is the name.
    auto slash = path.rfind('/');
    if (!object || object->Name() != path.substr(slash + 1)) return false;
    return slash == path.npos || StandsAt(object->Parent().Get(), path.substr(0, slash));
}

Ref<SceneObject> Scenes::Find(std::string_view path) {
    return NameIndex::Find(path.substr(path.rfind('/') + 1),
        [&](SceneObject& object) { return object.IsActive() && !object.IsDestroyed() && StandsAt(&object, path); });
}

// ---- the frame
void Scenes::Enlist(Component& component) {
    unsigned wants = ClassInfo::Of(component).wants;
    if (wants & ClassInfo::wantsFixed) _lists.fixed.push_back(&component);
    if (wants & ClassInfo::wantsFrame) _lists.frame.push_back(&component);
    if (wants & ClassInfo::wantsLate) _lists.late.push_back(&component);
    if (wants & ClassInfo::wantsGui) _lists.gui.push_back(&component);
    if (wants & ClassInfo::wantsApp) _lists.app.push_back(&component);
}

void Scenes::WaitForBegin(Component& component) {
    // wantsApp is left out, as Tell doesn't ask whether a component has begun. A class that wants
    // none of these has nothing to wait for and counts as begun at once.
    constexpr unsigned perFrame = ClassInfo::wantsBegin | ClassInfo::wantsFixed | ClassInfo::wantsFrame |
                                  ClassInfo::wantsLate | ClassInfo::wantsGui;
    if (!(ClassInfo::Of(component).wants & perFrame))
        component._begun = true;
    else if (!std::exchange(component._waiting, true))
        _beginning.push_back(&component);
}

void Scenes::Begin() {
    for (size_t i = 0; i < _beginning.size(); ++i) { // the list may grow
        auto* component = _beginning[i].Get();
        if (!component) continue;
        // Cleared before the next check, or WaitForBegin would take a hidden component for one
        // still in the list and never add it again.
        component->_waiting = false;
        if (!component->_running) continue; // it comes back when it is shown
        component->_begun = true;
        Guard([&] { component->OnBegin(); });
    }
    _beginning.clear();
}

void Scenes::Run(const std::vector<Component*>& list, void (Component::*call)(), void (*afterEach)()) {
    // A component that is enlisted during the walk is reached too, but is skipped as long as it
    // hasn't begun.
    for (size_t i = 0; i < list.size(); ++i) // the list may grow
        if (auto* component = list[i]; component->_begun && component->IsActiveAndEnabled()) {
            Guard([&] { (component->*call)(); });
            if (afterEach) afterEach();
        }
}

// Components hear of the application's pauses and the like as soon as they are made, also before OnBegin.
template <class... Arguments> void Scenes::Tell(void (Component::*call)(Arguments...), Arguments... arguments) {
    // The size is read anew each time, so a component made by one of these calls is told in the
    // same round.
    for (size_t i = 0; i < _lists.app.size(); ++i)
        if (auto* component = _lists.app[i]; component->IsActiveAndEnabled())
            Guard([&] { (component->*call)(arguments...); });
}

void Scenes::FixedFrame() {
    Run(_lists.fixed, &Component::OnFixedFrame);
}
void Scenes::Frame() {
    Run(_lists.frame, &Component::OnFrame);
}
void Scenes::LateFrame() {
    Run(_lists.late, &Component::OnLateFrame);
}
void Scenes::GuiPass(void (*afterEach)()) {
    Run(_lists.gui, &Component::OnGuiPass, afterEach);
}
void Scenes::Pause(bool paused) {
    Tell(&Component::OnAppPause, paused);
}
void Scenes::Focus(bool focused) {
    Tell(&Component::OnAppFocus, focused);
}
void Scenes::Quit() {
    Tell(&Component::OnAppQuit);
}

void Scenes::Sweep() {
    if (_doomed.empty() && _doomedComponents.empty()) return;
    // The last notifications may doom more.
    for (size_t i = 0, k = 0; i < _doomed.size() || k < _doomedComponents.size();)
        if (i < _doomed.size())
            _doomed[i++]->Finish();
        else
            _doomedComponents[k++]->Finish();
    // The lists must let go before anything is freed, as the test reads the component itself.
    for (auto* list : {&_lists.fixed, &_lists.frame, &_lists.late, &_lists.gui, &_lists.app})
        std::erase_if(*list, [](auto* component) { return component->IsDestroyed(); });

    // These keep everything alive until the function ends, so destructors run when the lists are
    // in order again. Locals die in reverse, so the components go before the objects.
    std::vector<std::unique_ptr<SceneObject>> gone;
    std::vector<std::unique_ptr<Component>> goneComponents;
    for (auto* component : std::exchange(_doomedComponents, {})) {
        auto& siblings = component->_object->_components;
        auto place = std::ranges::find(siblings, component, &std::unique_ptr<Component>::get);
        // Moved out first, so that erase drops an empty pointer and not the component.
        goneComponents.push_back(std::move(*place));
        siblings.erase(place);
    }
    for (auto* object : std::exchange(_doomed, {})) gone.push_back(object->TakeOut());
}

// ---- scenes
void Scenes::Open(std::unique_ptr<SceneObject> top, uint32_t scene, bool current) {
    if (current) _current = scene;
    SceneObject* object = top.get();
    // Only the top object needs the number, since Of looks it up there for everything below.
    object->_scene = scene;
    _tops.push_back(std::move(top));
    object->RefreshActive(true);
    object->RefreshComponents();
}

void Scenes::CloseLater(uint32_t scene) {
    // An index stays good if _tops grows during Destroy, where an iterator would not.
    for (size_t i = 0; i < _tops.size(); ++i)
        if (_tops[i]->_scene == scene) _tops[i]->Destroy();
}

void Scenes::Close(uint32_t scene) {
    CloseLater(scene);
    // Frees components and shrinks the lists at once, so Close must not be called from a
    // component's own frame call; CloseLater leaves that to the frame's sweep.
    Sweep();
}

void Scenes::CloseAll() {
    for (size_t i = 0; i < _tops.size(); ++i) _tops[i]->Destroy();
    Sweep();
}
