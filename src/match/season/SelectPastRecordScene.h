#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/ui/Toggle.h"
#include "match/season/PastRecordListView.h"
#include "ui/button/PushZoomButton.h"

namespace Game {
class HomePlayerInfoHeader;

// How the player did in past seasons and cups, in a tab each.
class SelectPastRecordScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonReturn, _buttonTab, _objTab, _itemListView, _playerInfoHeader)

    void OnStart() override;

private:
    void SetCurrentAndTab(int index); // from 1

    Ref<PushZoomButton> _buttonReturn;
    std::vector<Ref<PushZoomButton>> _buttonTab;
    std::vector<Ref<Toggle>> _objTab; // what the tabs look like
    Ref<PastRecordListView> _itemListView;
    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    int currentTab = 0;
};

} // namespace Game
