#include "home/top/HomeTopScene.h"
#include "home/widgets/HomePlayerInfoHeader.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(HomeTopScene)

void HomeTopScene::OnBegin() {
    _buttonShop->onClickAction = SoundUISE::With(SEID::DECIDE, [] { NextScene<ShopEntranceSceneTask>(); });
    HomeSceneBase::OnBegin();
}

void HomeTopScene::OnStart() {
    _playerInfoHeader->UpdatePlayerInfo();
}

} // namespace Game
