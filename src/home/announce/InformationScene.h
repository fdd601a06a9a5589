#pragma once
#include "app/scene/HomeSceneBase.h"
#include "engine/ui/Toggle.h"
#include "home/announce/InformationListView.h"

namespace Game {

// The announcements, in four tabs. Each opens in a window.
class InformationScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _informationListView, _button_tabs, _open_tabs, _buttonReturn, _detailDialog1, _detailDialog2,
        _detailDialog3)

    static Ref<InformationScene> scene() { return As<InformationScene>(HomeSceneBase::scene()); } // none for others
    void OpenDetailDialogFromId(int announceMessageId); // if it is in the open tab

    void OnBegin() override;
    void OnOpening() override;

private:
    void ShowTab(int tab);
    void OpenDetailDialog(const Ref<InformationListContent>& row);

    Ref<InformationListView> _informationListView;
    std::vector<Ref<PushZoomButton>> _button_tabs;
    std::vector<Ref<Toggle>> _open_tabs; // what they look like
    Ref<PushZoomButton> _buttonReturn;
    Shared<Template> _detailDialog1, _detailDialog2, _detailDialog3; // for each layout
    Kesh::WebPictures _pictures;
};

} // namespace Game
