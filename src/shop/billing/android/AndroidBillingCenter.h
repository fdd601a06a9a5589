/*
 * Declares the Android side of the store interface, which owns its plugin and passes calls through
 * it. Setup, queries, purchases and consuming answer through callbacks.
 */
#pragma once
#include "shop/billing/BillingCenter.h"
#include "shop/billing/android/AndroidBillingPlugin.h"

namespace Kesh::Billing {

// The store that this build of the game buys from.
class AndroidBillingCenter : public BillingCenter {
public:
    void StartSetup(const ProductTable& table, const std::string& androidapikey, Done endaction) override;
    void Clear() override;
    void QueryInventory(const OptionalIds& productids, Inventory action) override;
    void Purchase(const std::string& productid, const std::string& payload, Purchased end) override;
    void Consume(const std::string& productid, Done end) override;
    bool canMakePayments() const override { return true; }

private:
    // Not static, because `consumable` is looked up in the product table.
    Shared<Product> ToProduct(const AndroidProduct& p) const;

    AndroidBillingPlugin pluginCenter;
};

} // namespace Kesh::Billing
