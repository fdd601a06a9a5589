#include "units/detail/HomeUnitAlbumScene.h"
#include "ui/sound/SEID.h"
#include "ui/sound/SoundUISE.h"
#include "units/detail/HomeUnitAlbumSceneTask.h"

namespace Game {
CLASS(HomeUnitAlbumScene)
SCREEN(HomeUnitAlbumSceneTask)

void HomeUnitAlbumScene::OnStart() {
    _albumUnitListView->_iconCallback =
        _albumUnitListView->_iconLongTapCallback = [](const Ref<UnitIcon>& icon) { icon->ShowUnitDetail(nullptr); };
    _albumUnitListView->SetAlbumList();
}

void HomeUnitAlbumScene::OnBegin() {
    GetNowSceneStackData<HomeUnitAlbumSceneStack>(); // the way back begins with a record
    _backButtonAction = _buttonReturn->onClickAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    HomeSceneBase::OnBegin();
}

} // namespace Game
