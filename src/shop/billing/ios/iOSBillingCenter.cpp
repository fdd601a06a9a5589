/*
 * Runs one store call at a time through the iOS plugin. Each call checks `nowBusy` and the product
 * table, marks the store busy, and frees it when the plugin answers. Refusals are answered at
 * once, before the method returns. Changes that the store reports by itself come in by an event
 * and are passed on.
 */
#include "shop/billing/ios/iOSBillingCenter.h"
#include "engine/data/Format.h"

namespace Kesh::Billing {

static constexpr const char* busy = "別処理実行中";
static constexpr const char* unknownProduct = "\"{0}\"はSetProductsで登録されていません";

iOSBillingCenter::iOSBillingCenter(std::unique_ptr<iOSBillingPlugin> plugin) : plugin(std::move(plugin)) {
    // `this->` is needed: the parameter of the same name has been moved from and is null.
    this->plugin->onPurchaseStateChanged += {this, &iOSBillingCenter::OnPurchaseStateChanged};
}

// Only stores the table and answers at once; the plugin is not called.
void iOSBillingCenter::StartSetup(const ProductTable& table, const std::string&, Done endaction) {
    if (nowBusy) return endaction(false, busy);
    mProductTable = table;
    endaction(true, "");
}

void iOSBillingCenter::QueryInventory(const OptionalIds& productids, Inventory action) {
    if (nowBusy) return action(false, busy, nullptr);
    nowBusy = true;
    // The plugin takes the two kinds separately. An id that is in neither list falls out of both.
    const auto ids = productids.value_or(mProductTable.GetAllProductIDArray());
    plugin->QueryInventory(mProductTable.GetMatchConsumableProductIDArray(ids),
        mProductTable.GetMatchNonConsumableProductIDArray(ids),
        Action(this, [=, this](const iOSQueryInventoryResult& result) {
            // Freed before `action` runs, so that `action` can start the next call without being
            // refused as busy. The other calls keep the same order.
            nowBusy = false;
            auto inventory = std::make_shared<QueryInventoryResult>();
            for (auto& product : result.products) inventory->products.push_back(ToProduct(product));
            action(result.success, result.message, inventory);
        }));
}

void iOSBillingCenter::Purchase(const std::string& productid, const std::string&, Purchased end) {
    // The product is null here, while an unknown id gets a blank one.
    if (nowBusy) return end(PurchaseResultCode::Error, busy, nullptr);
    if (!mProductTable.Exists(productid))
        return end(PurchaseResultCode::Error, Format(unknownProduct, productid), std::make_shared<Product>());
    nowBusy = true;
    plugin->Purchase(
        productid, mProductTable.IsConsumable(productid), Action(this, [=, this](const iOSPurchaseResult& result) {
            nowBusy = false;
            // Same numbers in both enums: 100 is `UserCancelled` on either side.
            end(PurchaseResultCode(result.resultCode), result.message, ToProduct(result.product));
        }));
}

void iOSBillingCenter::Consume(const std::string& productid, Done end) {
    if (nowBusy) return end(false, busy);
    if (!mProductTable.Exists(productid)) return end(false, Format(unknownProduct, productid));
    // A product that is bought for good never reaches the plugin's `Consume`.
    if (!mProductTable.IsConsumable(productid))
        return end(false, Format("\"{0}\"は消耗型アイテムではりません", productid));
    nowBusy = true;
    plugin->Consume(productid, Action(this, [=, this](const iOSConsumeResult& result) {
        nowBusy = false;
        end(result.success, result.message);
    }));
}

void iOSBillingCenter::Restore(Done end) {
    if (nowBusy) return end(false, busy);
    nowBusy = true;
    plugin->Restore(Action(this, [=, this](const iOSResotreResult& result) {
        nowBusy = false;
        end(result.success, result.message);
    }));
}

// A product that is not consumable has no consume step, so its transaction is finished right here.
// A consumable one, or one missing from the table, is left as it is. Listeners are told in each
// case.
void iOSBillingCenter::OnPurchaseStateChanged(const iOSPurchaseStateChanged& statechanged) {
    if (mProductTable.IsNonConsumable(statechanged.identifier))
        plugin->ProductFinishTransaction(statechanged.identifier);
    InvokePurchaseStateChanged();
}

Shared<Product> iOSBillingCenter::ToProduct(const iOSProduct& p) {
    auto product = std::make_shared<Product>(ProductPlatform::iOS, p);
    product->consumable = p.consumable; // as the store says, not the table
    product->productID = p.identifier;
    product->priceCurrencyCode = p.priceCurrencyCode;
    // Without a purchase, the time stays 0 whatever the record holds.
    if (p.purchased) product->SetPurchased(p.purchaseInfo.originalPurchaseDateUnixtime);
    product->iOS = p;
    return product;
}

} // namespace Kesh::Billing
