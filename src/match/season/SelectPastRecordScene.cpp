#include "match/season/SelectPastRecordScene.h"
#include "home/widgets/HomePlayerInfoHeader.h"
#include "match/season/SelectPastRecordSceneTask.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(SelectPastRecordScene)

void SelectPastRecordScene::OnStart() {
    int tab = 0;
    for (auto& button : _buttonTab) {
        ++tab;
        button->onClickAction = {this, [this, tab] {
                                     if (tab == currentTab) return;
                                     SoundUISE::PlaySe(SEID::TAB_CHANGE);
                                     SetCurrentAndTab(tab);
                                 }};
    }
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonReturn->onClickAction = _backButtonAction;
    _playerInfoHeader->UpdatePlayerInfo();
    SetCurrentAndTab(GetNowSceneStackData<SelectPastRecordSceneStack>()->_nStartType);
}

void SelectPastRecordScene::SetCurrentAndTab(int index) {
    constexpr int seasons = 1;
    currentTab = index;
    for (size_t i = 0; i < _objTab.size(); ++i) _objTab[i]->SetOn(int(i) + 1 == index);
    const auto player = UserDataManager::Get();
    if (index == seasons)
        _itemListView->InitClassRecordList(player->classMatchHistoryListData->classMatchHistoryList);
    else
        _itemListView->InitCupRecordList(player->cupMatchHistoryListData->cupMatchHistoryList);
}

} // namespace Game
