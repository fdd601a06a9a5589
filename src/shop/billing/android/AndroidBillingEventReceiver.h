/*
 * Lists the four Android answer records for the shared receiver template, whose events the Android
 * plugin listens to.
 */
#pragma once
#include "shop/billing/BillingEventReceiver.h"
#include "shop/billing/android/AndroidBillingResults.h"

namespace Kesh::Billing {

class AndroidBillingEventReceiver : public BillingEventReceiver<AndroidBillingEventReceiver, AndroidStartSetupResult,
                                        AndroidPurchaseResult, AndroidConsumeResult, AndroidQueryInventoryResult> {};

} // namespace Kesh::Billing
