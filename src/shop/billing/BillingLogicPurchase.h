#pragma once
#include "shop/billing/BillingLogic.h"
#include "shop/billing/BillingProcedure.h"

namespace Kesh::Billing {

// Buys one product, and consumes it when it is of that kind.
class BillingLogicPurchase : public BillingProcedure {
public:
    using BillingProcedure::BillingProcedure;
    void Purchase(const std::string& productid, const std::string& payload, BillingLogic::Purchased end);
    void Clear() { endAction = nullptr; }

private:
    using Result = BillingLogic::PurchaseResult;
    void OnPurchased(const std::string& productid, const Shared<Product>& product);
    void InvokeEndAction(Result result, const std::string& message, const Shared<Product>& product = nullptr);

    BillingLogic::Purchased endAction;
};

} // namespace Kesh::Billing
