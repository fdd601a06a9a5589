/*
 * Runs the ceremony from the FinalRanking that the scene task has prepared. OnStart begins loading
 * the banner and fills the fields of the best players; Begin reveals the canvas when the banner is
 * over or its time is up. The top button then opens the ranking list, whose closing opens the
 * reward dialog, whose closing leaves the scene.
 */
#include "match/season/RankFinalResultScene.h"
#include "app/media/BgmManager.h"
#include "match/season/RankFinalResultListDialog.h"
#include "match/season/RankFinalResultRewardDialog.h"
#include "match/season/RankFinalResultSceneTask.h"
#include "server/save/SeenNews.h"
#include "ui/sound/AnimeEvent.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(RankFinalResultScene)
SCREEN(RankFinalResultSceneTask)

static const FinalRanking& Ranking() {
    // A reference into the task, so it holds just as long as the task does.
    return As<RankFinalResultSceneTask>(HomeSceneBase::scene()->task())->ranking;
}

void RankFinalResultScene::OnStart() {
    BgmManager::Play("ID_BGM_CEREMONY");
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonTopScreen->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &RankFinalResultScene::OpenRankingList});
    _resultCanvas->Get<AnimeEvent>()->onEvent = [](std::string id) { SoundUISE::PlaySe(id); };
    // Has to be started before Begin runs, which waits for this routine.
    _banner = StartRoutine(_pictures.Show(_titleBanner, Ranking().bannerUrl));
    SetRankerFields();
}

void RankFinalResultScene::SetRankerFields() {
    const bool isCup = GetNowSceneStackData<RankFinalResultSceneStack>()->_matchType == MATCH_TYPE::CUP_MATCH;
    const auto& strips = isCup ? _normalRankStripSprite : _legendRankStripSprite;
    const auto best = Ranking().Best();
    // Fields without a player are switched off: with two ranked players the third field
    // disappears, and best isn't read past its end.
    for (size_t i = 0; i < _rankerFields.size(); ++i) {
        _rankerFields[i]->Object()->SetActive(i < best.size());
        if (i < best.size()) _rankerFields[i]->SetRankingData(best[i], strips);
    }
}

void RankFinalResultScene::OnOpening() {
    const auto record = GetNowSceneStackData<RankFinalResultSceneStack>();
    // Done on opening, not at the end, so leaving the ceremony early makes no difference.
    SeenNews::Remember(record->Kind(), record->_matchId);
    StartRoutine(Begin());
}

Routine RankFinalResultScene::Begin() {
    const Tween timeout = Tween::RealDelay(Ref(this), _bannerLoadTimeout, nullptr);
    // Whichever comes first is enough, so a picture that hangs holds the ceremony up for the
    // timeout at most.
    co_await Until{[this, timeout] { return _banner.IsOver() || !timeout.IsRunning(); }};
    _resultCanvas->SetActive(true);
}

void RankFinalResultScene::OpenRankingList() {
    // Hidden first, so a second press can't open another list.
    _buttonTopScreen->Object()->SetActive(false);
    const auto dialog = MakeDialog<RankFinalResultListDialog>(_rankingListDialogTemplate);
    dialog->SetRankingList(Ranking().rankingList);
    dialog->OpenWindow(DialogCenter(), {this, [this](bool) { OpenReward(); }});
}

void RankFinalResultScene::OpenReward() {
    // Without rewards the ceremony ends here, with no empty dialog.
    if (Ranking().rewardList.empty()) return BackScene();
    const auto dialog = MakeDialog<RankFinalResultRewardDialog>(_rankingRewardDialogTemplate);
    dialog->SetReward(Ranking());
    dialog->OpenWindow(DialogCenter(), {this, [](bool) { BackScene(); }});
}

} // namespace Game
