/*
 * Shows the album list, where a tap and a long tap both open a unit's details, and lets the return
 * button and the back button share one action.
 */
#include "units/detail/HomeUnitAlbumScene.h"
#include "ui/sound/SoundUISE.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"

namespace Game {
CLASS(HomeUnitAlbumScene)
SCREEN(HomeUnitAlbumSceneTask)

void HomeUnitAlbumScene::OnStart() {
    _backButtonAction = _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _albumUnitListView->_iconCallback =
        _albumUnitListView->_iconLongTapCallback = [](const Ref<UnitIcon>& icon) { icon->ShowUnitDetail(nullptr); };
    _albumUnitListView->SetAlbumList();
}

} // namespace Game
