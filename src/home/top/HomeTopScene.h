#pragma once
#include "app/scene/HomeSceneBase.h"

namespace Game {
class HomePlayerInfoHeader;

// The hub of all screens outside the battle.
class HomeTopScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _playerInfoHeader)

    void OnStart() override;

private:
    Ref<HomePlayerInfoHeader> _playerInfoHeader;
};

} // namespace Game
