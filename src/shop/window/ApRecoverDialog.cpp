/*
 * Lets the player pick a remedy from a list and spends it to restore AP. A tapped row goes to
 * ItemCallback, which compares the price with the stock known here and either asks or tells of the
 * shortage. A yes starts Use, which sends the request, renews the player's data and closes the
 * dialog, unless the server reports a shortage after all.
 */
#include "shop/window/ApRecoverDialog.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/data/Format.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "ui/sound/SoundUISE.h"
#include "units/item/ItemListView.h"

namespace Game {
CLASS(ApRecoverDialog)

void ApRecoverDialog::OnBegin() {
    _buttonCancel->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(false); }});
    ShowOwned({this, &ApRecoverDialog::Refresh});
    ZoomDialog::OnBegin();
}

void ApRecoverDialog::Refresh() {
    _itemListView->InitApRecoverItemList({this, &ApRecoverDialog::ItemCallback});
}

Ref<CommonConfirmDialog> ApRecoverDialog::OpenConfirmDialog(
    const std::string& title, const std::string& caption, Action<bool> closed) {
    // The question is made beside this dialog, under the same parent, and opens at the centre of
    // that parent.
    const auto canvas = Object()->Parent();
    const auto dialog = _commonConfirmDialogTemplate->Make<CommonConfirmDialog>(canvas);
    dialog->SetConfirmDialog(title, caption);
    dialog->OpenWindow(canvas->ToWorld(canvas->Rectangle().Center()), std::move(closed));
    return dialog;
}

// A row's contentId is either stoneRow or an index into itemCureApList, so the stone row must be
// sorted out before the lookup. Stones are offered as restoring userApMax, an item as restoring
// its own CureAp value.
void ApRecoverDialog::ItemCallback(const Ref<ItemListContent>& itemContent) {
    const auto player = UserDataManager::Get();
    const auto& info = *player->userInfoData;
    const auto& setting = *MasterDataManager::Get()->masterSettingData;
    if (itemContent->contentId == ItemListView::stoneRow) {
        if (info.userStoneTotal < setting.chargeApRecovery) return TellOfTooFew(stones);
        return Ask(Format("魔宝珠{0}個", setting.chargeApRecovery), info.userApMax, {stones, 0});
    }
    const auto [itemId, cureApValue] = setting.itemCureApList.at(size_t(itemContent->contentId));
    if (player->GetUserItemNum(itemId) > 0)
        return Ask(MasterDataManager::GetItemName(itemId), ItemListView::CureAp(cureApValue), {item, itemId});
    TellOfTooFew(item);
}

void ApRecoverDialog::TellOfTooFew(UseItemType useItemType) {
    if (useItemType == stones) return _playerInfoHeader->OpenStoneShortageDialog(Object()->WorldPosition());
    // Borrows the question dialog as a notice: with yes disabled, only the renamed no button is
    // left to press.
    const auto dialog = OpenConfirmDialog("AP回復", "アイテムがないので回復できません", nullptr);
    dialog->SetYesButtonEnable(false);
    dialog->SetNoButtonText("とじる");
}

void ApRecoverDialog::Ask(const std::string& name, int amount, Remedy remedy) {
    OpenConfirmDialog(
        "AP回復", Format("{0}を使用してAPを{1}回復しますか？", name, amount), {this, [this, remedy](bool isUse) {
                                                                                   if (isUse) StartRoutine(Use(remedy));
                                                                               }});
}

Routine ApRecoverDialog::Use(Remedy remedy) {
    const ServerWait wait;
    SoundUISE::PlaySe(SEID::AP_RECOVER);
    const auto player = UserDataManager::Get();
    std::string code;
    co_await player->RequestRecoveryAp(remedy.useItemType, remedy.useItemId,
        {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
    // Awaited before the code is examined, so the player's data are renewed after a shortage too.
    co_await player->RequestUserInfo(nullptr);
    // Only code 800 keeps the dialog open, so that the player can choose something else.
    if (code != "800") {
        CloseWindow(true);
        co_return;
    }
    TellOfTooFew(remedy.useItemType); // he had less than this device knew
}

} // namespace Game
