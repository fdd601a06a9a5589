#pragma once
#include "engine/ui/Selectable.h"

// On or off; a click changes it.
class Toggle : public Selectable {
public:
    template <class Visitor> void VisitFields(Visitor&& visit) {
        Selectable::VisitFields(visit);
        visit(std::string_view("isOn"), _isOn);
        FOR_EACH(VISIT_FIELD, mark, changed)
    }
    Ref<SceneObject> mark; // shown while it is on
    MessageCall changed;   // with the new state, at every real change, also by code
    Event<bool> onChange;

    bool IsOn() const { return _isOn; }
    void SetOn(bool on);

    void OnCreated() override;
    void OnPointerClick(const PointerEvent&) override;

private:
    bool _isOn = false;
};
