#pragma once
#include "framework/frame/WaitTimerSecond.h"
#include "shop/billing/BillingObserver.h"

namespace Tavo::Logic {

// Lets the game server confirm each purchase before the store forgets it. What the server refuses stays at the store.
class TavoBillingObserver : public Kesh::Billing::BillingObserver {
public:
    explicit TavoBillingObserver(Action<> onNeedRestart) : onNeedRestart(std::move(onNeedRestart)) {}
    ~TavoBillingObserver() override { Clear(); }

    void Clear() override { waitTimer.Clear(); }
    void BeforeConsume(const Shared<Kesh::Billing::Product>& product, Action<> end) override;

    static std::string Base64Encode(const std::string& str);

private:
    Kesh::WaitTimerSecond waitTimer;
    Action<> onNeedRestart;
};

} // namespace Tavo::Logic
