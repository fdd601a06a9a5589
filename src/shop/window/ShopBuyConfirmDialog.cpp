/*
 * Connects the buttons and the text that the template has: yes and no close the window with true
 * and false, while the third leaves for the unit menu scene.
 */
#include "shop/window/ShopBuyConfirmDialog.h"
#include "app/scene/HomeSceneBase.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/HomeUnitMenuSceneTask.h"

namespace Game {
CLASS(ShopBuyConfirmDialog)

void ShopBuyConfirmDialog::SetParam(Mode mode, const std::string& strItemDescription) {
    const auto set = [](const Ref<PushZoomButton>& button, Action<> action) {
        if (button) button->onClickAction = std::move(action);
    };
    set(_buttonYes, SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(true); }}));
    set(_buttonNo, SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }}));
    set(_buttonKyouka, SoundUISE::With(SEID::DECIDE, [] { HomeSceneBase::NextScene<HomeUnitMenuSceneTask>(); }));
    // The callback is read at the press, not here, so the caller may set it after SetParam.
    if (mode == Mode::FRAME || mode == Mode::FRAME_LIMIT)
        set(_buttonWebView, SoundUISE::With(SEID::DECIDE, {this, [this] { _WebViewCallBack(); }}));
    if (_itemDescription) _itemDescription->text = strItemDescription;
}

} // namespace Game
