#pragma once
#include "app/scene/HomeSceneBase.h"
#include "match/season/PastRecordListView.h"
#include "ui/button/PushZoomButton.h"
#include "ui/button/TabBar.h"

namespace Game {

// How the player did in past seasons and cups, in a tab each.
class SelectPastRecordScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonReturn, _tabs, _itemListView)

    void OnStart() override;

private:
    void ShowTab(int tab);

    Ref<PushZoomButton> _buttonReturn;
    Ref<TabBar> _tabs;
    Ref<PastRecordListView> _itemListView;
};

} // namespace Game
