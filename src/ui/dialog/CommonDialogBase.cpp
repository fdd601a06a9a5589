/*
 * Opens a screen's window without the default sound and keeps its scroll views, each held once, to
 * switch them off before it grows and on again when it has grown.
 */
#include "ui/dialog/CommonDialogBase.h"

namespace Game {
CLASS(CommonDialogBase)

void CommonDialogBase::OpenWindow(Vector2 targetPos, Action<bool> closedCallback) {
    enableDefaultOpenSE = false;
    ZoomDialog::OpenWindow(targetPos, std::move(closedCallback));
}

void CommonDialogBase::AddScrollRect(const Ref<ScrollView>& scrollRect) {
    if (std::ranges::find(_scrollRectList, scrollRect) == _scrollRectList.end()) _scrollRectList.push_back(scrollRect);
}

void CommonDialogBase::ActivateScrollRect(bool enable) {
    for (auto& scrollRect : _scrollRectList)
        if (scrollRect) scrollRect->SetEnabled(enable);
}

} // namespace Game
