// The sale of units that have just been drawn.
#include "app/scene/HomeSceneBase.h"
#include "server/requests/UserDataManager.h"
#include "shop/gacha/GachaResultDialog.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/window/SellUnitConfirmDialog.h"

namespace Game {

// Works on a copy, so a unit that is unlocked later can be sold again. Ids that the player's data
// no longer has are dropped too, which GetCharacterSellMoneyFromList relies on.
std::vector<int64_t> GachaResultDialog::GetSellCharaIdList() const {
    std::vector<int64_t> sold = _gachaCharaIdList;
    std::erase_if(sold, [](int64_t id) {
        const auto unit = UserDataManager::Get()->GetUserCharacterData(id);
        return !unit || unit->lockUnit || unit->favorite;
    });
    return sold;
}

// Each id must still belong to a unit of the player, as there is no check here. An empty list
// gives 0.
int GachaResultDialog::GetCharacterSellMoneyFromList(const std::vector<int64_t>& userCharacterIdList) {
    int money = 0;
    for (const int64_t id : userCharacterIdList)
        money += UserDataManager::Get()->GetUserCharacterData(id)->GetUnitSellMoney();
    return money;
}

void GachaResultDialog::OpenSellUnitConfirmDialog() {
    if (GetSellCharaIdList().empty()) return;
    _sellUnitConfirmDialog = HomeSceneBase::MakeDialog<SellUnitConfirmDialog>(_sellUnitConfirmDialogPrefab);
    _sellUnitConfirmDialog->_unitLongTapCallback = Action(
        this, [this](const Ref<UnitIcon>& icon) { icon->OpenUnitDetail({this, &GachaResultDialog::RefreshSale}); });
    _sellUnitConfirmDialog->SetCaption("全て売却しますか？");
    // The dialog must already be in its field, as RefreshSale fills in the units and the money
    // only when it finds one there.
    RefreshSale();
    _sellUnitConfirmDialog->OpenWindow(_buttonSellAll->Object()->WorldPosition(), Action(this, [this](bool yes) {
        if (yes) StartRoutine(SellCoroutine());
    }));
}

// Runs again whenever a unit's details are closed. If the last unit for sale has been locked
// there, the button is disabled and the open dialog closes with "no"; otherwise list and sum are
// set anew together.
void GachaResultDialog::RefreshSale() {
    const std::vector<int64_t> sold = GetSellCharaIdList();
    _buttonSellAll->Enable(!sold.empty());
    if (!_sellUnitConfirmDialog) return;
    if (sold.empty()) return _sellUnitConfirmDialog->CloseWindow(false);
    _sellUnitConfirmDialog->SetSellUnit(sold, GetCharacterSellMoneyFromList(sold));
}

Routine GachaResultDialog::SellCoroutine() {
    const ServerWait wait;
    const auto player = UserDataManager::Get();
    // Lives in the routine's frame, so the reference held by the answer's action stays good while
    // the request is awaited. It starts empty, which counts as a failure if no answer comes.
    std::string code;
    // The list is made again at this moment, so the request follows the locks as they are now.
    co_await player->RequestCharacterSell(
        GetSellCharaIdList(), {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
    // Both are fetched even when the sale has failed. ShowRoom reads the player's data, so it has
    // to wait for them.
    co_await player->RequestUserCharacterListData(nullptr);
    co_await player->RequestUserInfo(nullptr);
    ShowRoom();
    if (code != "0") co_return; // all of them are still there
    SoundUISE::PlaySe(SEID::GOLD_GET);
    CloseWindow(false);
}

} // namespace Game
