/*
 * Shows the player's final standing with the rewards for it; SetReward fills the dialog before it
 * opens, and OnOpened starts the show of the items.
 */
#include "match/season/RankFinalResultRewardDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(RankFinalResultRewardDialog)

void RankFinalResultRewardDialog::SetReward(const FinalRanking& ranking) {
    // Cups and seasons of rank 1 have no class, so their reward is named after the place.
    _titleText->text = ranking.hasClass ? "到達クラス報酬" : "順位報酬";
    _rankText->text = ranking.standing;
    _classText->text = ranking.place;
    _rewards->Add(ranking.rewardList);
}

void RankFinalResultRewardDialog::OnBegin() {
    _buttonOk->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(true); }});
    CommonDialogBase::OnBegin();
}

void RankFinalResultRewardDialog::OnOpened() {
    CommonDialogBase::OnOpened();
    SoundUISE::PlaySe(SEID::REWARD_GET);
    _rewards->Open();
}

} // namespace Game
