/*
 * Arranges all enabled parts in one pass whenever the layout has changed. Parts enter and leave a
 * shared list as they are enabled and disabled; Update orders them by depth and runs them once
 * across and once upright. WishOf and Place are what the layouts use to ask a child for its length
 * and to put it in its place.
 */
#include "engine/ui/LayoutPart.h"
#include "engine/draw/Graphic.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/LayoutElement.h"

#include <algorithm>

void FieldCodec<Padding>::Write(const Padding& field, JsonWriter& to) {
    to.BeginList();
    for (float side : {field.left, field.top, field.right, field.bottom}) to.Number(side);
    to.EndList();
}

// Holds bare pointers, so a part has to be taken out by OnDisabled before it is gone.
static std::vector<LayoutPart*> shown;

void LayoutPart::OnEnabled() {
    shown.push_back(this);
}
void LayoutPart::OnDisabled() {
    std::erase(shown, this);
}

// Parents come before their children, and an object's own size before the places in it.
static int Turn(const LayoutPart& part) {
    // Depth counts double to leave room for two steps per object: two levels down, a fitter gets
    // 4, a layout 5, and their children's parts at least 6.
    int turn = part.ArrangesChildren() ? 1 : 0;
    for (auto above = part.Object()->Parent(); above; above = above->Parent()) turn += 2;
    return turn;
}

void LayoutPart::Update() {
    if (!Changes::layout) return;
    // A list of its own, since arranging may enable or disable parts and so change the shared one.
    std::vector<std::pair<int, LayoutPart*>> parts;
    for (auto* part : shown)
        if (part->IsActiveAndEnabled()) parts.emplace_back(Turn(*part), part);
    std::ranges::sort(parts, {}, &std::pair<int, LayoutPart*>::first);
    // All widths come before any height, because the height of a text depends on its width.
    for (Axis axis : {across, upright})
        for (auto& [turn, part] : parts) Guard([&] { part->Arrange(axis); });
    // Cleared after arranging, so that the pass doesn't call for another by its own changes; those
    // made in OnArranged still can.
    Changes::layout = false;
    for (auto& [turn, part] : parts) Guard([&] { part->OnArranged(); });
}

std::vector<SceneObject*> LayoutPart::ShownChildren() const {
    std::vector<SceneObject*> children;
    for (size_t i = 0; i < Object()->ChildCount(); ++i)
        if (auto* child = Object()->Child(i).Get(); child && child->IsActiveSelf()) children.push_back(child);
    return children;
}

LayoutPart::Wish LayoutPart::WishOf(const SceneObject& child, Axis axis) {
    bool fills = child.AnchorMin().*axis < child.AnchorMax().*axis;
    auto* element = child.FindComponent<LayoutElement>();
    auto* fitter = child.FindComponent<ContentSizeFitter>();
    // Anchors that stretch count as one share, unless the element names its own.
    float shares = element && element->Flexible(axis) > 0 ? element->Flexible(axis) : fills ? 1 : 0;
    // What takes a share starts from 0, or its present size would be counted as a need.
    float length = shares > 0 ? 0 : child.Size().*axis;
    if (fitter && fitter->Fits(axis)) length = fitter->FittingLength(axis);
    return {element ? std::max(length, element->Minimum(axis)) : length, shares};
}

void LayoutPart::Place(SceneObject& child, Axis axis, float start, float length, float room) {
    child.AddRect();
    float pivot = child.Pivot().*axis;
    float anchor = child.AnchorMin().*axis, span = child.AnchorMax().*axis - anchor;
    Vector2 delta = child.SizeDelta(), at = child.At();
    // The size is delta plus the anchors' part of the room, so that part is taken off.
    delta.*axis = length - room * span;
    // Upright, start counts from the top but positions from below. With room 400, start 50, length
    // 100, pivot 0.5 and both anchors at 1, begin is 250 and the position 250 + 50 - 400 = -100.
    float begin = axis == across ? start : room - start - length;
    at.*axis = begin + length * pivot - room * (anchor + span * pivot);
    child.SetSizeDelta(delta);
    child.SetAt(at);
}
