#pragma once
#include "engine/core/Action.h"
#include "shop/billing/Product.h"
#include "shop/billing/ProductTable.h"

#include <optional>

namespace Kesh::Billing {

// The store of one platform. One operation at a time; each answers in a later frame, or never once the centre has been
// cleared.
class BillingCenter : public Watched {
public:
    using Done = Action<bool, const std::string&>; // whether it went well, and what the store says
    using Inventory = Action<bool, const std::string&, const Shared<QueryInventoryResult>&>;
    using Purchased = Action<PurchaseResultCode, const std::string&, const Shared<Product>&>;
    using OptionalIds = std::optional<ProductTable::Ids>;

    static std::unique_ptr<BillingCenter> MakeBillingCenter(); // for this platform

    Event<> onPurchaseStateChanged; // the store reports a change that nobody asked for
    void InvokePurchaseStateChanged() { onPurchaseStateChanged(); }

    virtual void StartSetup(const ProductTable& table, const std::string& androidapikey, Done endaction) = 0;
    virtual void Clear() = 0;
    virtual void UpdateProducts(const ProductTable& table) { mProductTable = table; }
    virtual void QueryInventory(const OptionalIds& productids, Inventory action) = 0; // none: of all products
    virtual void Purchase(const std::string& productid, const std::string& payload, Purchased end) = 0;
    virtual void Consume(const std::string& productid, Done end) = 0;
    virtual void Restore(Done end) { end(true, ""); }
    virtual std::string GetReceiptBase64Encoded() { return ""; }
    virtual bool canMakePayments() const = 0;
    const ProductTable& productTable() const { return mProductTable; }

protected:
    ProductTable mProductTable;
};

} // namespace Kesh::Billing
