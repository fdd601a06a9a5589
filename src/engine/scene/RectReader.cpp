/*
 * Reads the place of an object from a scene file and applies it through the setters of
 * SceneObject. The order matters: anchors come first and bring a pivot along, a pivot of its own
 * replaces that, and size, place and margins build on both. Members that are left out keep what
 * the object has.
 */
#include "engine/scene/RectReader.h"

namespace {
struct Anchor {
    std::string_view name;
    Vector2 min, max;
};
// Fractions of the parent, with y counted upwards: 0 is its lower edge and 1 its upper one.
constexpr Anchor anchors[] = {
    {"center", {0.5f, 0.5f}, {0.5f, 0.5f}},
    {"top", {0.5f, 1}, {0.5f, 1}},
    {"bottom", {0.5f, 0}, {0.5f, 0}},
    {"left", {0, 0.5f}, {0, 0.5f}},
    {"right", {1, 0.5f}, {1, 0.5f}},
    {"upper left", {0, 1}, {0, 1}},
    {"upper right", {1, 1}, {1, 1}},
    {"lower left", {0, 0}, {0, 0}},
    {"lower right", {1, 0}, {1, 0}},
    {"fill", {0, 0}, {1, 1}},
    {"fill top", {0, 1}, {1, 1}},
    {"fill bottom", {0, 0}, {1, 0}},
    {"fill left", {0, 0}, {0, 1}},
    {"fill right", {1, 0}, {1, 1}},
};

// Four numbers are min x, min y, max x and max y. Anything else must be one of the names above, or
// reading fails.
Anchor ReadAnchor(Value from) {
    if (from.Kind() == ValueKind::list) {
        float numbers[4];
        engine::ReadNumbers(from, numbers, 4, 4);
        return {"", {numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
    }
    for (auto& anchor : anchors)
        if (anchor.name == from.View()) return anchor;
    throw FatalError("there is no anchor \"" + from.Text() + "\"");
}

Vector2 ReadVector(Value from) {
    Vector2 vector;
    engine::ReadNumbers(from, &vector.x, 2, 2);
    return vector;
}
} // namespace

void engine::ReadRect(Value from, SceneObject& object) {
    CheckMembers(from, {"anchor", "pivot", "size", "at", "margins", "z", "turn", "scale"});
    Value anchor = from.Find("anchor"), pivot = from.Find("pivot"), margins = from.Find("margins");
    object.AddRect();
    if (!anchor.IsNone()) {
        auto [name, min, max] = ReadAnchor(anchor);
        object.SetAnchors(min, max);
        // The pivot follows the anchor where that is a single point and is the middle where it
        // stretches: "fill top" runs from (0, 1) to (1, 1) and gives (0.5, 1).
        object.SetPivot({min.x == max.x ? min.x : 0.5f, min.y == max.y ? min.y : 0.5f});
    }
    if (!pivot.IsNone()) object.SetPivot(ReadVector(pivot));
    if (Value size = from.Find("size"); !size.IsNone()) object.SetSizeDelta(ReadVector(size));
    if (Value at = from.Find("at"); !at.IsNone()) object.SetAt(ReadVector(at));
    // They replace any "size" and "at". 10, 20, 30, 40 become the offsets (10, 40) and (-30, -20),
    // since the upper right corner moves inwards by negative amounts.
    if (!margins.IsNone()) { // left, top, right, bottom inside of what is filled
        float side[4];
        ReadNumbers(margins, side, 4, 4);
        object.SetOffsets({side[0], side[3]}, {-side[2], -side[1]});
    }
    if (Value turn = from.Find("turn"); turn.Kind() == ValueKind::list) {
        Vector3 angles;
        ReadNumbers(turn, &angles.x, 3, 3);
        object.SetAngles(angles);
    } else if (!turn.IsNone())
        object.SetAngles({0, 0, float(turn.Number())});
    // One number scales x and y alike; z stays 1 in both forms.
    if (Value scale = from.Find("scale"); scale.Kind() == ValueKind::list) {
        Vector2 both = ReadVector(scale);
        object.SetScale({both.x, both.y, 1});
    } else if (!scale.IsNone())
        object.SetScale({float(scale.Number()), float(scale.Number()), 1});
    if (Value z = from.Find("z"); !z.IsNone()) object.SetZ(float(z.Number()));
}
