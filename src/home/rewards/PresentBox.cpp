/*
 * Gives the close button its action, then begins the dialog itself.
 */
#include "home/rewards/PresentBox.h"

namespace Game {
CLASS(PresentBox)

void PresentBox::OnBegin() {
    _buttonClose->onClickAction = {this, [this] { CloseWindow(); }};
    ZoomDialog::OnBegin();
}

} // namespace Game
