#include "shop/billing/BillingCenter.h"
#include "shop/billing/android/AndroidBillingCenter.h"

namespace Kesh::Billing {

std::unique_ptr<BillingCenter> BillingCenter::MakeBillingCenter() {
    return std::make_unique<AndroidBillingCenter>();
}

} // namespace Kesh::Billing
