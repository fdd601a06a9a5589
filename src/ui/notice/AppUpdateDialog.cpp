/*
 * The store button starts a routine that asks the server for the store's address and has the
 * device open it.
 */
#include "ui/notice/AppUpdateDialog.h"
#include "engine/app/Device.h"
#include "engine/data/TextTools.h"
#include "engine/net/Uri.h"
#include "server/api/ServerApiManager.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(AppUpdateDialog)

void AppUpdateDialog::OnBegin() {
    _buttonStore->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, [this] { StartRoutine(OpenAppStoreRoutine()); }});
    ZoomDialog::OnBegin();
}

Routine AppUpdateDialog::OpenAppStoreRoutine() {
    return ServerApiManager::GetAppStoreUrl([](const std::string& text) {
        const auto address = Uri::Parse(TextTools::Trim(text)); // from outside: nothing but a web page
        // Text that doesn't parse, or whose scheme begins otherwise, opens nothing, and the player
        // gets no message from here.
        if (address && address->scheme.starts_with("http")) Device::OpenAddress(address->text);
    });
}

} // namespace Game
