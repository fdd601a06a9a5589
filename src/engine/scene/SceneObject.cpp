/*
 * Keeps the tree of scene objects: who owns whom, what is active, which components take their
 * steps, and how objects are copied and ended. Parents own their children, and Scenes::_tops owns
 * what has no parent. Changes to the tree or to visibility go in a fixed order: first the links,
 * then RefreshActive for the flags of all below, then RefreshComponents, which lets components run
 * their own code. That code may change the tree again, so the loops that call it go by index.
 */
#include "engine/scene/SceneObject.h"
#include "engine/scene/Changes.h"
#include "engine/scene/NameIndex.h"
#include "engine/scene/Scenes.h"

#include <algorithm>

SceneObject::SceneObject(std::string name) : _name(std::move(name)) {
    NameIndex::Add(*this);
}
SceneObject::~SceneObject() {
    NameIndex::Remove(*this);
}

SceneObject* SceneObject::Target(const Ref<SceneObject>& parent) {
    return uint32_t(parent.Key()) == 0 ? nullptr : &*parent;
}

SceneObject* SceneObject::Place(std::unique_ptr<SceneObject> made, SceneObject* parent) {
    SceneObject* object = made.get();
    if (parent)
        parent->Insert(std::move(made));
    else {
        object->_scene = Scenes::Current();
        Scenes::_tops.push_back(std::move(made));
        object->Resized();
    }
    // A new object isn't active in the tree yet, so under an active parent this turns it and its
    // children on, and under a hidden one it changes nothing. It must be in the tree by now, as
    // the first steps that follow may look at its parents.
    object->RefreshActive(!parent || parent->_activeInTree);
    object->RefreshComponents();
    return object;
}

Ref<SceneObject> SceneObject::Make(std::string name, Ref<SceneObject> parent) {
    return Place(std::make_unique<SceneObject>(std::move(name)), Target(parent));
}

void SceneObject::SetName(std::string name) {
    // The index goes by name, so the object leaves it under the old name and comes back under the
    // new one.
    NameIndex::Remove(*this);
    _name = std::move(name);
    NameIndex::Add(*this);
}

std::string SceneObject::Path() const {
    return _parent ? _parent->Path() + "/" + _name : _name;
}

void SceneObject::SetLayer(int layer) {
    if (_layer == layer) return;
    _layer = layer;
    Changes::drawing = true;
}

void SceneObject::SetLayerOfAll(int layer) {
    SetLayer(layer);
    for (auto& child : _children) child->SetLayerOfAll(layer);
}

void SceneObject::Persist() {
    // Scenes from SceneLoad are numbered from 2 up, so 0 is none of theirs. The number counts at
    // the top only; below a parent the call does nothing.
    if (!_parent) _scene = 0;
}

// ---- the tree
Ref<SceneObject> SceneObject::Child(size_t index) const {
    if (index >= _children.size())
        throw FatalError(Path() + " has no child " + std::to_string(index) + " of " + std::to_string(_children.size()));
    return _children[index].get();
}

SceneObject* SceneObject::Insert(std::unique_ptr<SceneObject> child) {
    SceneObject* inserted = _children.emplace_back(std::move(child)).get();
    inserted->_parent = this;
    inserted->Resized();
    if (IsDestroyed()) inserted->Destroy(); // it goes with its parent
    return inserted;
}

std::unique_ptr<SceneObject> SceneObject::TakeOut() {
    auto& siblings = _parent ? _parent->_children : Scenes::_tops;
    auto place = std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get);
    auto taken = std::move(*place);
    siblings.erase(place);
    // _parent still points to the old parent here; SetParent clears it only afterwards. The caller
    // now owns the object and must put it somewhere, or it is deleted with the returned pointer.
    Resized();
    return taken;
}

const SceneObject& SceneObject::Top() const {
    return _parent ? _parent->Top() : *this;
}

