#pragma once
#include "engine/scene/ClassInfo.h"

enum class Keep { world, local }; // what stays when an object gets another parent: its place, or its own values

// A named thing in a scene: it stands in a tree, has a place and a rectangle there, and components that make it what it
// is. Siblings are drawn and touched in their order, the last one on top.
class SceneObject final : public Watched {
public:
    explicit SceneObject(std::string name);
    ~SceneObject() override;

    // Active, the last child of its parent; without one it stands in the open scene.
    static Ref<SceneObject> Make(std::string name, Ref<SceneObject> parent = nullptr);
    // A copy with all below it, as it is now, hidden or not. References inside it point into the copy; callbacks that
    // code has added are left out.
    Ref<SceneObject> Clone(Ref<SceneObject> parent) const;
    // From now on this object, its components and all below it are none. They can be read until the frame's end.
    void Destroy();
    void Persist(); // stays when another scene is loaded

    const std::string& Name() const { return _name; }
    void SetName(std::string name);
    std::string Path() const;            // from the top, for messages
    int Layer() const { return _layer; } // which cameras draw it
    void SetLayer(int layer);
    void SetLayerOfAll(int layer); // and all below it

    // ---- the tree; one that is destroyed counts as a child until the frame's end
    Ref<SceneObject> Parent() const { return _parent; }
    size_t ChildCount() const { return _children.size(); }
    Ref<SceneObject> Child(size_t index) const;
    void SetParent(Ref<SceneObject> parent, Keep keep); // the last child; none for the top of the scene
    size_t SiblingIndex() const;
    void SetSiblingIndex(size_t index);
    void SetFirst() { SetSiblingIndex(0); }
    void SetLast() { SetSiblingIndex(~size_t()); }
    bool IsBelow(const SceneObject& ancestor) const;
    Ref<SceneObject> Find(std::string_view path) const; // below this one, hidden ones too: "Panel/Button"

    // ---- shown or hidden
    bool IsActive() const { return _activeInTree; } // with all its parents
    bool IsActiveSelf() const { return _active; }
    void SetActive(bool active);

