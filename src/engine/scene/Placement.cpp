// Where an object stands: the part of SceneObject that deals with places and rectangles.
#include "engine/scene/Changes.h"
#include "engine/scene/SceneObject.h"

#include <cmath>
#include <utility>

// False when the field has that value already.
template <class T> static bool Change(T& field, const T& value) {
    // Stores the new value in either case and compares it with the old one that exchange hands
    // back.
    return std::exchange(field, value) != value;
}

// As long as _hasMoved is unset, even a call that changes nothing gets through: placing an object
// where it already stands counts as its first move.
void SceneObject::Moved(bool hasChanged) {
    if (!hasChanged && _hasMoved) return;
    _hasMoved = true;
    Changes::drawing = true;
}
void SceneObject::Resized() {
    Changes::drawing = Changes::layout = true;
}

// The point from which _at is counted. Without a rectangle on both sides it is zero, and _at is
// then the position itself. In a parent that runs from x -100 to 100, anchors 0 and 1 with a pivot
// of 0.5 give -100 + 200 * 0.5 = 0.
Vector2 SceneObject::AnchorPoint() const {
    if (!_hasRect || !_parent || !_parent->_hasRect) return {};
    const Rect parent = HoldOf(_parent->Rectangle(), _parent->BesideColumn());
    return {parent.x + parent.width * (_anchorMin.x + (_anchorMax.x - _anchorMin.x) * _pivot.x),
        parent.y + parent.height * (_anchorMin.y + (_anchorMax.y - _anchorMin.y) * _pivot.y)};
}

// Worked out anew each time from the anchor point, so the object follows when its parent's
// rectangle changes.
Vector3 SceneObject::Position() const {
    Vector2 place = AnchorPoint() + _at;
    return {place.x, place.y, _z};
}

void SceneObject::SetPosition(Vector3 position) {
    _z = position.z;
    Moved(Change(_at, Vector2(position) - AnchorPoint()));
}

void SceneObject::SetAngles(Vector3 angles) {
    Moved(Change(_angles, angles));
}

void SceneObject::SetScale(Vector3 scale) {
    Moved(Change(_scale, scale));
}

Matrix3 SceneObject::LocalMatrix() const {
    return Matrix3::From(Position(), _angles, _scale);
}

Matrix3 SceneObject::WorldMatrix() const {
    return _parent ? _parent->WorldMatrix() * LocalMatrix() : LocalMatrix();
}

Vector3 SceneObject::WorldPosition() const {
    return _parent ? _parent->ToWorld(Position()) : Position();
}

void SceneObject::SetWorldPosition(Vector3 position) {
    SetPosition(_parent ? _parent->ToLocal(position) : position);
}

// ---- rectangle
void SceneObject::AddRect() {
    if (_hasRect) return;
    // Read before the rectangle counts, because the anchor point may differ from zero afterwards.
    // SetPosition then makes up for it: an object at x 30 whose anchor point becomes 100 gets an
    // _at of -70 and stays where it was.
    Vector3 position = Position();
    _hasRect = true;
    if (_parent) SetPosition(position);
    Resized();
}

void SceneObject::SetAnchors(Vector2 min, Vector2 max) {
    AddRect();
    // Must be taken before the anchors are overwritten. Moving both by the same amount changes no
    // size: from 0 and 0 to 1 and 1 grows by 0 and is only a move, while 0 and 1 grows by 1 and
    // puts the layout out of date.
    Vector2 grows = (max - min) - (_anchorMax - _anchorMin);
    const bool hasNewMin = Change(_anchorMin, min), hasNewMax = Change(_anchorMax, max);
    if (std::abs(grows.x) + std::abs(grows.y) > 1e-6f) // more than rounding
        Resized();
    else
        Moved(hasNewMin || hasNewMax);
}

void SceneObject::SetPivot(Vector2 pivot) {
    AddRect();
    if (Change(_pivot, pivot)) Resized();
}

void SceneObject::SetSizeDelta(Vector2 delta) {
    AddRect();
    if (Change(_sizeDelta, delta)) Resized();
}

void SceneObject::SetAt(Vector2 at) {
    if (!_hasRect) return SetPosition({at.x, at.y, _z});
    Moved(Change(_at, at));
}

Vector2 SceneObject::OffsetMin() const {
    return {_at.x - _sizeDelta.x * _pivot.x, _at.y - _sizeDelta.y * _pivot.y};
}
Vector2 SceneObject::OffsetMax() const {
    return OffsetMin() + _sizeDelta;
}

// The reverse of OffsetMin and OffsetMax. The size goes first, as the place is counted with the
// new _sizeDelta. With a pivot of 0.5, min 10 and max -30 give a delta of -40 and an _at of 10 -
// 20 = -10; OffsetMin then returns -10 + 20 = 10.
void SceneObject::SetOffsets(Vector2 min, Vector2 max) {
    SetSizeDelta(max - min);
    SetAt({min.x + _sizeDelta.x * _pivot.x, min.y + _sizeDelta.y * _pivot.y});
}

Vector2 SceneObject::Size() const {
    if (!_hasRect) return {};
    // With both anchors in one point there is nothing of the parent to fill, so the delta is the
    // whole size. Otherwise it is added to the filled share: anchors 0 and 1 in a width of 200
    // with a delta of -40 give 160.
    if (_anchorMin == _anchorMax || !_parent) return _sizeDelta;
    const Vector2 parent = FillsAcross() ? _parent->Size() : _parent->Room();
    return {parent.x * (_anchorMax.x - _anchorMin.x) + _sizeDelta.x,
        parent.y * (_anchorMax.y - _anchorMin.y) + _sizeDelta.y};
}

void SceneObject::SetSize(Vector2 size) {
    AddRect();
    const bool filled = FillsAcross();
    // Adds what is missing to the delta: at a size of 160 with a delta of -40, a wanted 100 makes
    // it -100.
    SetSizeDelta(_sizeDelta + size - Size());
    if (filled != FillsAcross()) SetSizeDelta(_sizeDelta + size - Size()); // it holds on to another width now
}

Rect SceneObject::Rectangle() const {
    Vector2 size = Size();
    return {-_pivot.x * size.x, -_pivot.y * size.y, size.x, size.y};
}

// Takes the column off the width, half on either side: x -100 and width 200 with 40 beside become
// x -80 and width 160. What fills across keeps the whole parent.
Rect SceneObject::HoldOf(Rect parent, float beside) const {
    if (FillsAcross()) return parent;
    return {parent.x + beside / 2, parent.y, parent.width - beside, parent.height};
}

float SceneObject::BesideColumn() const {
    return BesideColumn(_parent ? _parent->BesideColumn() : 0);
}

void SceneObject::SetBesideColumn(float width) {
    if (Change(_besideColumn, width)) Resized();
}

void SceneObject::FillParent() {
    // The anchors span the parent, so a zero delta takes over its size, and a zero place lays the
    // one on the other whatever the pivot is.
    SetAnchors({0, 0}, {1, 1});
    SetSizeDelta({});
    SetAt({});
}
