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

static std::vector<LayoutPart*> shown;

void LayoutPart::OnEnabled() {
    shown.push_back(this);
}
void LayoutPart::OnDisabled() {
    std::erase(shown, this);
}

// Parents come before their children, and an object's own size before the places in it.
static int Turn(const LayoutPart& part) {
    int turn = part.ArrangesChildren() ? 1 : 0;
    for (auto above = part.Object()->Parent(); above; above = above->Parent()) turn += 2;
    return turn;
}

void LayoutPart::Update() {
    if (!Changes::layout) return;
    std::vector<std::pair<int, LayoutPart*>> parts;
    for (auto* part : shown)
        if (part->IsActiveAndEnabled()) parts.emplace_back(Turn(*part), part);
    std::ranges::sort(parts, {}, &std::pair<int, LayoutPart*>::first);
    for (Axis axis : {across, upright})
        for (auto& [turn, part] : parts) Guard([&] { part->Arrange(axis); });
    Changes::layout = false;
    for (auto& [turn, part] : parts) Guard([&] { part->OnArranged(); });
}

std::vector<SceneObject*> LayoutPart::ShownChildren() const {
    std::vector<SceneObject*> children;
    for (size_t i = 0; i < Object()->ChildCount(); ++i)
        if (auto* child = Object()->Child(i).Get(); child && child->IsActiveSelf()) children.push_back(child);
    return children;
}

float LayoutPart::WantedLength(const SceneObject& object, Axis axis) {
    float length = Shares(object, axis) > 0 ? 0 : object.Size().*axis;
    if (auto* fitter = object.FindComponent<ContentSizeFitter>(); fitter && fitter->Fits(axis))
        length = fitter->FittingLength(axis);
    if (auto* element = object.FindComponent<LayoutElement>()) length = std::max(length, element->Minimum(axis));
    return length;
}

float LayoutPart::Shares(const SceneObject& object, Axis axis) {
    if (auto* element = object.FindComponent<LayoutElement>(); element && element->Flexible(axis) > 0)
        return element->Flexible(axis);
    return object.AnchorMin().*axis < object.AnchorMax().*axis ? 1 : 0;
}

void LayoutPart::Place(SceneObject& child, Axis axis, float start, float length) const {
    Vector2 size = child.Size();
    if (size.*axis != length) {
        size.*axis = length;
        child.SetSize(size);
    }
    Rect around = Object()->Rectangle();
    float edge = axis == across ? around.x + start : around.Max().y - start - length;
    Vector3 position = child.Position();
    Vector2 wanted = position;
    wanted.*axis = edge + child.Pivot().*axis * length;
    if (wanted != Vector2(position)) child.SetPosition({wanted.x, wanted.y, position.z});
}
