/*
 * Makes a row for each ranked player, marks the player's own by unique name, and closes on the OK
 * button.
 */
#include "match/season/RankFinalResultListDialog.h"
#include "match/season/RankFinalResultListContent.h"
#include "server/save/UserSaveData.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(RankFinalResultListDialog)

void RankFinalResultListDialog::SetRankingList(const std::vector<RankingDataResponse>& rankingList) {
    const std::string& own = UserSaveData::Get().userUniqueName;
    // Rows are added to those already there, so a second call on the same dialog would list
    // everyone twice.
    for (auto& player : rankingList)
        _rankFinalResultListContentSrc->Make<RankFinalResultListContent>(_rankerListContent)
            ->SetRankingContent(player, player.user_unique_name == own);
}

void RankFinalResultListDialog::OnBegin() {
    // Closing also leads on to the reward, through the callback that RankFinalResultScene gave to
    // OpenWindow.
    _buttonOk->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(true); }});
    CommonDialogBase::OnBegin();
}

} // namespace Game
