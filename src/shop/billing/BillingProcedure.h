#pragma once
#include "shop/billing/BillingObserver.h"

namespace Kesh::Billing {

// The steps of a store operation. They end with this object: an answer that comes later meets nobody.
class BillingProcedure : public Watched {
public:
    BillingProcedure(BillingCenter* center, Shared<ProductTable> table, BillingObserver* observer)
        : billingCenter(center), billingObserver(observer), productTable(std::move(table)) {}

protected:
    template <class Step> auto Next(Step step) { return Action(this, std::move(step)); }
    // The game confirms the purchase, then the store forgets it.
    void Consume(const Shared<Product>& product, BillingCenter::Done end) {
        billingObserver->BeforeConsume(product, Next([=, this] {
            billingCenter->Consume(product->productID, Next([=, this](bool success, const std::string& message) {
                billingObserver->ConsumeResult(success, message, product, Next([=] { end(success, message); }));
            }));
        }));
    }

    BillingCenter* billingCenter;
    BillingObserver* billingObserver;
    Shared<ProductTable> productTable;
};

} // namespace Kesh::Billing
