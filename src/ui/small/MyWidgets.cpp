/*
 * Passes what the engine's button, drag and dropdown report on to an `action` that the owner sets,
 * and adds a canvas lookup and a gauge.
 */
#include "ui/small/MyWidgets.h"
#include "engine/draw/Image.h"
#include "framework/util/Util.h"

using Kesh::Log;
using Kesh::Util;

namespace Game {
CLASS(MyButton)
CLASS(MyCanvas)
CLASS(MyDrag)
CLASS(MyDropdown)
CLASS(MyList)
CLASS(MySlider)

void MyButton::OnClick() {
    Log::Info("Button OnClick");
    action();
}

// The canvas is static, so this searches the one whose MyCanvas was created last. Callers must
// expect null.
Ref<SceneObject> MyCanvas::GetChild(const std::string& name) {
    if (auto child = canvas->Object()->Find(name)) return child;
    Log::Warning("Not found objname:{0}", name);
    return nullptr;
}

void MyDrag::OnDrag(const PointerEvent& event) {
    Log::Info("Drag:{0},{1}", event.delta.x, event.delta.y);
    action(event.delta);
}

void MyDropdown::ItemClear() {
    if (dropdown) dropdown->options.clear();
}

void MyDropdown::AddItem(const std::string& name) {
    Log::Info("Add Item:{0}", name);
    if (!dropdown) return;
    dropdown->options.push_back(name);
    dropdown->Refresh();
}

void MyDropdown::OnValueChanged() {
    Log::Info("OnValueChanged:{0}", dropdown->Value());
    action(dropdown->Value());
}

// Keeps the clamped part and draws it: 1.4 is stored and shown as 1. SetValue alone only draws, so
// value() would still give the old part.
void MySlider::value(float part) {
    _value = Util::Clamp(part, 0.0f, 1.0f);
    SetValue(_value);
}

void MySlider::SetValue(float part) {
    Util::FindAndGetComponent<Image>(Object(), "gauge")->fillAmount = part;
}

} // namespace Game
