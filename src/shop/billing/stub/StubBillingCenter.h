/*
 * Offers the in-game stub store through the common store interface. The center owns the product
 * table and the plugin works on a pointer to it, so both are set up and cleared together.
 */
#pragma once
#include "shop/billing/BillingCenter.h"
#include "shop/billing/stub/StubBillingPlugin.h"

namespace Kesh::Billing {

// A store for development, inside the game. It is asked for by hand:
// BillingLogic(std::make_unique<StubBillingCenter>()).
class StubBillingCenter : public BillingCenter {
public:
    void StartSetup(const ProductTable& table, const std::string&, Done endaction) override {
        // Has to come before the assignment, because it empties `mProductTable`.
        Clear();
        mProductTable = table;
        // The plugin keeps this pointer, so it gets the member and not `table`, which belongs to
        // the caller.
        plugin.StartSetup(&mProductTable, {holdsAll, [endaction] { endaction(true, ""); }});
    }
    void Clear() override {
        mProductTable.Clear();
        plugin.Clear();
    }
    void QueryInventory(const OptionalIds& productids, Inventory action) override {
        // A stub query is always reported as a success, even with an empty inventory.
        plugin.QueryInventory(productids.value_or(mProductTable.GetAllProductIDArray()),
            {holdsAll, [action](const Shared<QueryInventoryResult>& inventory) { action(true, "", inventory); }});
    }
    void Purchase(const std::string& productid, const std::string& payload, Purchased end) override {
        plugin.Purchase(productid, payload, std::move(end));
    }
    void Consume(const std::string& productid, Done end) override { plugin.Consume(productid, std::move(end)); }
    std::string GetReceiptBase64Encoded() override { return plugin.GetReceiptBase64Encoded(); }
    bool canMakePayments() const override { return true; }

private:
    StubBillingPlugin plugin;
};

} // namespace Kesh::Billing
