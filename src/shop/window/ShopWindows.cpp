/*
 * Opens the shop and the dialogs that sell room for units. OfferRoom leads through ExtendBox,
 * which checks the stones, to RequestExtension, which asks the server, fetches the player's data
 * anew and shows the result. TellOfTooManyUnits joins that path by its yes button, and
 * TellOfTooFewStones leads to OpenShop. Prices and limits come from the master data, the player's
 * counts from UserDataManager, and both are read when they are needed.
 */
#include "shop/window/ShopWindows.h"
#include "app/scene/HomeSceneBase.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "framework/sound/SoundUtil.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "shop/window/ShopBuyConfirmDialog.h"

namespace Game {
CLASS(ShopWindows)

Ref<HomePlayerInfoHeader> ShopWindows::Header() const {
    return Object()->Get<HomePlayerInfoHeader>();
}

bool ShopWindows::AreStonesSold() {
    return MasterDataManager::Get()->masterSettingData->stonePurchaseFlag == 1;
}

void ShopWindows::OpenShop(Vector2 openPos, ShopItemListDialog::Mode mode) {
    // The flag closes the stone mode alone; other modes open regardless.
    if (mode == ShopItemListDialog::Mode::STONE && !AreStonesSold()) return;
    const auto header = Header();
    const auto shop = HomeSceneBase::MakeDialog<ShopItemListDialog>(_shopBuyDialogPrefab);
    // Header, callback and mode are set before the window opens, since OnOpened starts the routine
    // of the list.
    shop->_infoHeader = header;
    shop->_WebViewCallBack = {header, &HomePlayerInfoHeader::OpenTransactionsLawDialog};
    shop->SetParam(mode);
    shop->OpenWindow(openPos);
}

void ShopWindows::TellOfTooFewStones(Vector2 shopPos) {
    const bool isSold = AreStonesSold();
    Header()->CommonDialogGacha("魔宝珠", isSold ? "魔宝珠が足りません\n購入しますか？" : "魔宝珠が足りません",
        isSold ? 2 : 1, isSold ? "いいえ" : "とじる", "購入", Action(this, [this, shopPos](bool isEnough) {
            // False is the answer that leads to the shop. While stones are not sold, OpenShop
            // returns by itself, so the plain notice can share this action.
            if (!isEnough) OpenShop(shopPos, ShopItemListDialog::Mode::STONE);
        }));
}

// ---- the room for units

static std::string BoxText(bool isFull = false) {
    // Red marks more units than room: 101 / 100 is red, 100 / 100 is not, unless isFull asks for
    // it.
    const auto player = UserDataManager::Get();
    const int owned = int(player->GetUserCharacterList().size()), room = player->userInfoData->GetCharacterBoxTotal();
    return Format(isFull || owned > room ? "<color=red>{0}</color> / {1}" : "{0} / {1}", owned, room);
}

static Ref<ShopBuyConfirmDialog> MakeDialog(const Ref<HomePlayerInfoHeader>& header, const Shared<Template>& prefab) {
    const auto dialog = HomeSceneBase::MakeDialog<ShopBuyConfirmDialog>(prefab);
    dialog->_WebViewCallBack = {header, &HomePlayerInfoHeader::OpenTransactionsLawDialog};
    return dialog;
}

// No more room is sold.
static bool IsBoxExtended() {
    return UserDataManager::Get()->userInfoData->userCharacterBoxChargeAdd >=
           MasterDataManager::Get()->masterSettingData->chargeExtendCharacterBoxMax;
}

// The number of slots is only shown here, not sent. RequestExtension writes it into its own text
// again, so both must change together.
static std::string OfferText() {
    constexpr int slots = 5; // that the server adds each time
    return Format("魔宝珠を{0}個使用して\n所持枠を{1}枠増やしますか?\n（現在所有している魔宝珠：{2:#,0}個）",
        MasterDataManager::Get()->masterSettingData->chargeExtendCharacterBoxCost, slots,
        UserDataManager::Get()->userInfoData->userStoneTotal);
}

void ShopWindows::OfferRoom(Vector2 openPos) {
    if (IsBoxExtended())
        return Header()->CommonDialog("<color=yellow>※警告※</color>", "枠拡張上限に達しています。", "OK");
    const auto dialog = MakeDialog(Header(), _shopBuyConfirmDialogFrame);
    dialog->ShowOwned({dialog, [dialog] {
                           dialog->SetParam(ShopBuyConfirmDialog::Mode::FRAME, BoxText());
                           dialog->_itemDescription2->text = OfferText();
                       }});
    dialog->OpenWindow(openPos, Action(this, [this](bool yes) {
        if (yes) ExtendBox();
    }));
}

void ShopWindows::TellOfTooManyUnits(Vector2 openPos) {
    const auto dialog = MakeDialog(Header(), _shopBuyConfirmDialogFrameLimit);
    dialog->ShowOwned({dialog, [dialog] { dialog->SetParam(ShopBuyConfirmDialog::Mode::FRAME_LIMIT, BoxText(true)); }});
    if (IsBoxExtended()) {
        dialog->_itemDescription2->text = "所持枠がいっぱいです。\n契約者を強化・売却してください。";
        // Without the yes button, nobody is led to an offer that OfferRoom would turn down.
        dialog->Object()->Find("Window/Buttons/Yes")->SetActive(false);
    }
    dialog->OpenWindow(openPos, Action(this, [this](bool yes) {
        if (yes) OfferRoom({0, 0});
    }));
}

void ShopWindows::ExtendBox() {
    const int price = MasterDataManager::Get()->masterSettingData->chargeExtendCharacterBoxCost;
    // Exactly enough will do: at a price of 5, a player with 5 stones goes on to the request.
    if (UserDataManager::Get()->userInfoData->userStoneTotal < price)
        Header()->OpenStoneShortageDialog();
    else
        StartRoutine(RequestExtension());
}

static std::string RefusalText(std::string_view code) {
    if (code == "800") return "魔宝珠が足りません。";
    if (code == "852") return "現在は、これ以上購入出来ません。";
    return Format("その他のエラー\n\nエラーコード:{0}", code);
}

Routine ShopWindows::RequestExtension() {
    // Lives until the routine ends, on the early return as well.
    const ServerWait wait;
    const auto player = UserDataManager::Get();
    std::string code;
    // The action writes into this routine's own variable, which stays alive while the request is
    // awaited. A code left empty counts as a refusal, as it is not "0".
    co_await player->RequestExtendCharCard(
        {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
    if (code != "0") {
        Header()->CommonDialog("<color=yellow>※警告※</color>", RefusalText(code), "OK");
        co_return;
    }
    // Awaited before the dialog is filled, because BoxText reads the room from the player's data.
    co_await player->RequestUserInfo(nullptr);
    const auto dialog = MakeDialog(Header(), _shopBuyConfirmDialogResult);
    dialog->ShowOwned({dialog, [dialog] {
                           dialog->SetParam(ShopBuyConfirmDialog::Mode::RESULT,
                               "所持枠が5枠増えました\n\n< 契約者の保有数 / 現在の所持枠 >\n" + BoxText());
                       }});
    dialog->OpenWindow({0, 0}, nullptr);
    PlayVoice(18, 2);
}

// ---- the keeper
void ShopWindows::PlayVoice(int typeId, int variationId) {
    const auto screen = HomeSceneBase::scene();
    if (!screen) return;
    const auto task = screen->task();
    // Type 3 with variation 1 gives ID_SHOPVOICE_03_1 and shop_03_1.wav.
    const std::string id = Format("ID_SHOPVOICE_{0:00}_{1}", typeId, variationId), group = "voice";
    const std::string path = Format("/Archive/Sound/VOICE/shop/shop_{0:00}_{1}.wav", typeId, variationId);
    task->assetResourceManager->AddAsset(id, path, group);
    // The voice starts when the load reports back, so id and group are copied into the action.
    // Voices still running are stopped first, so that two do not overlap.
    task->LoadAssetList({task, [task, id, group] {
                             Kesh::SoundUtil::StopVoiceAll();
                             Kesh::SoundUtil::PlayVoice(task->assetResourceManager->GetAsset<SoundClip>(id, group));
                         }});
}

} // namespace Game
