#pragma once
#include "engine/ui/ScrollView.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// The base of the windows that belong to a screen. Their lists rest while they grow.
class CommonDialogBase : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _scrollRectList, enableDefaultButtonSE)

    CommonDialogBase() { _destroy = false; }
    bool enableDefaultButtonSE = true; // for the buttons of derived windows

    using ZoomDialog::OpenWindow;
    void OpenWindow(Vector2 targetPos, Action<bool> closedCallback); // without the usual sound
    void AddScrollRect(const Ref<ScrollView>& scrollRect);
    void ActivateScrollRect(bool enable);

protected:
    void OnOpening() override { ActivateScrollRect(false); }
    void OnOpened() override { ActivateScrollRect(true); }
    void OnKept() override {} // stays, too small to be seen

    std::vector<Ref<ScrollView>> _scrollRectList;
};

} // namespace Game
