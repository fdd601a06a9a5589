/*
 * Joins the common store interface to the Android plugin. Ids are checked against the product
 * table on the way in, except for a purchase, and the plugin's results become `Product` records on
 * the way out. `StartSetup` has to come first, since it fills the table that the later calls use.
 */
#include "shop/billing/android/AndroidBillingCenter.h"

namespace Kesh::Billing {

void AndroidBillingCenter::StartSetup(const ProductTable& table, const std::string& androidapikey, Done endaction) {
    mProductTable = table;
    pluginCenter.StartSetup(androidapikey,
        {holdsAll, [=](const AndroidStartSetupResult& result) { endaction(result.success, result.message); }});
}

void AndroidBillingCenter::Clear() {
    mProductTable.Clear();
    pluginCenter.Clear();
}

// Without ids the whole table is asked for. Given ids that the table lacks are dropped without an
// error.
void AndroidBillingCenter::QueryInventory(const OptionalIds& productids, Inventory action) {
    pluginCenter.QueryInventory(
        productids ? mProductTable.GetMatchProductIDArray(*productids) : mProductTable.GetAllProductIDArray(),
        Action(this, [=, this](const AndroidQueryInventoryResult& result) {
            auto inventory = std::make_shared<QueryInventoryResult>();
            for (auto& product : result.products) inventory->products.push_back(ToProduct(product));
            action(result.success, result.message, inventory);
        }));
}

void AndroidBillingCenter::Purchase(const std::string& productid, const std::string& payload, Purchased end) {
    pluginCenter.Purchase(productid, payload, Action(this, [=, this](const AndroidPurchaseResult& result) {
        // The cast works because both enums use the same numbers: 200 is `SignatureVerifyError`
        // there and `VerifyError` here.
        end(PurchaseResultCode(result.resultCode), result.message, ToProduct(result.product));
    }));
}

void AndroidBillingCenter::Consume(const std::string& productid, Done end) {
    // Both refusals call `end` at once, before this method returns, and the plugin hears nothing.
    if (!mProductTable.Exists(productid))
        return end(false, Format("\"{0}\"はSetProductsで登録されていません", productid));
    if (!mProductTable.IsConsumable(productid))
        return end(false, Format("\"{0}\"は消耗型アイテムでないため消耗できません", productid));
    pluginCenter.Consume(
        productid, {holdsAll, [=](const AndroidConsumeResult& result) { end(result.success, result.message); }});
}

Shared<Product> AndroidBillingCenter::ToProduct(const AndroidProduct& p) const {
    auto product = std::make_shared<Product>(ProductPlatform::Android, p);
    // The table decides this, so an id it lacks counts as not consumable.
    product->consumable = mProductTable.IsConsumable(p.sku);
    product->productID = p.sku;
    product->priceCurrencyCode = p.priceCurrencyCode;
    if (p.purchased) product->SetPurchased(p.purchaseInfo.purchaseTime);
    product->android = p;
    return product;
}

} // namespace Kesh::Billing
