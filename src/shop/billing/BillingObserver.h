#pragma once
#include "shop/billing/BillingCenter.h"

namespace Kesh::Billing {

// What the game has to say while something is bought. The purchase waits at each step until `end` is called.
class BillingObserver {
public:
    virtual ~BillingObserver() = default;
    void SetBillingCenterProductTable(BillingCenter* center, Shared<ProductTable> table) {
        billingCenter = center;
        productTable = std::move(table);
    }

    virtual void Clear() {}
    virtual void BeforePurchase(const std::string& productid, Action<> end) { end(); }
    virtual void PurchaseResult(PurchaseResultCode code, const std::string& message, const std::string& productid,
        const Shared<Product>& product, Action<> end) {
        end();
    }
    virtual void BeforeConsume(const Shared<Product>& product, Action<> end) { end(); }
    virtual void ConsumeResult(bool success, const std::string& message, const Shared<Product>& product, Action<> end) {
        end();
    }

protected:
    BillingCenter* billingCenter = nullptr; // null while no store is set up
    Shared<ProductTable> productTable;
};

} // namespace Kesh::Billing
