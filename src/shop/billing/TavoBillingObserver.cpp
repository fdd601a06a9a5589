/*
 * Has the game server confirm a paid product before it is consumed. The product's id leads to its
 * article, and the platform decides which proof of purchase is sent. Either `end` is called and
 * the consuming goes on, or `onNeedRestart` is called and `end` is not.
 */
#include "shop/billing/TavoBillingObserver.h"
#include "engine/crypto/Base64.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

using namespace Game;
using Kesh::Log;
using Kesh::Billing::ProductPlatform;

namespace Tavo::Logic {

std::string TavoBillingObserver::Base64Encode(const std::string& str) {
    return Base64::Encode(str);
}

void TavoBillingObserver::BeforeConsume(const Shared<Kesh::Billing::Product>& product, Action<> end) {
    const auto& articles = MasterDataManager::Get()->masterArticleData->articleList;
    // The article's item id is the store's product id, and the first match counts.
    const auto article = std::ranges::find(articles, product->productID, &MasterArticleList::charge_article_item_id);
    if (article == articles.end()) {
        Log::Warning("An article is missing for the purchase of {0}", product->productID);
        return onNeedRestart();
    }
    // Holds its own copies of both callbacks, so the server's answer needs nothing from the
    // observer.
    const auto confirmed = Action(holdsAll, [end, onNeedRestart = onNeedRestart](const Shared<ServerApiData>& call) {
        const auto code = call->ClientCode();
        if (code == "0" || code == "851") return end(); // 851: it was granted before
        Log::Warning("課金実行通信(API)が失敗 client_code:{0}", code);
        onNeedRestart();
    });
    constexpr int bought = 0;
    const auto server = UserDataManager::Get();
    switch (product->productPlatform) {
    case ProductPlatform::Android: {
        const auto& purchase = product->android.purchaseInfo;
        // The purchase JSON goes out in Base64, the signature just as the store gave it.
        server->StartRoutine(server->RequestPayment_Android_Execute(bought, article->charge_article_item_id,
            Base64Encode(purchase.originalJson), purchase.signature, article->portal_point, confirmed));
        return;
    }
    case ProductPlatform::iOS:
        server->StartRoutine(server->RequestPayment_iOS_Execute(bought, article->charge_article_item_id,
            product->iOS.purchaseInfo.transactionIdentifier, billingCenter->GetReceiptBase64Encoded(),
            article->portal_point, confirmed));
        return;
    // No server is asked for a stub purchase; the timer stands in for its answer, and `Clear`
    // stops it.
    case ProductPlatform::Stub: waitTimer.Start(3, {holdsAll, [end](int) { end(); }}); return;
    }
    Log::Error("UknownPlatform productPlatform{0}", product->productPlatform);
}

} // namespace Tavo::Logic
