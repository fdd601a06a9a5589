/*
 * Plays a store inside the game: it lists products, asks the player in a dialog, and records
 * purchases. Each request builds a `StubPurchaseHistory` from the product table, and `Save`
 * follows each change. The purchase token is the whole state of a product: filled means bought,
 * empty means free to buy. Most answers go through `Later`, but a purchase is answered by the
 * dialog's button.
 */
#include "shop/billing/stub/StubBillingPlugin.h"
#include "engine/crypto/Base64.h"

namespace Kesh::Billing {

// Of the right form, and signed by nobody.
static constexpr const char* DummyAndroidOriginalJson =
    R"({"packageName":"gloamrift.test","productId":"test","purchaseTime":1546300800000,"purchaseState":0,)"
    R"("developerPayload":"","purchaseToken":"test"})";
// 256 bytes, which make 344 characters in Base64.
static const std::string DummySignature = Base64::Encode(std::string(256, 's'));
static const std::string DummyiOSReceipt = Base64::Encode("A receipt that nobody has signed");

std::string StubBillingPlugin::GetReceiptBase64Encoded() {
    return DummyiOSReceipt;
}

void StubBillingPlugin::StartSetup(const ProductTable* table, Action<> action) {
    // Comes first, since it would reset the table pointer and stop the timer.
    Clear();
    productTable = table;
    Later(std::move(action));
}

void StubBillingPlugin::Clear() {
    waitTimerSecond.Clear();
    productTable = nullptr;
    // An open dialog is taken away as well, so that no purchase can be completed in it after the
    // clearing.
    if (purchaseDialog) purchaseDialog->HideAndDestroy();
    purchaseDialog = nullptr;
}

void StubBillingPlugin::QueryInventory(
    const ProductTable::Ids& productids, Action<const Shared<QueryInventoryResult>&> action) {
    // The history is built when the answer is due, not when it is asked for, so a purchase saved
    // in between shows up. Ids that the history does not know are left out.
    Later(Action(this, [=, this] {
        StubPurchaseHistory history(productTable);
        auto result = std::make_shared<QueryInventoryResult>();
        for (auto& id : productids)
            if (auto* stub = history.FindStubProduct(id)) result->products.push_back(StubProductToProduct(*stub));
        action(result);
    }));
}

void StubBillingPlugin::Purchase(
    const std::string& productid, const std::string& payload, BillingCenter::Purchased action) {
    StubPurchaseHistory history(productTable);
    const auto* stub = history.FindStubProduct(productid);
    // Only a known product without a token can be bought. A consumable one must therefore be
    // consumed before it is sold again.
    if (stub && stub->purchaseInfo.purchaseToken.empty()) return AskAndBuy(history, productid, payload, action);
    const char* reason = stub ? "productid:{0}はすでに購入済みです" : "productid:{0}はありません。";
    Later(
        {holdsAll, [=, message = Format(reason, productid)] { action(PurchaseResultCode::Error, message, nullptr); }});
}

// Takes the history by value, because the dialog's answer comes after `Purchase` has returned and
// its own history is gone.
void StubBillingPlugin::AskAndBuy(StubPurchaseHistory history, const std::string& productid, const std::string& payload,
    BillingCenter::Purchased action) {
    // One dialog at a time: an earlier one gives way to the new one.
    if (purchaseDialog) purchaseDialog->HideAndDestroy();
    purchaseDialog = StubPurchaseDialog::MakeDialog();
    // `mutable`, as the answer changes its own copy of the history.
    const auto answered = Action(this, [=, this](StubPurchaseDialog::ButtonType button) mutable {
        // Looked up again, since a pointer found earlier would lead into another copy.
        auto& stub = *history.FindStubProduct(productid);
        if (button == StubPurchaseDialog::ButtonType::No)
            return action(PurchaseResultCode::UserCancelled, "Noを選択した", StubProductToProduct(stub));
        // Read once, so that the token and the purchase time agree.
        const auto now = Clock::Now();
        // The token joins the time and the product id, so it is never empty and marks the product
        // as bought. The time beside it counts milliseconds: 5 seconds after the epoch would give
        // 5000.
        stub.purchaseInfo = {.purchaseToken = Format("{0:yyyy/MM/dd HH:mm:ss}_{1}", now, productid),
            .purchaseUnixtime = now.time_since_epoch() / std::chrono::milliseconds(1),
            .originalJson = DummyAndroidOriginalJson,
            .developerPayload = payload,
            .signature = DummySignature};
        history.Save();
        action(PurchaseResultCode::Success, "", StubProductToProduct(stub));
    });
    purchaseDialog->Show(StubDialogCanvas::Get()->dialogParent(), productid, answered);
}

void StubBillingPlugin::Consume(const std::string& productid, BillingCenter::Done action) {
    StubPurchaseHistory history(productTable);
    const auto answer = [&](bool success, const std::string& message) {
        // Copies the message, which may be a temporary of the caller.
        Later({holdsAll, [=] { action(success, message); }});
    };
    auto* stub = history.FindStubProduct(productid);
    if (!stub) return answer(false, Format("productid:{0}はありません。", productid));
    if (stub->purchaseInfo.purchaseToken.empty())
        return answer(false, Format("productid:{0}は購入されていません", productid));
    // Emptying the token is all that consuming does; the other purchase fields keep their old
    // values, and the product can be bought again.
    stub->purchaseInfo.purchaseToken.clear();
    history.Save();
    answer(true, "");
}

Shared<Product> StubBillingPlugin::StubProductToProduct(const StubProduct& stub) const {
    auto product = std::make_shared<Product>(ProductPlatform::Stub, stub);
    // The table pointer is null after `Clear`, and the product then counts as not consumable.
    product->consumable = productTable && productTable->IsConsumable(stub.productID);
    product->productID = stub.productID;
    product->priceCurrencyCode = "JPY";
    if (!stub.purchaseInfo.purchaseToken.empty()) product->SetPurchased(stub.purchaseInfo.purchaseUnixtime);
    product->stub = stub;
    return product;
}

} // namespace Kesh::Billing
