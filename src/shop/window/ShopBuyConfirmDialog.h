#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// The questions and notices of the shop. Each mode has a template of its own with its fixed words.
//
//     dialog->SetParam(ShopBuyConfirmDialog::Mode::ITEM, article.charge_article_explanation);
//     dialog->OpenWindow(row->Object()->WorldPosition(), {this, [this](bool yes) { if (yes) Buy(); }});
class ShopBuyConfirmDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _itemDescription, _itemDescription2, _buttonYes, _buttonNo, _buttonKyouka, _buttonWebView)

    enum class Mode : int {
        ITEM = 1,   // buy this?
        ITEM_IMAGE, // the same with a picture
        RESULT,     // this was bought
        FRAME,      // buy more room for units?
        FRAME_LIMIT // there are more units than room
    };

    void SetParam(Mode mode, const std::string& strItemDescription); // before it is opened
    Action<> _WebViewCallBack;                                       // opens the legal pages, in the last two modes
    Ref<Text> _itemDescription2;                                     // filled by the caller

private:
    Ref<Text> _itemDescription;
    Ref<PushZoomButton> _buttonYes, _buttonNo, _buttonKyouka, _buttonWebView; // all but the first may be missing
};

} // namespace Game
