#pragma once
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/ZoomWindow.h"

namespace Game {

// Asks in which of three ages the buyer is, 1 to 3: the law sets limits for the young. There is no way around it.
class AgeVerificationDialog : public ZoomDialog<int> {
public:
    FIELDS(ZoomWindow, _button_age_type_1, _button_age_type_2, _button_age_type_3)

    void OnBegin() override;

private:
    Ref<PushZoomButton> _button_age_type_1, _button_age_type_2, _button_age_type_3;
};

} // namespace Game
