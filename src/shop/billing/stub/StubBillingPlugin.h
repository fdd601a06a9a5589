/*
 * Takes setup, inventory, purchase and consume requests for the development store and reports back
 * through the action given with each. Later puts an action on the one timer that the requests
 * share. The product table is only pointed to, and the destructor goes through Clear.
 */
#pragma once
#include "framework/frame/WaitTimerSecond.h"
#include "shop/billing/BillingCenter.h"
#include "shop/billing/stub/StubPurchaseDialog.h"
#include "shop/billing/stub/StubPurchaseHistory.h"

namespace Kesh::Billing {

// Answers as a store would, after a short while.
class StubBillingPlugin : public Watched {
public:
    static constexpr float WaitSecond = 0.5f;

    ~StubBillingPlugin() override { Clear(); }
    void StartSetup(const ProductTable* table, Action<> action); // which must live until Clear
    void Clear();
    void QueryInventory(const ProductTable::Ids& productids, Action<const Shared<QueryInventoryResult>&> action);
    void Purchase(const std::string& productid, const std::string& payload, BillingCenter::Purchased action);
    void Consume(const std::string& productid, BillingCenter::Done action);
    static std::string GetReceiptBase64Encoded();

private:
    // The timer hands its action an int, which is dropped here. The action is copied into the
    // timer's own, so the caller's may go out of scope before the 0.5 seconds are over.
    void Later(Action<> action) {
        waitTimerSecond.Start(WaitSecond, {holdsAll, [action](int) { action(); }});
    }
    void AskAndBuy(StubPurchaseHistory history, const std::string& productid, const std::string& payload,
        BillingCenter::Purchased action);
    Shared<Product> StubProductToProduct(const StubProduct& stub) const;

    WaitTimerSecond waitTimerSecond;
    const ProductTable* productTable = nullptr;
    Ref<StubPurchaseDialog> purchaseDialog;
};

} // namespace Kesh::Billing
