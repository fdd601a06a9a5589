/*
 * Applies the engine's CLASS macro to the Android event receiver.
 */
#include "shop/billing/android/AndroidBillingEventReceiver.h"

namespace Kesh::Billing {
CLASS(AndroidBillingEventReceiver)
} // namespace Kesh::Billing
