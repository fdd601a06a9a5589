#pragma once
#include "app/scene/HomeSceneBase.h"

class Text;

namespace Game {

// The hub of all screens outside the battle.
class HomeTopScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _playerName)

    void OnStart() override;

private:
    Ref<Text> _playerName;
};

} // namespace Game
