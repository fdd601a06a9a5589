#pragma once
#include "engine/scene/Component.h"
#include "framework/debug/DebugPivot.h"

namespace Kesh {

// A fixed text in a corner of the screen.
class DebugGUILabel : public Component {
public:
    using Pivot = DebugPivot;
    FIELDS(Component, pivot, text)

    Pivot pivot = Pivot::LeftTop;
    Rect drawRect{0, 0, 100, 30}; // its distance from the corner, and its size
    std::string text = "LabelGUI";

    Rect CalcDrawRect() const { return RectAtPivot(pivot, drawRect); }
    void OnGuiPass() override;
};

} // namespace Kesh
