#pragma once
#include "shop/billing/ProductTable.h"
#include "shop/billing/StoreProducts.h"

namespace Kesh::Billing {

// The products of the development store and which of them are bought, kept on the device.
class StubPurchaseHistory {
public:
    static constexpr const char* PurchaseHistoryKey = "StubBillingPluginPurchaseHistory";
    struct History {
        std::vector<StubProduct> products;
        FIELDS(NoBase, products)
    };

    explicit StubPurchaseHistory(const ProductTable* table) { Load(table); }
    void Load(const ProductTable* table);               // begins anew when a product of the table is unknown
    void LoadInitialHistory(const ProductTable* table); // with made-up titles and prices
    void Save() const;
    StubProduct* FindStubProduct(const std::string& productid); // null for none
    const History& history() const { return _history; }
    static void ClearPurchaseHistory();

private:
    History _history;
};

} // namespace Kesh::Billing
