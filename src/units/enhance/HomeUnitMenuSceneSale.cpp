// Sale of units, and the list of all that there are.
#include "server/records/units/TrainingConst.h"
#include "server/requests/UserDataManager.h"
#include "ui/sound/SoundUISE.h"
#include "units/enhance/HomeUnitMenuScene.h"
#include "units/enhance/window/SellLowerUnitConfirmDialog.h"

namespace Game {

void HomeUnitMenuScene::BindSale() {
    // A tap chooses, a long tap opens the details. The unit may be locked there, hence the
    // callback that brings the list and an open dialog up to date.
    _sellUnitListView->_iconCallback = Action(this, [this](const Ref<UnitIcon>& icon) { AddSellList(*icon); });
    _sellUnitListView->_iconLongTapCallback = Action(this, [this](const Ref<UnitIcon>& icon) {
        OpenUnitDetail(icon, &HomeUnitMenuScene::UnitDetailClosedCallbackFromSellUnit);
    });
    _buttonSellClear->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] {
                                                                         _selectedMaterialIdList.clear();
                                                                         RefreshSellUnitList();
                                                                     }});
    _buttonSellDecide->onClickAction =
        SoundUISE::With(SEID::DECIDE, {this, &HomeUnitMenuScene::OpenSellUnitConfirmDialog});
    _buttonSellLower->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &HomeUnitMenuScene::OnPressSellLowerUnit});
}

// ---- the choice
void HomeUnitMenuScene::OpenSellUnitSelectWindow() {
    OpenList(_sellUnitSelectSlideList, {this, [this] {
                                            // The selection is shared with training and skill up.
                                            // Units left over from there would be offered for
                                            // sale, and leftover items would use up places, since
                                            // GetSelectedNum counts both.
                                            _selectedMaterialIdList.clear();
                                            _selectedItemIdList.clear();
                                            _sellUnitListView->SetInventoryListFromSellUnit(
                                                UserDataManager::Get()->GetUserCharacterList());
                                            RefreshSellUnitList();
                                        }});
}

// Derives marks, counter, button and money from _selectedMaterialIdList, so it has to run after
// every change of that list.
void HomeUnitMenuScene::RefreshSellUnitList() {
    _sellUnitListView->SetSelectedIndexList(_selectedMaterialIdList);
    _sellUnitListView->SetProtectionTag(0, false);
    _sellCounter->SetSelectedCount(GetSelectedNum(), UnitSellConst::MaxSellUnitNum);
    _buttonSellDecide->Enable(!_selectedMaterialIdList.empty());
    _sellMoneyWindow->SetMoney(
        GetSellMoney(), UserDataManager::Get()->userInfoData->userGold, false, "売却で得られるゴールド");
}

void HomeUnitMenuScene::AddSellList(const UnitIcon& icon) {
    const int64_t id = icon.Status.userCharacterId;
    // Taking a unit back is tried first, so it works even when the limit is reached. A new one
    // needs a free place and must pass CanBeConsumed.
    if (std::erase(_selectedMaterialIdList, id) > 0) {
        SoundUISE::PlaySe(SEID::CANCEL);
    } else if (GetSelectedNum() < UnitSellConst::MaxSellUnitNum && CanBeConsumed(id)) {
        SoundUISE::PlaySe(SEID::CHOICE);
        _selectedMaterialIdList.push_back(id);
    } else {
        // A refused tap has changed nothing, so the refresh is skipped.
        return SoundUISE::PlaySe(SEID::SELECT_NG);
    }
    RefreshSellUnitList();
}

int HomeUnitMenuScene::GetSellMoney() const {
    int money = 0;
    // Units that are no longer in the player's data add nothing to the sum.
    for (const int64_t id : _selectedMaterialIdList)
        if (const auto unit = UserDataManager::Get()->GetUserCharacterData(id)) money += unit->GetUnitSellMoney();
    return money;
}

void HomeUnitMenuScene::OpenSellUnitConfirmDialog() {
    if (_selectedMaterialIdList.empty()) return;
    // Held in a member because UnitDetailClosedCallbackFromSellUnit has to update it, and JumpTo
    // to close it.
    _sellUnitConfirmDialog = MakeDialog<SellUnitConfirmDialog>(_sellUnitConfirmDialogTemplate);
    // The dialog shows the chosen units, and their details can be opened from it too. By the time
    // the callback runs, OpenUnitDetail has already dropped those that were locked or made a
    // favourite.
    _sellUnitConfirmDialog->_unitLongTapCallback = Action(this, [this](const Ref<UnitIcon>& icon) {
        OpenUnitDetail(icon, &HomeUnitMenuScene::UnitDetailClosedCallbackFromSellUnit);
    });
    _sellUnitConfirmDialog->SetSellUnit(_selectedMaterialIdList, GetSellMoney());
    _sellUnitConfirmDialog->OpenWindow(_buttonSellDecide->Object()->WorldPosition(), Action(this, [this](bool yes) {
        if (yes) StartRoutine(SellRoutine());
    }));
}

