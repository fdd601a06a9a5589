/*
 * Applies the engine's CLASS macro to the iOS event receiver.
 */
#include "shop/billing/ios/iOSBillingEventReceiver.h"

namespace Kesh::Billing {
CLASS(iOSBillingEventReceiver)
} // namespace Kesh::Billing
