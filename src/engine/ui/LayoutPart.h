#pragma once
#include "engine/draw/Shown.h"
#include "engine/scene/SceneObject.h"

// How far a layout stays away from the edges of its rectangle: [left, top, right, bottom] in a file.
struct Padding {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Padding&) const = default;
    float Before(float Vector2::* axis) const { return axis == &Vector2::x ? left : top; }
    float Along(float Vector2::* axis) const { return axis == &Vector2::x ? left + right : top + bottom; }
};
template <> struct FieldCodec<Padding> : PlainCodec<Padding> {
    static void Read(Value from, Padding& field, ReadContext&) { engine::ReadNumbers(from, &field.left, 4, 4); }
    static void Write(const Padding& field, JsonWriter& to);
};

// A component that sets sizes or places by itself. Once in each frame in which something changed, all of them work out
// their widths, parents first, and then their heights, which may follow from the widths.
class LayoutPart : public Component {
public:
    using Axis = float Vector2::*;
    static constexpr Axis across = &Vector2::x, upright = &Vector2::y;

    static void Update(); // the layout step of the frame

    virtual void Arrange(Axis axis) = 0;
    virtual void OnArranged() {} // when all sizes and places are right
    virtual bool ArrangesChildren() const { return false; }
    virtual float ContentLength(Axis axis) const { return 0; } // of the children, with the space around and between

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    std::vector<SceneObject*> ShownChildren() const;
    // What a child wants along an axis: its own length, or what its ContentSizeFitter and LayoutElement ask for, and
    // its shares of the room that is left. One that is anchored to both sides takes one share.
    struct Wish {
        float length, shares;
    };
    static Wish WishOf(const SceneObject& child, Axis axis);
    // Counted from the left, or from the top, of this object's room, which is so long.
    static void Place(SceneObject& child, Axis axis, float start, float length, float room);
};
