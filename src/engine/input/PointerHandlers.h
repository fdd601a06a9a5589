#pragma once
#include "engine/input/PointerEvent.h"

// A component that wants to hear of the pointer derives one or more of these next to Component. The front-most graphic
// that takes touches decides: its object gets the event, or the nearest one above it with a component that handles it.

// An object that contains another one counts as entered as long as the pointer is over either.
struct HoverHandler {
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {} // also while it is held
};

// At a release: up, then click when it happens over the pressed object. A press also selects the object.
struct PressHandler {
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {} // wherever the pointer is then
    virtual void OnPointerClick(const PointerEvent&) {}
};

// Once a drag begins it stays with its object until the release. When a press below it turns into a drag, the pressed
// object gets its "up" at once and no click: so lists scroll from the buttons in them.
struct DragHandler {
    virtual void OnPotentialDrag(const PointerEvent&) {} // at the press; it may never become a drag
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
    // Asked at the press. True: that is a drag already, and nothing in front of this object is pressed.
    virtual bool DragsAtOnce() const { return false; }
};

struct DropHandler {
    virtual void OnDrop(const PointerEvent&) {} // something was dragged here and let go, before its drag ends
};

struct ScrollHandler {
    virtual bool OnScroll(const PointerEvent&) { return true; } // false: the next one above gets the wheel
};

// The object that was pressed last is the selected one.
struct SelectHandler {
    virtual void OnSelect(const PointerEvent&) {}
    virtual void OnDeselect(const PointerEvent&) {}       // before the next object hears of its press
    virtual void OnUpdateSelected(const PointerEvent&) {} // every frame
    virtual void OnMove(const PointerEvent&) {}           // the arrow keys; `scroll` tells the direction
    virtual void OnSubmit(const PointerEvent&) {}         // the return key
    virtual void OnCancel(const PointerEvent&) {}         // the escape key
};
