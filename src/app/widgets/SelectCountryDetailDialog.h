#pragma once
#include "engine/text/Text.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// What there is to know about a country.
class SelectCountryDetailDialog : public ZoomDialog<bool> {
public:
    FIELDS(ZoomWindow, _itemDescription, _buttonClose)

    void SetParam(const std::string& strItemDescription);
    void OnBegin() override;

private:
    Ref<Text> _itemDescription;
    Ref<PushZoomButton> _buttonClose;
};

} // namespace Game
