/*
 * Gives the dialog's three buttons their actions: reload closes the window with false, while the
 * other two open a web page and leave the dialog as it is.
 */
#include "home/widgets/MaintenanceDialog.h"
#include "engine/app/Device.h"
#include "home/web/UrlConst.h"
#include "ui/sound/SEID.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(MaintenanceDialog)

void MaintenanceDialog::OnBegin() {
    const auto decide = [](const Ref<PushZoomButton>& button, Action<> then) {
        // The action holds its own copy of then, because a press comes after OnBegin has returned.
        button->onClickAction = Action(holdsAll, [then] {
            SoundUISE::PlaySe(SEID::DECIDE);
            then();
        });
    };
    decide(_buttonReload, {this, [this] { CloseWindow(false); }});
    decide(_buttonWebsite, [] { Device::OpenAddress(UrlConst::URL_OfficialSite()); });
    decide(_buttonTwitter, [] { Device::OpenAddress(UrlConst::URL_SocialMedia()); });
    ZoomDialog::OnBegin();
}

} // namespace Game
