#pragma once
#include "app/scene/HomeSceneBase.h"
#include "shop/window/ShopItemListDialog.h"

namespace Game {
struct ShopEntranceSceneStack;

// The keeper of the shop behind her three counters: for stones, for items, and for more room.
class ShopEntranceScene : public HomeSceneBase {
public:
    FIELDS(HomeSceneBase, _buttonReturn, _buttonStoneBuy, _buttonItemBuy, _buttonHoldingFrameBuy, _buttonSaleslady,
        _playerInfoHeader)

    void OnStart() override;
    void PlayEntranceVoice();

private:
    void LeaveOutStones(); // while none are sold
    void OpenShop(ShopItemListDialog::Mode mode);

    Ref<PushZoomButton> _buttonReturn, _buttonStoneBuy, _buttonItemBuy, _buttonHoldingFrameBuy, _buttonSaleslady;
    Ref<HomePlayerInfoHeader> _playerInfoHeader; // not to be seen, but its windows are
    Shared<ShopEntranceSceneStack> sceneStackData;
};

} // namespace Game
