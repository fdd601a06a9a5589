#pragma once
#include "shop/billing/BillingEventReceiver.h"
#include "shop/billing/ios/iOSBillingResults.h"

namespace Kesh::Billing {

// Nobody makes one as long as the game runs on no such device.
class iOSBillingEventReceiver
    : public BillingEventReceiver<iOSBillingEventReceiver, iOSPurchaseResult, iOSConsumeResult, iOSQueryInventoryResult,
          iOSResotreResult, iOSPurchaseStateChanged> {};

} // namespace Kesh::Billing
