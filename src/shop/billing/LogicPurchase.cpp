#include "shop/billing/LogicPurchase.h"
#include "engine/data/FirstWhere.h"
#include "framework/util/UtilEx.h"
#include "server/masters/MasterDataManager.h"
#include "shop/billing/TavoBillingObserver.h"

using Game::MasterDataManager;
using Kesh::Log;
using Kesh::Billing::BillingLogic;

namespace Tavo::Logic {

LogicPurchase& LogicPurchase::Get() {
    if (!*_instance) _instance = std::shared_ptr<LogicPurchase>(new LogicPurchase);
    return **_instance;
}
LogicPurchase::LogicPurchase() = default;
LogicPurchase::~LogicPurchase() = default;

Kesh::Billing::ProductTable LogicPurchase::TableOf(const Articles& articleList) {
    Kesh::Billing::ProductTable::Ids ids;
    for (auto& article : articleList) ids.push_back(article.charge_article_item_id);
    return {std::move(ids), {}};
}

void LogicPurchase::Initialize(Action<> end, Action<bool> _onNeedRestart) {
    const auto articles = MasterDataManager::Get()->masterArticleData;
    Log::Assert(bool(articles), "マスタファイルがロードされていない");
    Clear();
    onNeedRestart = std::move(_onNeedRestart);
    tavoBillingObserver = std::make_unique<TavoBillingObserver>(Action(this, &LogicPurchase::OnRefused));
    productTable = TableOf(articles->articleList);
    billingLogic.onPurchaseStateChanged += {this, &LogicPurchase::OnPurchaseStateChanged};
    billingLogic.Initialize(tavoBillingObserver.get(), Kesh::UtilEx::ReadLineFromResourceFile("AndroidAPIKey"),
        productTable, {holdsAll, [end](bool, const std::string&) { end(); }});
}

void LogicPurchase::Clear() {
    billingLogic.Clear();
    billingLogic.onPurchaseStateChanged -= {this, &LogicPurchase::OnPurchaseStateChanged};
    tavoBillingObserver = nullptr;
    alreadyConsumeProductsFlg = false;
    productTable.Clear();
    queryInventoryResult = nullptr;
}

void LogicPurchase::OnRefused() {
    hasRefusedRest = !alreadyConsumeProductsFlg;
    onNeedRestart(false);
}

void LogicPurchase::ConsumeProducts(Action<> end) {
    if (alreadyConsumeProductsFlg || hasRefusedRest) return end();
    billingLogic.ConsumeProducts(
        Action(this, [=, this](auto ret, const std::string&, const BillingLogic::Products& products) {
            const bool isSuccess = ret == BillingLogic::ConsumeProductsResult::Success;
            if (isSuccess && !products.empty()) {
                Log::Warning("ConsumeProducts need restart");
                return onNeedRestart(true);
            }
            alreadyConsumeProductsFlg = isSuccess;
            end();
        }));
}

void LogicPurchase::Purchase(const std::string& productid, const std::string& DeveloperPayload,
    Action<PurchaseResult, const std::string&, const Shared<Product>&> end) {
    using Result = BillingLogic::PurchaseResult;
    const auto bought = Action(this, [=, this](Result ret, const std::string& msg, const Shared<Product>& product) {
        if (ret == Result::Success) return end(PurchaseResult::Success, msg, product);
        if (ret == Result::PurchaseUserCancelled) return end(PurchaseResult::PurchaseUserCancelled, msg, product);
        alreadyConsumeProductsFlg = false;
        Log::Warning("Purchase Error _ret:{0}", NameOf(ret));
        end(PurchaseResult::PurchaseError, msg, product);
    });
    hasRefusedRest = false; // the server may take it by now
    ConsumeProducts(Action(this, [=, this] {
        if (alreadyConsumeProductsFlg) return billingLogic.Purchase(productid, DeveloperPayload, bought);
        Log::Warning("Purchase Consume Products Failure");
        end(PurchaseResult::PurchaseError, "", nullptr);
    }));
}

void LogicPurchase::UpdateProducts(const Articles& articleList) {
    productTable = TableOf(articleList);
    billingLogic.UpdateProducts(productTable);
}

void LogicPurchase::UpdateInventory(Action<> end) {
    queryInventoryResult = nullptr;
    billingLogic.QueryInventory(productTable.GetAllProductIDArray(),
        Action(this,
            [=, this](bool success, const std::string&, const Shared<Kesh::Billing::QueryInventoryResult>& result) {
                if (success) queryInventoryResult = result;
                end();
            }));
}

Shared<Kesh::Billing::Product> LogicPurchase::FindProductFromProductID(const std::string& productid) const {
    if (!queryInventoryResult) return nullptr;
    auto product =
        FirstWhere(queryInventoryResult->products, [&](auto& product) { return product.productID == productid; });
    if (!product) Log::Warning("productid:{0} に対応するプロダクトを取得できない", productid);
    return product;
}

std::string LogicPurchase::GetProductPrice(const std::string& productid) const {
    const auto product = FindProductFromProductID(productid);
    return product ? product->price : "???";
}

void LogicPurchase::OnPurchaseStateChanged() {
    Log::Warning("OnPurchaseStateChanged");
    alreadyConsumeProductsFlg = false;
}

} // namespace Tavo::Logic
