#pragma once
#include "shop/billing/BillingObserver.h"

namespace Kesh::Billing {

class BillingLogicPurchase;
class BillingLogicConsumeProducts;

// The way into the store, for one operation at a time:
//
//     logic.Initialize(&observer, key, table, [](bool success, const std::string&) { ... });
//     logic.Purchase("stones60", "", [](auto result, const std::string& message, const Shared<Product>& product) { ...
//     });
//
// What is asked for while another operation runs, or without a store, is refused at once with "Not Ready".
class BillingLogic : public Watched {
public:
    enum class PurchaseResult : int { Success, PurchaseUserCancelled, PurchaseError, ErrorConsume };
    enum class ConsumeProductsResult : int { Success, ErrorConsume, ErrorQueryInventory };
    using Products = std::vector<Shared<Product>>;
    using Purchased = Action<PurchaseResult, const std::string&, const Shared<Product>&>;
    using Settled = Action<ConsumeProductsResult, const std::string&, const Products&>;

    explicit BillingLogic(std::unique_ptr<BillingCenter> center = BillingCenter::MakeBillingCenter());
    ~BillingLogic() override;

    Event<> onPurchaseStateChanged; // the store reports a change that nobody asked for

    // The observer must live until Clear or the next Initialize. Both cut off what runs: its end is never called.
    void Initialize(
        BillingObserver* observer, const std::string& apikey, ProductTable table, BillingCenter::Done action);
    void Clear();
    void UpdateProducts(const ProductTable& table); // also while an operation runs

    void QueryInventory(const BillingCenter::OptionalIds& productids, BillingCenter::Inventory end);
    void Purchase(const std::string& productid, const std::string& payload, Purchased end);
    void ConsumeProducts(Settled end); // what earlier runs of the game left behind; tells what it consumed
    void Restore(BillingCenter::Done action);

    std::string GetReceiptBase64Encoded() { return billingCenter->GetReceiptBase64Encoded(); }
    bool canMakePayments() const { return billingCenter->canMakePayments(); }
    const ProductTable& productTable() const { return *_productTable; }
    bool isInitialized() const { return _isInitialized; }
    bool nowBusy() const { return _nowBusy; }
    bool IsReady() const; // and says in the log why not

private:
    template <class End> auto Free(End end); // the next operation can begin inside the end of this one
    void OnPurchaseStateChanged() { onPurchaseStateChanged(); }

    std::unique_ptr<BillingCenter> billingCenter;
    BillingObserver* billingObserver = nullptr;
    Shared<ProductTable> _productTable =
        std::make_shared<ProductTable>(); // the observer and the procedures hold it too
    std::unique_ptr<BillingLogicPurchase> logicPurchase;
    std::unique_ptr<BillingLogicConsumeProducts> logicConsumeProducts;
    bool _isInitialized = false, _nowBusy = false;
};

} // namespace Kesh::Billing
