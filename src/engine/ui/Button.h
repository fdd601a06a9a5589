#pragma once
#include "engine/ui/Selectable.h"

// A plain button.
class Button : public Selectable {
public:
    FIELDS(Selectable, clicked)
    MessageCall clicked; // what the scene file asks for
    Event<> onClick;     // what code adds

    void OnPointerClick(const PointerEvent&) override;
};
