#include "shop/billing/BillingLogic.h"
#include "framework/log/Log.h"
#include "shop/billing/BillingLogicConsumeProducts.h"
#include "shop/billing/BillingLogicPurchase.h"

namespace Kesh::Billing {

static constexpr const char* notReady = "Not Ready";

BillingLogic::BillingLogic(std::unique_ptr<BillingCenter> center) : billingCenter(std::move(center)) {
    billingCenter->onPurchaseStateChanged += {this, &BillingLogic::OnPurchaseStateChanged};
}
BillingLogic::~BillingLogic() = default;

bool BillingLogic::IsReady() const {
    if (_nowBusy)
        Log::Warning("別処理実行中");
    else if (!_isInitialized)
        Log::Warning("初期化されていません");
    return !_nowBusy && _isInitialized;
}

template <class End> auto BillingLogic::Free(End end) {
    _nowBusy = true;
    return Action(this, [this, end = std::move(end)](const auto&... answers) -> void {
        _nowBusy = false;
        end(answers...);
    });
}

void BillingLogic::Initialize(
    BillingObserver* observer, const std::string& apikey, ProductTable table, BillingCenter::Done action) {
    Clear();
    _productTable->SetProducts(table);
    billingObserver = observer;
    observer->SetBillingCenterProductTable(billingCenter.get(), _productTable);
    logicPurchase = std::make_unique<BillingLogicPurchase>(billingCenter.get(), _productTable, observer);
    logicConsumeProducts = std::make_unique<BillingLogicConsumeProducts>(billingCenter.get(), _productTable, observer);
    billingCenter->StartSetup(table, apikey, Free([=, this](bool success, const std::string& message) {
        _isInitialized = success;
        action(success, message);
    }));
}

void BillingLogic::Clear() {
    if (auto* observer = std::exchange(billingObserver, nullptr)) {
        observer->Clear();
        observer->SetBillingCenterProductTable(nullptr, nullptr);
    }
    logicPurchase = nullptr;
    logicConsumeProducts = nullptr;
    billingCenter->Clear();
    _productTable->Clear();
    _nowBusy = _isInitialized = false;
}

void BillingLogic::UpdateProducts(const ProductTable& table) {
    _productTable->SetProducts(table);
    billingCenter->UpdateProducts(table);
}

void BillingLogic::QueryInventory(const BillingCenter::OptionalIds& productids, BillingCenter::Inventory end) {
    if (!IsReady()) return end(false, notReady, nullptr);
    billingCenter->QueryInventory(productids, Free(end));
}

void BillingLogic::Purchase(const std::string& productid, const std::string& payload, Purchased end) {
    if (!IsReady()) return end(PurchaseResult::PurchaseError, notReady, nullptr);
    logicPurchase->Purchase(productid, payload, Free(end));
}

void BillingLogic::ConsumeProducts(Settled end) {
    if (!IsReady()) return end(ConsumeProductsResult::ErrorConsume, notReady, {});
    logicConsumeProducts->ConsumeProducts(Free(end));
}

void BillingLogic::Restore(BillingCenter::Done action) {
    if (!IsReady()) return action(false, notReady);
    billingCenter->Restore(Free(action));
}

} // namespace Kesh::Billing
