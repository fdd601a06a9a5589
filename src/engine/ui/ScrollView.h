#pragma once
#include "engine/input/PointerHandlers.h"
#include "engine/ui/LayoutPart.h"
#include "engine/ui/Slider.h"

#include <optional>

// Lets the player move a long content up and down inside the object that it stands in, with a finger or the wheel. It
// rolls on when it is let go, and comes back when it is drawn past its ends.
class ScrollView : public LayoutPart, public DragHandler, public ScrollHandler {
public:
    FIELDS(Component, content, bar)
    Ref<SceneObject> content;
    Ref<Slider> bar; // an upright one; gone while everything fits

    // 1 shows the top, 0 the bottom. Rows that were made in this frame count too.
    float VerticalPosition() const;
    void SetVerticalPosition(float position);
    // Something else is shown now: all lists on this object and below it begin at their tops.
    static void ShowTops(const SceneObject& part);

    void Arrange(Axis) override {}
    void OnArranged() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnPotentialDrag(const PointerEvent&) override;
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override;
    void OnEndDrag(const PointerEvent&) override;
    bool DragsAtOnce() const override; // while it rolls: a touch stops it
    bool OnScroll(const PointerEvent&) override;

private:
    float Range() const;  // how far it can be moved
    float Offset() const; // how far the content's top stands above that of the view
    void SetOffset(float offset);
    void NoteSpeed(); // of the finger, since the last frame
    void Roll(float seconds);
    void ShowBar();

    std::optional<float> _sought = 1; // a position to go to when the sizes are known
    float _speed = 0;                 // upwards, in units a second
    float _wheel = 0;                 // what the wheel has still to move
    bool _isDragged = false;
    float _pointer = 0; // where it was last
    float _grabbed = 0; // the offset that the drag would have brought if the list had no ends
    float _lastOffset = 0;
    double _lastFrame = 0; // in real seconds
};
