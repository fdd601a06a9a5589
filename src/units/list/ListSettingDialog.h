#pragma once
#include "engine/scene/LayoutFile.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"
#include "units/list/SortController.h"

namespace Game {

// What both windows of a list's bar have: some lines that are on or off, and a button that closes the window.
class ListSettingDialog : public ZoomDialog<> {
public:
    FIELDS(ZoomWindow, _sortToggleLayout, _buttonClose, _sortToggleElementPrefab)

    void SetToggleElement(SortController::ToggleElementList toggleElementList); // none: no lines
    void OnBegin() override;

protected:
    SortController::ToggleElementList _toggleElementList; // changed at once

private:
    Ref<SceneObject> _sortToggleLayout;
    Ref<PushZoomButton> _buttonClose;
    Shared<Template> _sortToggleElementPrefab;
};

} // namespace Game