void SceneObject::SetParent(Ref<SceneObject> parent, Keep keep) {
    SceneObject* above = Target(parent);
    if (above && (above == this || above->IsBelow(*this))) throw FatalError(Path() + " can't stand below itself");
    // Both depend on the old parents, so they are read before the object is taken out. With the
    // scene number, a child that moves to the top stays in the scene of its former top object, or
    // goes on persisting with it.
    Matrix3 world = keep == Keep::world ? WorldMatrix() : Matrix3();
    uint32_t scene = Top()._scene;
    auto taken = TakeOut();
    _parent = nullptr;
    if (above)
        above->Insert(std::move(taken));
    else {
        _scene = scene;
        Scenes::_tops.push_back(std::move(taken));
    }
    if (keep == Keep::world) {
        Matrix3 local = above ? above->WorldMatrix().Inverse() * world : world;
        // Negative when the matrix mirrors: right (-2, 0) and up (0, 3) give -6. Angles and a
        // positive scale can't express that, so right is turned to (2, 0), angle 0 and scale (2,
        // 3) are read, and the minus goes back into x: (-2, 3).
        bool mirrored = local.right.x * local.up.y - local.right.y * local.up.x < 0;
        if (mirrored) local.right = local.right * -1;
        SetAngles(local.Angles());
        SetScale(local.Scale());
        if (mirrored) _scale.x = -_scale.x;
        SetPosition(local.place);
    }
    RefreshActive(!above || above->_activeInTree);
    RefreshComponents();
}

size_t SceneObject::SiblingIndex() const {
    auto& siblings = _parent ? _parent->_children : Scenes::_tops;
    return size_t(std::ranges::find(siblings, this, &std::unique_ptr<SceneObject>::get) - siblings.begin());
}

void SceneObject::SetSiblingIndex(size_t index) {
    auto& siblings = _parent ? _parent->_children : Scenes::_tops;
    auto from = siblings.begin() + ptrdiff_t(SiblingIndex());
    // Too large an index means the last place, which SetLast relies on. The others keep their
    // order: in A B C D, moving A to 2 gives B C A D, and moving D to 1 gives A D B C.
    auto to = siblings.begin() + ptrdiff_t(std::min(index, siblings.size() - 1));
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    Resized();
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (auto* object = _parent; object; object = object->_parent)
        if (object == &ancestor) return true;
    return false;
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    auto slash = path.find('/');
    auto name = path.substr(0, slash);
    for (auto& child : _children)
        if (child->_name == name && !child->IsDestroyed()) {
            if (slash == path.npos) return child.get();
            // Siblings may share a name. If the first "Panel" has no "Button" below it, the search
            // goes on with the next "Panel".
            if (auto found = child->Find(path.substr(slash + 1))) return found;
        }
    return nullptr;
}

// ---- shown or hidden
void SceneObject::SetActive(bool active) {
    if (_active == active) return;
    _active = active;
    RefreshActive(!_parent || _parent->_activeInTree);
    RefreshComponents();
}

void SceneObject::RefreshActive(bool parentActive) {
    bool active = parentActive && _active;
    // What is below depends only on this flag and its own switches, so when the flag stays, the
    // whole branch does. No component code runs here: all flags are right before the first
    // Refresh.
    if (active == _activeInTree) return;
    _activeInTree = active;
    Resized();
    for (auto& child : _children) child->RefreshActive(active);
}

void SceneObject::RefreshComponents() {
    for (size_t i = 0; i < _components.size(); ++i) _components[i]->Refresh();
    // A step may add, move or hide children: go on until none of them needs one.
    for (size_t i = 0; i < _children.size(); ++i) {
        auto* child = _children[i].get();
        // A child switched off by itself was hidden before and still is, so nothing has changed
        // for its components.
        if (!child->_active || child->IsDestroyed()) continue;
        child->RefreshComponents();
        // The step has moved or removed this child, so the index can't be relied on. ++i turns
        // size_t(-1) into 0, and the pass starts over.
        if (i >= _children.size() || _children[i].get() != child) i = size_t(-1);
    }
}

// ---- components
void SceneObject::Adopt(std::unique_ptr<Component> component) {
    component->_object = this;
    if (auto* graphic = component->AsGraphic()) {
        if (_graphic) throw FatalError(Path() + " has a graphic already");
        _graphic = graphic;
        AddRect();
    }
    _components.push_back(std::move(component));
}

