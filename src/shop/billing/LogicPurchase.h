#pragma once
#include "engine/core/PerRun.h"
#include "server/masters/MasterArticleList.h"
#include "shop/billing/BillingLogic.h"

namespace Tavo::Logic {

class TavoBillingObserver;

// The game's one way to sell for money:
//
//     LogicPurchase::Get().Purchase(article.charge_article_item_id, payload,
//         [this](auto result, const std::string& message, const auto& product) { ... });
//
// `Purchase` calls nobody back when the game server refuses, or when it has settled one that an earlier run left
// behind. The restart action takes over then, and the next login settles what is left. What the server refuses there,
// too, waits for the next purchase or start of the game, and the player can play.
class LogicPurchase : public Watched {
public:
    enum class PurchaseResult : int { Success, PurchaseError, PurchaseUserCancelled };
    using Product = Kesh::Billing::Product;
    using Articles = decltype(Game::MasterArticleData::articleList);

    static LogicPurchase& Get();
    ~LogicPurchase() override;

    // After each login, with the articles of the master data. Calls back whether or not there is a store.
    void Initialize(Action<> end, Action<bool> _onNeedRestart); // with false when the server has refused a purchase
    void Clear();
    void ConsumeProducts(Action<> end); // settles what was paid and never confirmed
    void Purchase(const std::string& productid, const std::string& DeveloperPayload,
        Action<PurchaseResult, const std::string&, const Shared<Product>&> end);
    void UpdateProducts(const Articles& articleList);

    // The store's own prices.
    void UpdateInventory(Action<> end);
    Shared<Product> FindProductFromProductID(const std::string& productid) const; // null for none
    std::string GetProductPrice(const std::string& productid) const;              // "???" for none

    void OnPurchaseStateChanged();

private:
    LogicPurchase();
    void OnRefused(); // by the game server
    static Kesh::Billing::ProductTable TableOf(const Articles& articleList);
    static inline PerRun<std::shared_ptr<LogicPurchase>> _instance;

    Kesh::Billing::BillingLogic billingLogic;
    std::unique_ptr<TavoBillingObserver> tavoBillingObserver;
    Action<bool> onNeedRestart;
    Kesh::Billing::ProductTable productTable;
    Shared<Kesh::Billing::QueryInventoryResult> queryInventoryResult; // null until it is asked for
    bool alreadyConsumeProductsFlg = false;                           // nothing is left to settle
    bool hasRefusedRest = false; // something is, which the server has refused at the login
};

} // namespace Tavo::Logic
