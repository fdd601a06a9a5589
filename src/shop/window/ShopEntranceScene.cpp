/*
 * Runs the entrance of the shop, where each counter opens a window that belongs to the player info
 * header. OnStart connects the buttons, takes the stone counter away if no stones are sold, plays
 * a greeting and, if the scene's stack data ask for it, opens one of the lists at once. The
 * windows open at the position of their counter, so the counters have to be in place before that.
 */
#include "shop/window/ShopEntranceScene.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/time/Random.h"
#include "shop/window/ShopEntranceSceneTask.h"
#include "shop/window/ShopWindows.h"
#include "ui/sound/SoundUISE.h"

namespace Game {
CLASS(ShopEntranceScene)
SCREEN(ShopEntranceSceneTask)

using Mode = ShopItemListDialog::Mode;

void ShopEntranceScene::OnStart() {
    sceneStackData = GetNowSceneStackData<ShopEntranceSceneStack>();
    _playerInfoHeader->Show(false);
    _buttonReturn->onClickAction = SoundUISE::With(SEID::DECIDE, &HomeSceneBase::BackScene);
    _backButtonAction = SoundUISE::With(SEID::CANCEL, &HomeSceneBase::BackScene);
    _buttonStoneBuy->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { OpenShop(Mode::STONE); }});
    if (!ShopWindows::AreStonesSold()) LeaveOutStones();
    _buttonItemBuy->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { OpenShop(Mode::ITEM); }});
    _buttonHoldingFrameBuy->onClickAction = SoundUISE::With(SEID::DECIDE,
        {this, [this] {
             // The position is read at the press, when LeaveOutStones may already have moved the
             // counter.
             _playerInfoHeader->OpenShopBuyConfirmDialogFrame(_buttonHoldingFrameBuy->Object()->WorldPosition());
         }});
    _buttonSaleslady->onClickAction = {this, &ShopEntranceScene::PlayEntranceVoice};
    PlayEntranceVoice();
    if (sceneStackData->_nStartType == 1) OpenShop(Mode::STONE);
    if (sceneStackData->_nStartType == 2) OpenShop(Mode::ITEM);
}

// The other counters move to the middle.
void ShopEntranceScene::LeaveOutStones() {
    const auto stones = _buttonStoneBuy->Object(), counters = stones->Parent();
    stones->SetActive(false);
    // Moves the parent, and all counters with it, by half the item counter's x: at 200, the row
    // goes 100 to the left.
    counters->SetAt(counters->At() - Vector2(_buttonItemBuy->Object()->At().x / 2, 0));
}

void ShopEntranceScene::OpenShop(Mode mode) {
    const auto counter = (mode == Mode::STONE ? _buttonStoneBuy : _buttonItemBuy)->Object();
    _playerInfoHeader->OpenShopBuyDialog(counter->WorldPosition(), mode);
}

void ShopEntranceScene::PlayEntranceVoice() {
    HomePlayerInfoHeader::PlayShopBuyVoice(15, Random::Range(1, 3));
}

} // namespace Game
