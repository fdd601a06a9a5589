/*
 * Declares the iOS side of the store interface, which owns its plugin and keeps the mark that lets
 * one call run at a time.
 */
#pragma once
#include "shop/billing/BillingCenter.h"
#include "shop/billing/ios/iOSBillingPlugin.h"

namespace Kesh::Billing {

// The store of that platform. It refuses whatever comes while a call has no answer yet.
class iOSBillingCenter : public BillingCenter {
public:
    // A build with a real store passes its own plugin here; the default one answers nothing.
    explicit iOSBillingCenter(std::unique_ptr<iOSBillingPlugin> plugin = std::make_unique<iOSBillingPlugin>());

    void StartSetup(const ProductTable& table, const std::string& androidapikey, Done endaction) override;
    // Lets new calls in again; the product table stays until the next `StartSetup`.
    void Clear() override { nowBusy = false; }
    void QueryInventory(const OptionalIds& productids, Inventory action) override;
    void Purchase(const std::string& productid, const std::string& payload, Purchased end) override;
    void Consume(const std::string& productid, Done end) override;
    void Restore(Done end) override;
    std::string GetReceiptBase64Encoded() override { return plugin->GetReceiptBase64Encoded(); }
    bool canMakePayments() const override { return plugin->CanMakePayments(); }

private:
    void OnPurchaseStateChanged(const iOSPurchaseStateChanged& statechanged);
    static Shared<Product> ToProduct(const iOSProduct& p);

    std::unique_ptr<iOSBillingPlugin> plugin;
    // True from a call to its answer. With the default plugin no answer comes, so only `Clear`
    // resets it.
    bool nowBusy = false;
};

} // namespace Kesh::Billing
