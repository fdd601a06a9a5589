#pragma once
#include "engine/core/Action.h"
#include "shop/billing/ProductTable.h"
#include "shop/billing/ios/iOSBillingResults.h"

namespace Kesh::Billing {

// The way to this platform's store. There is none in this build: nothing is called, and nothing ever answers. A build
// for the platform derives it.
class iOSBillingPlugin {
public:
    virtual ~iOSBillingPlugin() = default;
    Event<const std::string&> onMessage;
    Event<const iOSPurchaseStateChanged&> onPurchaseStateChanged;

    virtual void StartSetup() {}
    virtual void Clear() {}
    virtual void QueryInventory(const ProductTable::Ids& consumableids, const ProductTable::Ids& nonconsumableids,
        Action<const iOSQueryInventoryResult&> action) {}
    virtual void Purchase(const std::string& identifier, bool consumable, Action<const iOSPurchaseResult&> action) {}
    virtual void Consume(const std::string& identifier, Action<const iOSConsumeResult&> action) {}
    virtual void Restore(Action<const iOSResotreResult&> action) {}
    virtual bool CanMakePayments() const { return false; }
    virtual std::string GetReceiptBase64Encoded() const { return ""; }
    virtual bool ProductFinishTransaction(const std::string& identifier) { return false; }
};

} // namespace Kesh::Billing
