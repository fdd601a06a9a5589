/*
 * Takes a component through its created, enabled, disabled and destroyed steps. Refresh compares
 * the flags with what the object and the component now ask for and runs the steps that are due;
 * Finish runs the closing ones, each only if its opening step was taken. Destroy only marks the
 * component and queues it with Scenes.
 */
#include "engine/scene/Component.h"
#include "engine/scene/Changes.h"
#include "engine/scene/Scenes.h"

Ref<SceneObject> Component::Object() const {
    return _object;
}

void Component::SetEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    Changes::drawing = Changes::layout = true;
    if (_object) Refresh();
}

void Component::Refresh() {
    if (_object->_activeInTree && !_created && !IsDestroyed()) {
        _created = true;
        Scenes::Enlist(*this);
        Guard([&] { OnCreated(); });
    }
    // Worked out after OnCreated, which may itself have disabled or destroyed this component.
    bool running = _object->_activeInTree && _enabled && _created && !IsDestroyed();
    if (running == _running || IsDestroyed()) return;
    // Set before the handler runs, so that a SetEnabled inside it is compared with the new state.
    _running = running;
    if (ClassInfo::Of(*this).wants & ClassInfo::wantsEnabled) Guard([&] { running ? OnEnabled() : OnDisabled(); });
    if (running && !_begun) Scenes::WaitForBegin(*this);
}

void Component::Finish() {
    if (std::exchange(_running, false)) Guard([&] { OnDisabled(); });
    if (std::exchange(_created, false)) Guard([&] { OnDestroyed(); });
}

void Component::Destroy() {
    if (IsDestroyed()) return;
    MarkDestroyed();
    if (_object->_graphic == AsGraphic()) _object->_graphic = nullptr;
    Changes::drawing = Changes::layout = true;
    Scenes::_doomedComponents.push_back(this);
}

Routine Component::StartRoutine(Routine routine) {
    return RoutineRunner::Start(std::move(routine), this);
}
void Component::StopRoutines() {
    RoutineRunner::StopAll(*this);
}
