/*
 * Defines what the iOS store reports, each record with the event name it arrives under. Four
 * answer a call; `iOSPurchaseStateChanged` has an event of its own in the plugin.
 */
#pragma once
#include "shop/billing/Product.h"

namespace Kesh::Billing {

// Cast to `PurchaseResultCode` by number, so the values of both must stay equal.
enum class iOSPurchaseResultCode : int { Success = 0, UserCancelled = 100, ReceiptVerifyError = 200, Error = 300 };

// What the store's native side reports.
struct iOSPurchaseResult : BillingEventBody {
    static constexpr const char* EventName = "purchaseResult";
    iOSPurchaseResultCode resultCode = iOSPurchaseResultCode::Success;
    std::string message;
    iOSProduct product;
    FIELDS(BillingEventBody, resultCode, message, product)
};
struct iOSConsumeResult : BillingAnswerBody {
    static constexpr const char* EventName = "consumeResult";
};
struct iOSQueryInventoryResult : BillingAnswerBody {
    static constexpr const char* EventName = "queryInventoryResult";
    std::vector<iOSProduct> products;
    FIELDS(BillingAnswerBody, products)
};
// Tells only whether the restoring worked; the products themselves have to be queried.
struct iOSResotreResult : BillingAnswerBody {
    static constexpr const char* EventName = "restoreResult";
};
struct iOSPurchaseStateChanged : BillingEventBody {
    static constexpr const char* EventName = "purchaseStateChanged";
    std::string identifier; // of the product
    std::string transactionIdentifier;
    FIELDS(BillingEventBody, identifier, transactionIdentifier)
};

} // namespace Kesh::Billing
