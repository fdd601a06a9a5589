/*
 * Shows the player's past results in a single list view that is refilled for the chosen tab. The
 * scene's stack data says which tab opens first. The histories are read from the player's data,
 * where the scene's task has requested them.
 */
#include "match/season/SelectPastRecordScene.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "server/records/match/ClassMatchData.h"
#include "server/records/match/CupMatchData.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(SelectPastRecordScene)
SCREEN(SelectPastRecordSceneTask)

void SelectPastRecordScene::OnStart() {
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonReturn->onClickAction = _backButtonAction;
    // Set before Open, so that the first change of tab can already reach ShowTab.
    _tabs->onChange = {this, &SelectPastRecordScene::ShowTab};
    _tabs->Open(GetNowSceneStackData<SelectPastRecordSceneStack>()->_nStartType);
}

void SelectPastRecordScene::ShowTab(int tab) {
    // Every tab number but this one shows the cups.
    constexpr int seasons = 1;
    const auto player = UserDataManager::Get();
    if (tab == seasons)
        _itemListView->InitClassRecordList(player->classMatchHistoryListData->classMatchHistoryList);
    else
        _itemListView->InitCupRecordList(player->cupMatchHistoryListData->cupMatchHistoryList);
}

} // namespace Game
