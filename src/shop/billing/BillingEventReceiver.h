#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/SceneObject.h"
#include "framework/data/JsonUtil.h"
#include "shop/billing/Product.h"

namespace Kesh::Billing {

// The scene object that a store's native side calls back, by its name and that of the method. It stays through all
// scenes. Each kind of event has a record with its name.
template <class Receiver, class... Bodies> class BillingEventReceiver : public Component {
public:
    MESSAGES(Component, OnBillingEvent)
    static constexpr const char* MessageFuncName = "OnBillingEvent";

    static Ref<Receiver> Get() {
        if (!*instance) SceneObject::Make(ClassInfo::NameOf(typeid(Receiver)))->template Add<Receiver>();
        return *instance;
    }

    Event<const std::string&> onMessage; // as it came
    Event<const BillingEventBody&> onBillingEventBody;

    void OnBillingEvent(std::string message) {
        onMessage(message);
        const auto event = Read<BillingEvent>(message);
        if (!(Take<Bodies>(event) || ...)) // its text may hold a purchase
            Log::Warning("不明なメッセージ evt.eventName:{0} message:{1}", event.eventName, message.size());
    }

    void OnCreated() override {
        if (*instance) {
            SetEnabled(false);
            return Object()->Destroy();
        }
        instance = Ref<Receiver>(static_cast<Receiver*>(this));
        Object()->Persist();
    }

private:
    template <class Record> static Record Read(const std::string& text) {
        return *JsonUtil::FromJson<Record>(text, true, JsonUtil::LogText::lengthOnly);
    }
    template <class Body> bool Take(const BillingEvent& event) {
        if (event.eventName != Body::EventName) return false;
        onBillingEventBody(Read<Body>(event.body));
        return true;
    }

    static inline PerRun<Ref<Receiver>> instance;
};

} // namespace Kesh::Billing
