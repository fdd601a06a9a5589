#pragma once
#include "engine/core/Action.h"
#include "engine/input/PointerHandlers.h"

enum class PointerEventType : int {
    enter,
    exit,
    down,
    up,
    click,
    drag,
    drop,
    scroll,
    updateSelected,
    select,
    deselect,
    move,
    potentialDrag,
    beginDrag,
    endDrag,
    submit,
    cancel
};

// Hands the events of its object on to a list of entries that code adds. This one lets drags through to what lies above
// its object, like a list that scrolls.
class EventTriggerBase : public Component,
                         public HoverHandler,
                         public PressHandler,
                         public ScrollHandler,
                         public SelectHandler {
public:
    struct Entry {
        PointerEventType type = PointerEventType::click;
        Event<const PointerEvent&> callback;
    };
    std::vector<Entry> entries;

    void Add(PointerEventType type, Action<const PointerEvent&> action);
    void Execute(PointerEventType type, const PointerEvent& event); // in the order of the list

    void OnPointerEnter(const PointerEvent& event) override { Execute(PointerEventType::enter, event); }
    void OnPointerExit(const PointerEvent& event) override { Execute(PointerEventType::exit, event); }
    void OnPointerDown(const PointerEvent& event) override { Execute(PointerEventType::down, event); }
    void OnPointerUp(const PointerEvent& event) override { Execute(PointerEventType::up, event); }
    void OnPointerClick(const PointerEvent& event) override { Execute(PointerEventType::click, event); }
    bool OnScroll(const PointerEvent& event) override; // taken only when an entry asks for it
    void OnSelect(const PointerEvent& event) override { Execute(PointerEventType::select, event); }
    void OnDeselect(const PointerEvent& event) override { Execute(PointerEventType::deselect, event); }
    void OnUpdateSelected(const PointerEvent& event) override { Execute(PointerEventType::updateSelected, event); }
    void OnMove(const PointerEvent& event) override { Execute(PointerEventType::move, event); }
    void OnSubmit(const PointerEvent& event) override { Execute(PointerEventType::submit, event); }
    void OnCancel(const PointerEvent& event) override { Execute(PointerEventType::cancel, event); }
};

// This one takes drags and drops too, whether an entry asks for them or not.
class EventTrigger : public EventTriggerBase, public DragHandler, public DropHandler {
public:
    void OnPotentialDrag(const PointerEvent& event) override { Execute(PointerEventType::potentialDrag, event); }
    void OnBeginDrag(const PointerEvent& event) override { Execute(PointerEventType::beginDrag, event); }
    void OnDrag(const PointerEvent& event) override { Execute(PointerEventType::drag, event); }
    void OnEndDrag(const PointerEvent& event) override { Execute(PointerEventType::endDrag, event); }
    void OnDrop(const PointerEvent& event) override { Execute(PointerEventType::drop, event); }
};
