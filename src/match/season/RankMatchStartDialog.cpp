/*
 * Tells the player which rank and class a new season starts him in. SetRankMatch has to come
 * before OpenWindow, which merely blocks touches and starts OpenRoutine; that one loads everything
 * and opens the window at the end.
 */
#include "match/season/RankMatchStartDialog.h"
#include "server/masters/MasterClassSettingData.h"
#include "server/records/match/ClassMatchData.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(RankMatchStartDialog)

void RankMatchStartDialog::SetRankMatch(int rankMatchId, std::string bannerUrl) {
    _classMatchId = rankMatchId;
    _bannerUrl = std::move(bannerUrl);
}

void RankMatchStartDialog::OpenWindow(Vector2 targetPos) {
    // Scaled to nothing so that the unfilled window isn't seen while loading.
    _dialogWindowTf->SetScale({0, 0, 1});
    _touchBlocker->SetBlock(true); // the player can't leave before he has read it
    StartRoutine(OpenRoutine(targetPos));
}

Routine RankMatchStartDialog::OpenRoutine(Vector2 targetPos) {
    const auto player = UserDataManager::Get();
    const Routine banner = StartRoutine(_pictures.Show(_titleBanner, _bannerUrl));
    // The time runs during the two requests as well: if they take 3 of 5 seconds, the banner has 2
    // left.
    const Tween timeout = Tween::RealDelay(Ref(this), _bannerLoadTimeout, nullptr);
    co_await player->RequestClassMatchList(nullptr);
    co_await player->RequestClassMatchInfo(_classMatchId, nullptr);
    const auto& info = *player->classMatchInfoData;
    _rankText->text = MasterClassSettingData::GetClassRankName(info.classRank, true);
    _classText->text = MasterClassSettingData::GetClassGroupName(info.classGroup, true);
    _classText->Object()->SetActive(info.classRank > 1);
    co_await Until{[banner, timeout] { return banner.IsOver() || !timeout.IsRunning(); }};
    _buttonClose->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(true); }});
    // The base is named because a plain call would reach the override above and start the loading
    // over again.
    CommonDialogBase::OpenWindow(targetPos);
}

} // namespace Game
