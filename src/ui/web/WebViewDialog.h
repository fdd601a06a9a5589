#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"
#include "ui/web/WebViewer.h"

namespace Game {

// A window with a web page. The back key leads to the page before, and from the first one out of the window.
//
//     WebViewDialog::OpenOver(_dialogCanvas->Object(), "ヘルプ", UrlConst::URL_Help());
class WebViewDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _titleText, _buttonClose, _buttonBack, baseWindow)

    WebViewDialog() { enableDefaultOpenSE = false; }
    // Out of the middle of a canvas.
    static void OpenOver(const Ref<SceneObject>& canvas, const std::string& strTitle, const std::string& strURL);
    void SetParam(const std::string& strTitle, const std::string& strURL);

    void OnBegin() override;
    void OnFrame() override;

protected:
    void OnOpening() override;

    Ref<Text> _titleText;
    Ref<PushZoomButton> _buttonClose;
    Ref<PushZoomButton> _buttonBack; // to the page before, shown when there is one; a window with tabs has none
    Ref<SceneObject> baseWindow;     // that the page covers
    std::string strURL;
    Ref<Tavo::WebViewer> webViewer;
};

} // namespace Game
