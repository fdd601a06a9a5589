#pragma once
#include "engine/store/StoreBridge.h"
#include "engine/store/StoreQuestion.h"

// What can go wrong in the pretend store: it can't be set up, tells nothing of its products, refuses a purchase, finds
// its signature wrong, refuses to consume it, or never forgets it. `stop` ends the game right after the payment, as if
// the device had lost its power.
enum class StoreFault : int { none, setup, inventory, purchase, signature, consume, memory, stop };

// Sells what "Store/Products" lists, for nothing but a yes. It signs its purchases and keeps them until they are
// consumed, in a folder of its own: a game that loses its save finds them again.
class SimulatedStore : public StoreBridge {
public:
    SimulatedStore(std::string object, std::string method) : _object(std::move(object)), _method(std::move(method)) {}
    ~SimulatedStore() override { Dispose(); }
    void Call(std::string_view method, const std::vector<std::string>& texts) override;

private:
    struct Answer;
    void StartSetup(const std::string& key);
    void QueryInventory(const std::string& ids);
    void Purchase(const std::string& id, const std::string& payload);
    void Sell(StoreProduct product, const std::string& payload);
    void Consume(const std::string& id);
    void Dispose();
    void Send(const Answer& answer);

    std::string _object, _method;
    Ref<StoreQuestion> _question;
    std::shared_ptr<bool> _isOpen = std::make_shared<bool>(true);
};
