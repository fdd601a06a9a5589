#pragma once
#include "app/scene/HomeSceneBase.h"

namespace Game {
class HomePlayerInfoHeader;
class PushZoomButton;

// The hub of all screens outside the battle.
class HomeTopScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _playerInfoHeader, _buttonShop)

    void OnBegin() override;
    void OnStart() override;

private:
    Ref<HomePlayerInfoHeader> _playerInfoHeader;
    Ref<PushZoomButton> _buttonShop;
};

} // namespace Game