Component* SceneObject::Attach(std::unique_ptr<Component> component) {
    Component* made = component.get();
    ClassInfo::Of(*made); // a class without its CLASS line fails here, not later
    Adopt(std::move(component));
    Resized();
    if (IsDestroyed()) made->MarkDestroyed();
    made->Refresh();
    return made;
}

bool SceneObject::SendMessage(std::string_view message, const MessageArgument& argument) {
    bool isReceived = false;
    for (size_t i = 0; i < _components.size(); ++i)
        if (auto* component = _components[i].get(); !component->IsDestroyed())
            isReceived |= !Guard([&] { isReceived |= component->Receive(message, argument); });
    return isReceived;
}

void SceneObject::CallMethod(std::string_view method, const MessageArgument& argument) {
    if (!SendMessage(method, argument))
        Report::Warning(Path() + " has no component with a method \"" + std::string(method) + "\"");
}

// ---- the end
void SceneObject::Destroy() {
    if (IsDestroyed()) return;
    // The whole branch is marked at once, but only its root goes on the list. A later Destroy on
    // something below returns at the first line.
    MarkTreeDestroyed();
    Scenes::_doomed.push_back(this);
    Changes::drawing = Changes::layout = true;
}

void SceneObject::MarkTreeDestroyed() {
    MarkDestroyed();
    for (auto& component : _components) component->MarkDestroyed();
    for (auto& child : _children) child->MarkTreeDestroyed();
}

void SceneObject::Finish() {
    for (size_t i = 0; i < _components.size(); ++i) _components[i]->Finish();
    for (size_t i = 0; i < _children.size(); ++i) _children[i]->Finish();
}

// ---- copies
Ref<SceneObject> SceneObject::Clone(Ref<SceneObject> parent) const {
    auto made = std::make_unique<SceneObject>(_name);
    Copies copies;
    // Two passes: the first makes all objects and components and notes which copy belongs to which
    // original, so that in the second a reference can also point to what comes later in the tree.
    // The copy enters the tree last: its first steps find the fields filled, and a clone put below
    // its own original doesn't copy itself.
    made->CopyTree(*this, copies);
    made->CopyFields(*this, copies);
    return Place(std::move(made), Target(parent));
}

void SceneObject::CopyTree(const SceneObject& original, Copies& copies) {
    copies.emplace(&original, this);
    _layer = original._layer;
    _active = original._active;
    _hasRect = original._hasRect;
    _anchorMin = original._anchorMin;
    _anchorMax = original._anchorMax;
    _pivot = original._pivot;
    _sizeDelta = original._sizeDelta;
    _at = original._at;
    _z = original._z;
    _angles = original._angles;
    _scale = original._scale;
    for (auto& component : original._components) {
        if (component->IsDestroyed()) continue;
        auto& info = ClassInfo::Of(*component);
        auto copy = info.make();
        copy->_class = &info;
        copies.emplace(component.get(), copy.get());
        Adopt(std::move(copy));
    }
    for (auto& child : original._children) {
        if (child->IsDestroyed()) continue;
        auto& copy = _children.emplace_back(std::make_unique<SceneObject>(child->_name));
        copy->_parent = this;
        copy->CopyTree(*child, copies);
    }
}

void SceneObject::CopyFields(const SceneObject& original, const Copies& copies) {
    size_t next = 0;
    for (auto& component : original._components) {
        if (component->IsDestroyed()) continue;
        auto& info = ClassInfo::Of(*component);
        // The copy has no gaps where destroyed ones were left out: of A, destroyed B and C it
        // holds A and C, so C's fields go to index 1. This pass must skip exactly what CopyTree
        // skipped, here and for the children below.
        info.fields().Copy(info.self(*component), info.self(*_components[next++]), copies);
    }
    next = 0;
    for (auto& child : original._children)
        if (!child->IsDestroyed()) _children[next++]->CopyFields(*child, copies);
}
