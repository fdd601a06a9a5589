/*
 * Gives the three buttons their actions before the base class begins: reload closes the dialog
 * with false, while the other two open a web address and leave the dialog as it is.
 */
#include "ui/notice/MaintenanceDialog.h"
#include "engine/app/Device.h"
#include "ui/sound/SoundUISE.h"
#include "ui/web/UrlConst.h"

namespace Game {
CLASS(MaintenanceDialog)

void MaintenanceDialog::OnBegin() {
    _buttonReload->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(false); }});
    _buttonWebsite->onClickAction =
        SoundUISE::With(SEID::DECIDE, [] { Device::OpenAddress(UrlConst::URL_OfficialSite()); });
    _buttonTwitter->onClickAction =
        SoundUISE::With(SEID::DECIDE, [] { Device::OpenAddress(UrlConst::URL_SocialMedia()); });
    ZoomDialog::OnBegin();
}

} // namespace Game
