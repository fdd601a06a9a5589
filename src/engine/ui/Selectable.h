#pragma once
#include "engine/core/Action.h"
#include "engine/draw/Image.h"
#include "engine/input/PointerHandlers.h"
#include "engine/scene/MessageCall.h"

// Base of all controls. It can be switched off, and the image on its object shows its state.
class Selectable : public Component, public HoverHandler, public PressHandler {
public:
    template <class Visitor> void VisitFields(Visitor&& visit) {
        Component::VisitFields(visit);
        visit(std::string_view("interactable"), _interactable);
        FOR_EACH(VISIT_FIELD, pressed, disabled, _normal)
    }
    Shared<Sprite> pressed, disabled; // without one the image stays as it is

    bool IsInteractable() const { return _interactable; }
    void SetInteractable(bool interactable);
    bool IsPressed() const { return _isDown; }

    void OnCreated() override;
    void OnDisabled() override;
    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;

private:
    void ShowState();
    Shared<Sprite> _normal; // what the image shows otherwise
    bool _interactable = true, _isDown = false, _isOver = false;
};
