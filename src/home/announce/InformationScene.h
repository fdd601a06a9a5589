#pragma once
#include "app/scene/HomeSceneBase.h"
#include "home/announce/InformationListView.h"
#include "ui/button/TabBar.h"

namespace Game {

// The announcements, in four tabs. Each opens in a window.
class InformationScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _informationListView, _tabs, _buttonReturn, _detailDialog1, _detailDialog2, _detailDialog3)

    static Ref<InformationScene> scene() { return As<InformationScene>(HomeSceneBase::scene()); } // none for others
    void OpenDetailDialogFromId(int announceMessageId); // if it is in the open tab

    void OnStart() override;
    void OnOpening() override;

private:
    void ShowTab(int tab);
    void OpenDetailDialog(const Ref<InformationListContent>& row);

    Ref<InformationListView> _informationListView;
    Ref<TabBar> _tabs;
    Ref<PushZoomButton> _buttonReturn;
    Shared<Template> _detailDialog1, _detailDialog2, _detailDialog3; // for each layout
    Kesh::WebPictures _pictures;
};

} // namespace Game
