/*
 * Draws a list of buttons and labels and runs the action of a button when it is pressed. Places
 * and sizes are worked out anew in each pass. The index from AddButton is a position in the list,
 * so removing an entry moves the later ones down by one.
 */
#include "framework/debug/DebugGUIButton.h"
#include "engine/scene/ClassInfo.h"
#include "engine/ui/Gui.h"

namespace Kesh {
CLASS(DebugGUIButton)

int DebugGUIButton::AddButton(std::string caption, Action<> action) {
    buttonList.push_back({std::move(caption), std::move(action)});
    return buttonCount() - 1;
}

void DebugGUIButton::RemoveButton(int index) {
    if (index < 0 || index >= buttonCount()) throw FatalError("no debug button " + std::to_string(index));
    buttonList.erase(buttonList.begin() + index);
}

void DebugGUIButton::Clear() {
    buttonList.clear();
    buttonEnabled = true;
}

int DebugGUIButton::ButtonWidth() const {
    return std::max({minButtonW, int(Screen::Size().x * buttonWRatio), 1});
}
int DebugGUIButton::ButtonHeight() const {
    // With the default values a screen height of 1000 gives 50, and 600 gives the minimum of 40.
    // The 1 keeps OnGuiPass from dividing by zero.
    return std::max({minButtonH, int(Screen::Size().y * buttonHRatio), 1});
}
Rect DebugGUIButton::Column() const {
    return RectAtPivot(pivot, {0, 0, float(ButtonWidth()), float(ButtonHeight() * buttonCount())});
}

void DebugGUIButton::OnGuiPass() {
    const int width = ButtonWidth(), height = ButtonHeight(), left = ButtonLeftTopX(), top = ButtonLeftTopY();
    const int rows = std::max(int(Screen::Size().y) / height, 1);
    const bool enabled = buttonEnabled;
    for (int i = 0; i < buttonCount(); ++i) { // an action may change the list
        // With 10 rows, entry 12 gets column 1 and row 2, both counted from 0.
        const Rect place{float(left + i / rows * width), float(top + i % rows * height), float(width), float(height)};
        // A copy, since an action that removes its own entry would otherwise destroy itself while
        // it runs.
        const auto [caption, action] = buttonList[size_t(i)];
        if (!action)
            Gui::Box(place, caption);
        else if (Gui::Button(place, caption, enabled))
            action();
    }
}

} // namespace Kesh