    // ---- components
    template <class T> Ref<T> Add() { return static_cast<T*>(Attach(std::make_unique<T>())); }
    template <class T> Ref<T> GetOrAdd() {
        auto found = Get<T>();
        return found ? found : Add<T>();
    }
    template <class T> Ref<T> Get() const { return FindComponent<T>(); }
    template <class T> Ref<T> GetAbove() const; // on this object or the nearest active one above
    template <class T>
    Ref<T> GetBelow(bool hiddenToo = false) const; // on this object or the first one below, depth first
    template <class T> std::vector<Ref<T>> GetAll() const;
    template <class T> std::vector<Ref<T>> GetAllBelow(bool hiddenToo = false) const; // this object's own come first
    Component* Attach(std::unique_ptr<Component> component);
    // Also for what is no component, like the small handler classes; null when there is none.
    template <class T> T* FindComponent() const;
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }
    Graphic* GetGraphic() const { return _graphic; }

    // Calls the method of that name in every component that has one. False when none has.
    bool SendMessage(std::string_view message, const MessageArgument& argument = {});
    // For one that a file names: a warning when none has it.
    void CallMethod(std::string_view method, const MessageArgument& argument);

    // ---- place, in the units of the parent; y grows upwards, 1 unit is 1 pixel of a picture
    Vector3 Position() const;
    void SetPosition(Vector3 position);
    Vector3 Angles() const { return _angles; } // in degrees
    void SetAngles(Vector3 angles);
    Vector3 Scale() const { return _scale; }
    void SetScale(Vector3 scale);
    void SetZ(float z) { _z = z; } // kept, but it orders nothing
    Matrix3 LocalMatrix() const;
    Matrix3 WorldMatrix() const;
    Vector3 WorldPosition() const;
    void SetWorldPosition(Vector3 position);
    Vector3 WorldAngles() const { return WorldMatrix().Angles(); }
    Vector3 ToWorld(Vector3 local) const { return WorldMatrix()(local); }
    Vector3 ToLocal(Vector3 world) const { return WorldMatrix().Inverse()(world); }

    // ---- rectangle: anchors are parts of the parent's rectangle, 0 to 1; the size is what the object adds to them
    bool HasRect() const { return _hasRect; }
    void AddRect();
    Vector2 AnchorMin() const { return _anchorMin; }
    Vector2 AnchorMax() const { return _anchorMax; }
    void SetAnchors(Vector2 min, Vector2 max);
    Vector2 Pivot() const { return _pivot; }
    void SetPivot(Vector2 pivot);
    Vector2 SizeDelta() const { return _sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    Vector2 At() const { return _hasRect ? _at : Vector2(Position()); } // of the pivot, counted from the anchors
    void SetAt(Vector2 at);
    Vector2 OffsetMin() const; // from the anchors to the lower left corner
    Vector2 OffsetMax() const; // and to the upper right one
    void SetOffsets(Vector2 min, Vector2 max);
    Vector2 Size() const;
    void SetSize(Vector2 size); // whatever the anchors are
    Rect Rectangle() const;     // in its own units, counted from the pivot
    void FillParent();          // anchors at the parent's corners, no size of its own

    // In a wide window, the screen keeps to a column in its middle: children hold on to the column, and only what fills
    // its parent from side to side reaches the sides of the window.
    float BesideColumn() const; // how much wider the object is than the column; 0 for what stands in it
    void SetBesideColumn(float width);
    Vector2 Room() const { return Size() - Vector2(BesideColumn(), 0); } // what its children hold on to

private:
    friend class Component;
    friend class SceneWalk;
    friend class NameIndex;
    friend class Scenes;
    friend class SceneReader;
    static SceneObject* Target(const Ref<SceneObject>& parent); // null for none; throws when it is gone
    static SceneObject* Place(std::unique_ptr<SceneObject> made, SceneObject* parent); // and runs its first steps
    const SceneObject& Top() const;
    Vector2 AnchorPoint() const; // of the anchors and pivot, in the parent's units
    bool FillsAcross() const { return _anchorMin.x == 0 && _anchorMax.x == 1 && _sizeDelta.x >= 0; }
    // The part of its parent that it holds on to, which is so much wider than the column.
    Rect HoldOf(Rect parent, float beside) const;
    float BesideColumn(float parents) const { return FillsAcross() ? parents : _besideColumn; }
    void Moved(bool hasChanged); // draw anew, unless it was put there before
    void Resized();              // lay out and draw anew
    SceneObject* Insert(std::unique_ptr<SceneObject> child);
    std::unique_ptr<SceneObject> TakeOut();
    void RefreshActive(bool parentActive);
    void RefreshComponents();
    void MarkTreeDestroyed();
    void Finish();
    void CopyTree(const SceneObject& original, Copies& copies);
    void CopyFields(const SceneObject& original, const Copies& copies);
    void Adopt(std::unique_ptr<Component> component);

    std::string _name;
    SceneObject* _parent = nullptr; // null at the top
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    Graphic* _graphic = nullptr;
    SceneObject* _nextOfName = nullptr; // in the index of names
    SceneObject* _previousOfName = nullptr;
    uint32_t _scene = 0; // which scene it belongs to, at the top only
    int _layer = 0;
    bool _active = true, _activeInTree = false, _hasRect = false;
    bool _changesView = false; // a component fades or masks it, with all below it
    bool _hasMoved = false;    // somebody has put it somewhere

    Vector2 _anchorMin{0.5f, 0.5f}, _anchorMax{0.5f, 0.5f}, _pivot{0.5f, 0.5f}, _sizeDelta;
    Vector2 _at; // from the anchor point with a rectangle, from the parent's pivot without
    float _z = 0;
    float _besideColumn = 0; // of a canvas
    Vector3 _angles, _scale{1, 1, 1};
};

template <class T> T* SceneObject::FindComponent() const {
    for (auto& component : _components)
        if (auto* found = dynamic_cast<T*>(component.get()); found && !component->IsDestroyed()) return found;
    return nullptr;
}

template <class T> Ref<T> SceneObject::GetAbove() const {
    for (auto* object = this; object; object = object->_parent)
        if (object->_activeInTree)
            if (auto* found = object->FindComponent<T>()) return found;
    return nullptr;
}

template <class T> Ref<T> SceneObject::GetBelow(bool hiddenToo) const {
    if (!hiddenToo && !_activeInTree) return nullptr;
    if (auto* found = FindComponent<T>()) return found;
    for (auto& child : _children)
        if (!child->IsDestroyed())
            if (auto found = child->GetBelow<T>(hiddenToo)) return found;
    return nullptr;
}

template <class T> std::vector<Ref<T>> SceneObject::GetAll() const {
    std::vector<Ref<T>> all;
    for (auto& component : _components)
        if (auto* found = dynamic_cast<T*>(component.get()); found && !component->IsDestroyed()) all.push_back(found);
    return all;
}

template <class T> std::vector<Ref<T>> SceneObject::GetAllBelow(bool hiddenToo) const {
    if (!hiddenToo && !_activeInTree) return {};
    auto all = GetAll<T>();
    for (auto& child : _children)
        if (!child->IsDestroyed())
            for (auto& found : child->GetAllBelow<T>(hiddenToo)) all.push_back(found);
    return all;
}

namespace engine {
template <class T> T* FindIn(SceneObject& object) {
    return object.FindComponent<T>();
}
} // namespace engine
