/*
 * Lists the articles of one mode and takes a purchase from the tapped row to the receipt. After
 * the player's yes, the server is asked to reserve the article; only if it agrees does the store's
 * own purchase begin. The store's result then leads to a notice or to the receipt, and the list is
 * fetched again after a success or a failure, but not after a cancellation. SetParam chooses the
 * mode that the list is built with, so it belongs before OpenList.
 */
#include "shop/window/ShopItemListDialog.h"
#include "app/scene/HomeSceneBase.h"
#include "app/widgets/HomePlayerInfoHeader.h"
#include "engine/app/Analytics.h"
#include "engine/app/Settings.h"
#include "engine/data/TextTools.h"
#include "engine/input/Release.h"
#include "engine/text/Text.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "shop/billing/LogicPurchase.h"
#include "shop/window/AgeVerificationDialog.h"
#include "shop/window/ShopBuyConfirmDialog.h"
#include "shop/window/ShopListView.h"
#include "ui/sound/SoundUISE.h"

using Tavo::Logic::LogicPurchase;

namespace Game {
CLASS(ShopItemListDialog)

static Setting<std::string> payload("purchase-payload", "gloamrift", "what the store hands back with each purchase");

void ShopItemListDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::CANCEL, {this, [this] { CloseWindow(); }});
    _buttonWebView->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { _WebViewCallBack(); }});
    ShowOwned({this, &ShopItemListDialog::HomeInfoHeader_RefreshEndTiming});
    ZoomDialog::OnBegin();
}

void ShopItemListDialog::SetParam(Mode mode) {
    _currentMode = mode;
    // Modes count from 1 and titles from 0, so mode 1 takes the first title; at() throws for a
    // mode without one.
    _titleText->text = _titles.at(size_t(mode) - 1);
}

void ShopItemListDialog::HomeInfoHeader_RefreshEndTiming() {
    _magicStoneNumTMP->text = Format("所有魔宝珠数:{0:#,0}", UserDataManager::Get()->userInfoData->userStoneTotal);
}

// ---- the list

Routine ShopItemListDialog::OpenList() {
    const ServerWait wait;
    co_await ReloadArticleList();
}

Routine ShopItemListDialog::ReloadArticleList() {
    // RefreshArticleList reads masterArticleData, so the answer has to be in before the rows are
    // rebuilt.
    co_await MasterDataManager::Get()->RequestMasterArticleData(nullptr);
    co_await Release(_itemListView->Object());
    RefreshArticleList();
}

void ShopItemListDialog::RefreshArticleList() {
    // The rows and _articles must come from the same data, because a tapped row is found again by
    // its contentId as an index.
    _articles = MasterDataManager::Get()->masterArticleData;
    _itemListView->InitArticleList(
        *_articles, {this, &ShopItemListDialog::OpenShopBuyConfirmDialog}, _currentMode, _dic_imageListCache);
    LogicPurchase::Get().UpdateProducts(_articles->articleList);
}

// ---- a purchase

void ShopItemListDialog::CommonDialog(const std::string& strTitle, const std::string& strCaption) {
    _infoHeader->CommonDialog(strTitle, strCaption, "OK");
}

void ShopItemListDialog::OpenShopBuyConfirmDialog(const Ref<ShopListContent>& row) {
    const Article& article = _articles->articleList.begin()[row->contentId];
    const auto dialog = HomeSceneBase::MakeDialog<ShopBuyConfirmDialog>(_shopBuyConfirmDialogNoImage);
    dialog->SetParam(ShopBuyConfirmDialog::Mode::ITEM, article.charge_article_explanation);
    // The article is copied into the callback, since a reload can replace _articles while the
    // question is open.
    dialog->OpenWindow(row->Object()->WorldPosition(), Action(this, [this, article](bool yes) {
        if (yes) StartRoutine(RequestGetArticleCorouitine(article));
    }));
}

