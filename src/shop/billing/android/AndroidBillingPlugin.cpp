/*
 * Sends calls to the native store by name and matches each answer to its call. A call first notes
 * the event name and the action it waits for, then goes out; the receiver later brings the event
 * back, and the action runs once. `startSetupFlg` guards this path in both directions: while it is
 * false, calls and events are dropped.
 */
#include "shop/billing/android/AndroidBillingPlugin.h"
#include "engine/app/Settings.h"

#include <fmt/ranges.h>

namespace Kesh::Billing {

static Setting<std::string> store("store", "SimulatedStore", "what sells for money: SimulatedStore only pretends to");

void AndroidBillingPlugin::StartSetup(const std::string& apikey, Action<const AndroidStartSetupResult&> action) {
    Clear();
    if (apikey.empty()) Log::Warning("APIキーが異常です");
    eventReceiver = AndroidBillingEventReceiver::Get();
    eventReceiver->onMessage += {this, &AndroidBillingPlugin::OnMessage};
    eventReceiver->onBillingEventBody += {this, &AndroidBillingPlugin::OnBillingEventBody};
    billingCenter =
        StoreBridge::Make(*store, eventReceiver->Object()->Name(), AndroidBillingEventReceiver::MessageFuncName);
    if (!billingCenter)
        Log::Error("課金処理クラスを作成できませんでした。Androidプラグインが正しく設定されていない可能性があります。");
    // Set before the answer is known, since `OnBillingEventBody` drops events without it, the
    // setup's own answer among them.
    startSetupFlg = true;
    WaitPluginEvent<AndroidStartSetupResult>(Action(this, [this, action](const AndroidStartSetupResult& result) {
        // Takes its real value before `action` runs, so that `action` can already place the next
        // call.
        startSetupFlg = result.success;
        action(result);
    }));
    billingCenter->Call("startSetup", {apikey.empty() ? "APIKEY_IS_NULL" : apikey});
}

void AndroidBillingPlugin::Clear() {
    // Makes a second `Clear` harmless, as the bridge is gone after the first.
    if (!startSetupFlg) return;
    billingCenter->Call("dispose");
    billingCenter = nullptr;
    if (eventReceiver) {
        eventReceiver->onMessage -= {this, &AndroidBillingPlugin::OnMessage};
        eventReceiver->onBillingEventBody -= {this, &AndroidBillingPlugin::OnBillingEventBody};
    }
    eventReceiver = nullptr;
    invokeAction = nullptr;
    waitEventName.clear();
    startSetupFlg = false;
}

void AndroidBillingPlugin::QueryInventory(
    const std::vector<std::string>& skus, Action<const AndroidQueryInventoryResult&> action) {
    if (!startSetupFlg) return;
    WaitPluginEvent(std::move(action));
    // The ids travel as one text: "a" and "b" become "a,b".
    billingCenter->Call("queryInventory", {fmt::format("{}", fmt::join(skus, ","))});
}

void AndroidBillingPlugin::Purchase(
    const std::string& sku, const std::string& payload, Action<const AndroidPurchaseResult&> action) {
    if (!startSetupFlg) return;
    WaitPluginEvent(std::move(action));
    billingCenter->Call("purchase", {sku, payload});
}

void AndroidBillingPlugin::Consume(const std::string& sku, Action<const AndroidConsumeResult&> action) {
    if (!startSetupFlg) return;
    WaitPluginEvent(std::move(action));
    billingCenter->Call("consume", {sku});
}

void AndroidBillingPlugin::OnMessage(const std::string& message) {
    if (startSetupFlg) onMessage(message);
}

void AndroidBillingPlugin::OnBillingEventBody(const BillingEventBody& evt) {
    // An event that is not the awaited answer is ignored, and the waiting goes on.
    if (!startSetupFlg || evt.eventName != waitEventName) return;
    // Name and action are emptied before the action runs. It may place a new call, whose own name
    // and action would otherwise be wiped.
    waitEventName.clear();
    std::exchange(invokeAction, nullptr)(evt);
}

} // namespace Kesh::Billing