void HomeUnitMenuScene::UnitDetailClosedCallbackFromSellUnit() {
    RefreshSellUnitList();
    // There is no dialog when the details were opened from the list itself.
    if (!_sellUnitConfirmDialog) return;
    // With nothing left to sell the question is withdrawn, as if answered with no. Otherwise the
    // dialog gets the remaining units and their smaller sum: if one of three was locked, it asks
    // about two.
    if (_selectedMaterialIdList.empty())
        _sellUnitConfirmDialog->CloseWindow(false);
    else
        _sellUnitConfirmDialog->SetSellUnit(_selectedMaterialIdList, GetSellMoney());
}

// ---- all common ones at once, as many as the list shows
void HomeUnitMenuScene::OnPressSellLowerUnit() {
    // What the player had picked by hand is dropped, not added to.
    _selectedMaterialIdList.clear();
    // Takes units up to rarity R from the icons on display, under the same conditions as a single
    // tap: not locked, not in a deck, not the favourite.
    for (auto& unit : _sellUnitListView->displayIconList())
        if (unit->Status.rarity <= RARITY::R && CanBeConsumed(unit->Status.userCharacterId))
            _selectedMaterialIdList.push_back(unit->Status.userCharacterId);
    // Comes before the dialog, so that the list behind it already shows the units in question, or
    // none at all above the notice.
    RefreshSellUnitList();
    if (!_selectedMaterialIdList.empty()) return OpenSellLowerUnitConfirmDialog();
    const auto notice = MakeDialog<CommonConfirmDialog>(_commonConfirmDialogTemplate);
    notice->SetConfirmDialog("売却", "選択できる契約者はいません");
    notice->SetClose();
    notice->OpenWindow(_buttonSellLower->Object()->WorldPosition(), nullptr);
}

void HomeUnitMenuScene::OpenSellLowerUnitConfirmDialog() {
    const auto dialog = MakeDialog<SellLowerUnitConfirmDialog>(_sellLowerUnitConfirmDialogTemplate);
    dialog->SetSellUnit(_selectedMaterialIdList, GetSellMoney());
    dialog->OpenWindow(_buttonSellLower->Object()->WorldPosition(), Action(this, [this](bool yes) {
        // A no undoes the whole choice, since the button made it and not the player. In
        // OpenSellUnitConfirmDialog a no leaves the selection as it was.
        if (yes) return void(StartRoutine(SellRoutine()));
        _selectedMaterialIdList.clear();
        RefreshSellUnitList();
    }));
}

Routine HomeUnitMenuScene::SellRoutine() {
    // Lives until the routine ends, and so spans the sale as well as the fetching after it.
    const ServerWait wait;
    Shared<ServerApiData> call;
    // The answer is written to a local by reference; that holds because the routine waits here
    // until the request is over.
    co_await UserDataManager::Get()->RequestCharacterSell(
        _selectedMaterialIdList, {this, [&call](const Shared<ServerApiData>& answer) { call = answer; }});
    // Cleared whether or not the sale succeeded, before the list is built anew, so that no id of a
    // sold unit stays selected.
    _selectedMaterialIdList.clear();
    co_await FetchUnits();
    // Rebuilt from the fetched data and then refreshed. This happens after a refusal too, so the
    // list shows what the player really has; just the sound depends on success.
    _sellUnitListView->SetInventoryListFromSellUnit(UserDataManager::Get()->GetUserCharacterList());
    if (call->ClientCode() == "0") SoundUISE::PlaySe(SEID::GOLD_GET);
    RefreshSellUnitList();
}

// ---- all units
void HomeUnitMenuScene::OpenPossessionUnitListWindow() {
    // Nothing is chosen in this list, so a short and a long tap do the same, and no refresh is
    // needed afterwards.
    _possessionUnitListView->_iconCallback = _possessionUnitListView->_iconLongTapCallback =
        [](const Ref<UnitIcon>& icon) { icon->OpenUnitDetail(nullptr); };
    // The list is filled on each opening, once the icons are loaded, so units gained or sold since
    // the last time are accounted for.
    OpenList(_possessionUnitSelectSlideList, {this, [this] {
                                                  _possessionUnitListView->SetInventoryListFromPossessionList(
                                                      UserDataManager::Get()->GetUserCharacterList());
                                              }});
}

} // namespace Game