Routine ShopItemListDialog::RequestGetArticleCorouitine(Article article) {
    const auto player = UserDataManager::Get();
    // Set before the reservation and reset once the attempt is over: below after a refusal, or in
    // the store's callback.
    _purchase.emplace();
    std::string code;
    co_await player->RequestPayment_Android_Reserve(article.charge_article_item_id,
        {this, [&code](const Shared<ServerApiData>& call) { code = call->ClientCode(); }});
    if (code == "0") {
        PurchaseCorouitine(article);
        co_return;
    }
    constexpr int refused = 1;
    // The server is told that the attempt has failed, without any data from the store, before the
    // player hears the reason.
    co_await player->RequestPayment_Android_Execute(
        refused, article.charge_article_item_id, "", "", article.portal_point, nullptr);
    _purchase.reset();
    OnRefused(article, code);
}

void ShopItemListDialog::OnRefused(const Article& article, const std::string& code) {
    // The server wants to know the buyer's age first. The answer is saved and the purchase starts
    // over from the reservation, so the same article is bought without another tap.
    if (code == "853") {
        const auto dialog = HomeSceneBase::MakeDialog<AgeVerificationDialog>(_ageVerificationDialogPrefab);
        dialog->OpenWindow(HomeSceneBase::DialogCenter(),
            {this, [this, article](int ageType) { StartRoutine(PaymentAgeSaveCorouitine(article, ageType)); }});
    } else if (code == "854") {
        CommonDialog("課金限度額", "今月の限度額を\n上回るので課金できません");
    } else if (code == "850" || code == "852") {
        CommonDialog("購入について", "購入処理ができませんでした");
    } else {
        CommonDialog("購入について", Format("購入処理ができませんでした\n その他のエラー:{0}", code));
    }
}

Routine ShopItemListDialog::PaymentAgeSaveCorouitine(Article article, int age_type) {
    co_await UserDataManager::Get()->RequestPaymentAgeSave(age_type, nullptr);
    co_await RequestGetArticleCorouitine(article);
}

// Only hands the purchase to the store and returns; what follows happens in the callback, which
// therefore keeps its own copy of the article.
void ShopItemListDialog::PurchaseCorouitine(const Article& article) {
    using Result = LogicPurchase::PurchaseResult;
    LogicPurchase::Get().Purchase(article.charge_article_item_id, *payload,
        Action(this, [this, article](Result result, const std::string&, const Shared<Kesh::Billing::Product>& product) {
            _purchase.reset();
            if (result == Result::PurchaseUserCancelled)
                return CommonDialog("購入について", "購入がキャンセルされました");
            if (result != Result::Success) {
                StartRoutine(ReloadArticleList()); // the server may have given the goods all the same
                return CommonDialog("購入について", "購入処理ができませんでした");
            }
            // A success may come without a product; the receipt is shown all the same, and only
            // the record is left out.
            if (product) Record(*product);
            OpenReceiveDialog(article);
        }));
}

void ShopItemListDialog::Record(const Kesh::Billing::Product& product) {
    std::string digits = product.price;
    // Keeps digits and points, so "$1,234.50" becomes 1234.50; the currency is passed on
    // separately by its code.
    std::erase_if(digits, [](char letter) { return letter != '.' && (letter < '0' || letter > '9'); });
    const auto price = TextTools::ToNumber<double>(digits);
    if (!price) return; // the store's price is no number
    Analytics::Purchase(product.productID, *price, product.priceCurrencyCode);
    Analytics::Action("Charges");
}

void ShopItemListDialog::OpenReceiveDialog(const Article& article) {
    const auto dialog = HomeSceneBase::MakeDialog<ShopBuyConfirmDialog>(_shopBuyConfirmDialogResult);
    dialog->SetParam(ShopBuyConfirmDialog::Mode::RESULT, article.charge_article_explanation);
    // Nothing depends on when the receipt is closed, so it has no callback and the list reloads
    // behind it.
    dialog->OpenWindow({0, 0}, nullptr);
    HomePlayerInfoHeader::PlayShopBuyVoice(article.charge_article_type == Mode::STONE ? 16 : 17, 2);
    StartRoutine(ReloadArticleList());
}

} // namespace Game
