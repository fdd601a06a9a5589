#pragma once
#include "framework/net/WebPictures.h"
#include "server/records/home/HomeInfoData.h"
#include "ui/button/FlickInputs.h"
#include "ui/layout/PageGuideGrid.h"
#include "ui/layout/SlideHideObject.h"

namespace Game {

// Marks the window of a banner, which slides.
class InfoAreaWindow : public Component {};

// The banners of the server, one after another. A tap leads to what they tell of.
class InfoArea : public Component {
public:
    FIELDS(Component, nSceneType, changeBannerTime, _buttonLeft, _buttonRight, _buttonBunner, _currentBannerWindow,
        _imageCurrent, _flickInput, _pageGuidGrid)

    int nSceneType = 0;         // 0 and 1: those of the home screen, 2: the others
    float changeBannerTime = 5; // seconds

    void PageChange(int nDir); // -1: the one before, else the next
    const Ref<InfoAreaWindow>& currentGachaWindow() const { return _currentBannerWindow; }

    void OnBegin() override;
    void OnFrame() override;

private:
    void Refresh();
    void SetParam();
    void OnClick();
    static void Jump(int place, int param);

    float nowChangeBannerTime = 0;
    Shared<HomeInfoData> _info; // that the banners come from
    std::vector<AnnounceMessageList> announceList;
    int current_page_index = 0;
    Kesh::WebPictures _pictures;
    Ref<PushAnimationButtonBase> _buttonLeft, _buttonRight, _buttonBunner;
    Ref<InfoAreaWindow> _currentBannerWindow;
    Ref<Image> _imageCurrent;
    Ref<InfoAreaFlickInput> _flickInput;
    Ref<PageGuideGrid> _pageGuidGrid;
};

} // namespace Game
