#include "home/top/HomeTopScene.h"
#include "home/widgets/HomePlayerInfoHeader.h"

namespace Game {
CLASS(HomeTopScene)

void HomeTopScene::OnStart() {
    _playerInfoHeader->UpdatePlayerInfo();
}

} // namespace Game
