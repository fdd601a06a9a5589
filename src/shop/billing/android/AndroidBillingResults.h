/*
 * Defines the answers of the Android store. The plugin waits for a record's `EventName` and then
 * casts the body to that record, so name and type must stay paired.
 */
#pragma once
#include "shop/billing/Product.h"

namespace Kesh::Billing {

// Keep the numbers equal to those of `PurchaseResultCode`, to which they are cast.
enum class AndroidPurchaseResultCode : int {
    Success = 0,
    UserCancelled = 100,
    SignatureVerifyError = 200,
    Error = 300
};

// What the store's native side answers to each call.
struct AndroidStartSetupResult : BillingAnswerBody {
    static constexpr const char* EventName = "startSetupResult";
};
struct AndroidQueryInventoryResult : BillingAnswerBody {
    static constexpr const char* EventName = "queryInventoryResult";
    std::vector<AndroidProduct> products;
    FIELDS(BillingAnswerBody, products)
};
// Has a `resultCode` in place of `success`, because a cancelled purchase is told apart from a
// failed one.
struct AndroidPurchaseResult : BillingEventBody {
    static constexpr const char* EventName = "purchaseResult";
    AndroidPurchaseResultCode resultCode = AndroidPurchaseResultCode::Success;
    std::string message, sku;
    AndroidProduct product;
    FIELDS(BillingEventBody, resultCode, message, sku, product)
};
struct AndroidConsumeResult : BillingAnswerBody {
    static constexpr const char* EventName = "consumeResult";
    std::string sku;
    FIELDS(BillingAnswerBody, sku)
};

} // namespace Kesh::Billing
