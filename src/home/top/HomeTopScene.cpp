#include "home/top/HomeTopScene.h"
#include "engine/text/Text.h"
#include "server/requests/UserDataManager.h"

namespace Game {
CLASS(HomeTopScene)

void HomeTopScene::OnStart() {
    _playerName->text = UserDataManager::GetUserName();
}

} // namespace Game
