/*
 * Passes the classes and the player's own class to the reward list, which builds the rows and
 * scrolls to the right one. The close button gets its action when the window begins.
 */
#include "match/widgets/TerminalRewardDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(TerminalRewardDialog)

void TerminalRewardDialog::SetRewardList(const std::vector<TerminalRewardDataResponse>& classes, int classId) {
    _rewardList->SetTerminalRewardList(classes, classId);
}

void TerminalRewardDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(true); }});
    CommonDialogBase::OnBegin();
}

} // namespace Game
