/*
 * Gives the three buttons the answers 1, 2 and 3 in their listed order; a press closes the window
 * with that number.
 */
#include "shop/window/AgeVerificationDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(AgeVerificationDialog)

void AgeVerificationDialog::OnBegin() {
    int age_type = 0;
    for (auto& button : {_button_age_type_1, _button_age_type_2, _button_age_type_3}) {
        ++age_type;
        button->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this, age_type] { CloseWindow(age_type); }});
    }
    ZoomDialog::OnBegin();
}

} // namespace Game
