#pragma once
#include "engine/scene/Component.h"
#include "framework/debug/DebugPivot.h"

namespace Kesh {

// Buttons and labels for developers, in columns from one corner of the screen.
class DebugGUIButton : public Component {
public:
    using Pivot = DebugPivot;
    struct ButtonEntry {
        std::string caption;
        Action<> action; // none for a label
    };
    FIELDS(Component, buttonWRatio, buttonHRatio, minButtonH, minButtonW, minMenuH, pivot)

    float buttonWRatio = 0.25f, buttonHRatio = 0.05f; // of the screen
    int minButtonH = 40, minButtonW = 120, minMenuH = 20;
    Pivot pivot = Pivot::LeftTop;
    bool buttonEnabled = true;

    int AddButton(std::string caption, Action<> action); // its index
    void AddLabel(std::string caption) { AddButton(std::move(caption), {}); }
    void SetButtonCaption(int index, std::string caption) { buttonList.at(size_t(index)).caption = std::move(caption); }
    void RemoveButton(int index);
    void Clear();
    int buttonCount() const { return int(buttonList.size()); }

    int ButtonWidth() const;
    int ButtonHeight() const;
    int ButtonLeftTopX() const { return int(Column().x); }
    int ButtonLeftTopY() const { return int(Column().y); }

    void OnGuiPass() override;

private:
    Rect Column() const; // as if all entries stood in one
    std::vector<ButtonEntry> buttonList;
};

} // namespace Kesh
