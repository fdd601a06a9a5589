#pragma once
#include "shop/billing/BillingLogic.h"
#include "shop/billing/BillingProcedure.h"

namespace Kesh::Billing {

// Consumes what was bought and never consumed, one purchase after another, until the store knows of none.
class BillingLogicConsumeProducts : public BillingProcedure {
public:
    using BillingProcedure::BillingProcedure;
    void ConsumeProducts(BillingLogic::Settled end);
    void Clear();

private:
    using Result = BillingLogic::ConsumeProductsResult;
    void Query();
    void OnInventory(const QueryInventoryResult& inventory);
    void InvokeEndAction(Result result, const std::string& message, const BillingLogic::Products& products);

    BillingLogic::Products consumedProducts;
    BillingLogic::Settled endAction;
};

} // namespace Kesh::Billing
