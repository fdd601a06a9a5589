#pragma once
#include "engine/store/StoreBridge.h"
#include "shop/billing/android/AndroidBillingEventReceiver.h"

namespace Kesh::Billing {

// Calls the store's native side, and waits for the one event that answers the call. One call at a time; without a
// store that is set up, a call is dropped and nobody hears of it.
class AndroidBillingPlugin : public Watched {
public:
    Event<const std::string&> onMessage; // each event as it came

    void StartSetup(const std::string& apikey, Action<const AndroidStartSetupResult&> action);
    void Clear();
    void QueryInventory(const std::vector<std::string>& skus, Action<const AndroidQueryInventoryResult&> action);
    void Purchase(const std::string& sku, const std::string& payload, Action<const AndroidPurchaseResult&> action);
    void Consume(const std::string& sku, Action<const AndroidConsumeResult&> action);

private:
    template <class Body> void WaitPluginEvent(Action<const Body&> action) {
        waitEventName = Body::EventName;
        invokeAction = Action(holdsAll,
            [action = std::move(action)](const BillingEventBody& evt) { action(dynamic_cast<const Body&>(evt)); });
    }
    void OnMessage(const std::string& message);
    void OnBillingEventBody(const BillingEventBody& evt);

    std::unique_ptr<StoreBridge> billingCenter;
    Ref<AndroidBillingEventReceiver> eventReceiver;
    std::string waitEventName;
    Action<const BillingEventBody&> invokeAction;
    bool startSetupFlg = false;
};

} // namespace Kesh::Billing
