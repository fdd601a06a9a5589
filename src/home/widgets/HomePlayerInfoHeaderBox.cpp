// The room for units, and how the player gets more of it.
#include "app/scene/HomeSceneBase.h"
#include "home/widgets/HomePlayerInfoHeader.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "shop/window/ShopBuyConfirmDialog.h"
#include "ui/sound/SoundUISE.h"

namespace Game {

using Mode = ShopBuyConfirmDialog::Mode;

// Writes the units owned against the room for them, in red when there are more units than room or
// when the caller says it is full. So 30 of 30 is plain by default and red with isFull, while 31
// of 30 is red either way.
static std::string BoxText(bool isFull = false) {
    const auto player = UserDataManager::Get();
    const int owned = int(player->GetUserCharacterList().size()), room = player->userInfoData->GetCharacterBoxTotal();
    return Format(isFull || owned > room ? "<color=red>{0}</color> / {1}" : "{0} / {1}", owned, room);
}

// Connects the dialog's link to the legal page with the header and fills in the text. Opening it
// is left to the caller, who may still add to it.
static Ref<ShopBuyConfirmDialog> MakeDialog(
    HomePlayerInfoHeader* header, const Shared<Template>& prefab, Mode mode, const std::string& text) {
    const auto dialog = HomeSceneBase::MakeDialog<ShopBuyConfirmDialog>(prefab);
    dialog->_WebViewCallBack = {header, &HomePlayerInfoHeader::OpenTransactionsLawDialog};
    dialog->SetParam(mode, text);
    return dialog;
}

void HomePlayerInfoHeader::OpenShopBuyConfirmDialogFrame(Vector2 openPos) {
    // Used for the question's text alone: the request passes no number, and the result text in
    // RequestExtension spells out its own 5, so these must change together.
    constexpr int slots = 5; // that the server adds each time
    const auto dialog = MakeDialog(this, _shopBuyConfirmDialogFrame, Mode::FRAME, BoxText());
    dialog->_itemDescription2->text =
        Format("魔宝珠を{0}個使用して\n所持枠を{1}枠増やしますか?\n（現在所有している魔宝珠：{2:#,0}個）",
            MasterDataManager::Get()->masterSettingData->chargeExtendCharacterBoxCost, slots,
            UserDataManager::Get()->userInfoData->userStoneTotal);
    dialog->OpenWindow(openPos, Action(this, [this](bool yes) {
        SoundUISE::PlaySe(yes ? SEID::DECIDE : SEID::CANCEL);
        if (yes) ExtendBox();
    }));
}

// Tells that the box is full. A yes does not buy yet but leads to the question with the price.
void HomePlayerInfoHeader::OpenShopBuyConfirmDialogFrameLimit(Vector2 openPos) {
    const auto dialog = MakeDialog(this, _shopBuyConfirmDialogFrameLimit, Mode::FRAME_LIMIT, BoxText(true));
    dialog->OpenWindow(openPos, Action(this, [this](bool yes) {
        SoundUISE::PlaySe(yes ? SEID::DECIDE : SEID::CANCEL);
        if (yes) OpenShopBuyConfirmDialogFrame({0, 0});
    }));
}

// The limit is tested before the stones, so a player who can't extend any further is not sent to
// the shop. Stones equal to the cost are enough to go on to the request.
void HomePlayerInfoHeader::ExtendBox() {
    const auto& info = *UserDataManager::Get()->userInfoData;
    const auto& setting = *MasterDataManager::Get()->masterSettingData;
    if (info.userCharacterBoxChargeAdd >= setting.chargeExtendCharacterBoxMax)
        CommonDialog("<color=yellow>※警告※</color>", "枠拡張上限に達しています。", "OK");
    else if (info.userStoneTotal < setting.chargeExtendCharacterBoxCost)
        OpenStoneShortageDialog(_buttonBuyStone->Object()->WorldPosition());
    else
        StartRoutine(RequestExtension());
}

// The server may refuse even after the checks in ExtendBox have passed. Codes without a text of
// their own are shown to the player as they are.
static std::string RefusalText(std::string_view code) {
    if (code == "800") return "魔宝珠が足りません。";
    if (code == "852") return "現在は、これ以上購入出来ません。";
    return Format("その他のエラー\n\nエラーコード:{0}", code);
}

Routine HomePlayerInfoHeader::RequestExtension() {
    const auto player = UserDataManager::Get();
    std::string code;
    // The callback writes to code by reference. This holds because the local lives in the
    // coroutine's frame, which stays alive across the co_await.
    co_await player->RequestExtendCharCard(
        {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
    if (code.empty()) co_return; // given up: the title is on its way
    if (code != "0") {
        CommonDialog("<color=yellow>※警告※</color>", RefusalText(code), "OK");
        co_return;
    }
    // The user data must be fetched again before BoxText reads it, or the result would show the
    // old room and the strip the old number of stones.
    co_await player->RequestUserInfo(nullptr);
    UpdatePlayerInfo();
    const auto dialog = MakeDialog(this, _shopBuyConfirmDialogResult, Mode::RESULT,
        "所持枠が5枠増えました\n\n< 契約者の保有数 / 現在の所持枠 >\n" + BoxText());
    dialog->OpenWindow({0, 0}, {this, [](bool) { SoundUISE::PlaySe(SEID::DECIDE); }});
    PlayShopBuyVoice(18, 2);
}

} // namespace Game
