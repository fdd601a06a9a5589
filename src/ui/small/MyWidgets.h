#pragma once
#include "engine/draw/Canvas.h"
#include "engine/input/PointerHandlers.h"
#include "engine/scene/LayoutFile.h"
#include "engine/ui/Dropdown.h"

namespace Game {

// ---- Plain widgets, for loading screens and for trying things out.

class MyButton : public Component { // a Button's "clicked" calls OnClick
public:
    MESSAGES(Component, OnClick)
    Action<> action;
    void OnClick();
};

class MyCanvas : public Component { // lets code find what stands on its canvas
public:
    static inline Ref<Canvas> canvas;
    static Ref<SceneObject> GetChild(const std::string& name);
    void OnCreated() override { canvas = Object()->Get<Canvas>(); }
};

class MyDrag : public Component, public DragHandler {
public:
    Action<Vector2> action; // how far, since the last time
    void OnDrag(const PointerEvent& event) override;
};

class MyDropdown : public Component { // a Dropdown's "changed" calls OnValueChanged
public:
    MESSAGES(Component, OnValueChanged)
    Action<int> action;
    Ref<Dropdown> dropdown;
    void ItemClear();
    void AddItem(const std::string& name);
    void OnValueChanged();
    void OnCreated() override { dropdown = Object()->Get<Dropdown>(); }
};

class MyList : public Component {
public:
    FIELDS(Component, list)
    std::vector<Shared<Template>> list;
};

class MySlider : public Component { // a gauge: its child "gauge" is filled
public:
    float value() const { return _value; }
    void value(float part); // 0 to 1
    void SetValue(float part);
    void OnCreated() override { value(1); }

private:
    float _value = 0;
};

} // namespace Game
