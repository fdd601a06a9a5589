#pragma once
#include "engine/ui/Selectable.h"

// A value from 0 to 1 on a track: its object, or the one in which the knob moves. From left to right, or upright from
// the bottom to the top.
class Slider : public Selectable, public DragHandler {
public:
    template <class Visitor> void VisitFields(Visitor&& visit) {
        Selectable::VisitFields(visit);
        visit(std::string_view("value"), _value);
        FOR_EACH(VISIT_FIELD, isUpright, fill, knob, changed)
    }
    bool isUpright = false;
    Ref<SceneObject> fill; // reaches from the beginning to the value
    Ref<SceneObject> knob; // stands at the value
    MessageCall changed;   // with the new value, at every real change, also by code
    Event<float> onChange;

    float Value() const { return _value; }
    void SetValue(float value);
    // How much of the track the knob covers, 0 to 1. Above 0 it shows which part of a list is seen.
    void SetKnobLength(float length);

    void OnCreated() override;
    void OnPointerDown(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    bool DragsAtOnce() const override { return true; }

private:
    void Show();
    float PlaceOnTrack(const PointerEvent&) const;
    float _value = 0, _knobLength = 0;
    float _grabbedAt = 0; // from the knob's beginning to the pointer
};
