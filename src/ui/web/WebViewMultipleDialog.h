#pragma once
#include "ui/web/WebViewDialog.h"

namespace Game {

// The window for the two laws on payments, each on a page and a tab of its own.
class WebViewMultipleDialog : public WebViewDialog {
public:
    FIELDS(WebViewDialog, _button1, _button2)

    static void OpenOver(const Ref<SceneObject>& canvas); // out of its middle
    void SetParam(const std::string& strTitle) { _titleText->text = strTitle; }
    void OnBegin() override;

private:
    void ShowPage(const std::string& url, const Ref<PushZoomButton>& tab);

    Ref<PushZoomButton> _button1, _button2;
};

} // namespace Game
