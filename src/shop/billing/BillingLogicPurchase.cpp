#include "shop/billing/BillingLogicPurchase.h"
#include "framework/log/Log.h"

namespace Kesh::Billing {

void BillingLogicPurchase::Purchase(
    const std::string& productid, const std::string& payload, BillingLogic::Purchased end) {
    endAction = std::move(end);
    if (!productTable->Exists(productid)) // the store would take the money all the same
        return InvokeEndAction(Result::PurchaseError, "unknown product id");
    const auto bought = [=, this](PurchaseResultCode code, const std::string& message, const Shared<Product>& product) {
        billingObserver->PurchaseResult(code, message, productid, product, Next([=, this] {
            if (code == PurchaseResultCode::Success) return OnPurchased(productid, product);
            const bool isCancel = code == PurchaseResultCode::UserCancelled;
            InvokeEndAction(isCancel ? Result::PurchaseUserCancelled : Result::PurchaseError, message);
        }));
    };
    billingObserver->BeforePurchase(
        productid, Next([=, this] { billingCenter->Purchase(productid, payload, Next(bought)); }));
}

void BillingLogicPurchase::OnPurchased(const std::string& productid, const Shared<Product>& product) {
    if (!productTable->IsConsumable(productid)) return InvokeEndAction(Result::Success, "", product);
    Consume(product, Action(this, [=, this](bool success, const std::string& message) {
        success ? InvokeEndAction(Result::Success, "", product) : InvokeEndAction(Result::ErrorConsume, message);
    }));
}

void BillingLogicPurchase::InvokeEndAction(Result result, const std::string& message, const Shared<Product>& product) {
    const auto end = std::exchange(endAction, nullptr);
    if (result != Result::Success) Log::Warning("result:{0} errormsg:{1}", NameOf(result), message);
    end(result, message, product);
}

} // namespace Kesh::Billing
