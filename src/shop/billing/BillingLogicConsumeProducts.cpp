#include "shop/billing/BillingLogicConsumeProducts.h"
#include "engine/data/FirstWhere.h"
#include "framework/log/Log.h"

namespace Kesh::Billing {

void BillingLogicConsumeProducts::ConsumeProducts(BillingLogic::Settled end) {
    Clear();
    endAction = std::move(end);
    Query();
}

void BillingLogicConsumeProducts::Clear() {
    consumedProducts.clear();
    endAction = nullptr;
}

void BillingLogicConsumeProducts::Query() {
    billingCenter->QueryInventory(productTable->GetConsumableProductIDArray(),
        Next([this](bool success, const std::string& message, const Shared<QueryInventoryResult>& inventory) {
            success ? OnInventory(*inventory) : InvokeEndAction(Result::ErrorQueryInventory, message, {});
        }));
}

void BillingLogicConsumeProducts::OnInventory(const QueryInventoryResult& inventory) {
    const auto pending = FirstWhere(inventory.products, [](auto& product) { return product.purchased; });
    if (!pending) return InvokeEndAction(Result::Success, "", consumedProducts);
    const bool isConsumed = bool(FirstWhere(consumedProducts, [&](auto& product) {
        return product.productID == pending->productID && product.purchaseUnixtime == pending->purchaseUnixtime;
    }));
    if (isConsumed) // a store that never forgets it would keep us here for ever
        return InvokeEndAction(Result::ErrorConsume, "still reported after its consumption", consumedProducts);
    Consume(pending, Action(this, [=, this](bool success, const std::string& message) {
        if (!success) return InvokeEndAction(Result::ErrorConsume, message, consumedProducts);
        consumedProducts.push_back(pending);
        Query();
    }));
}

void BillingLogicConsumeProducts::InvokeEndAction(
    Result result, const std::string& message, const BillingLogic::Products& products) {
    const auto end = std::exchange(endAction, nullptr);
    if (result != Result::Success)
        Log::Warning("result:{0}, errormsg:{1}, products.Length:{2}", NameOf(result), message, products.size());
    end(result, message, products);
}

} // namespace Kesh::Billing
