/*
 * Shows a given text in a window whose close button answers false.
 */
#include "app/widgets/SelectCountryDetailDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(SelectCountryDetailDialog)

void SelectCountryDetailDialog::SetParam(const std::string& strItemDescription) {
    _itemDescription->text = strItemDescription;
}

void SelectCountryDetailDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    // This override hides the base's OnBegin, which therefore has to be called here.
    ZoomDialog::OnBegin();
}

} // namespace Game
