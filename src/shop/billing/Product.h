#pragma once
#include "engine/core/Shared.h"
#include "shop/billing/StoreProducts.h"

namespace Kesh::Billing {

enum class ProductPlatform : int { iOS, Android, Stub };

// One product of the store, whatever the platform.
struct Product {
    bool consumable = false;
    std::string title, description;
    std::string price; // a text, as the store shows it
    std::string priceCurrencyCode, productID;
    bool purchased = false; // and not consumed yet
    int64_t purchaseUnixtime = 0;
    ProductPlatform productPlatform = ProductPlatform::iOS;

    // What it was made from; only the platform's own record is filled.
    iOSProduct iOS;
    AndroidProduct android;
    StubProduct stub;

    Product() = default;
    template <class Record> // takes what all platforms call by the same name
    Product(ProductPlatform platform, const Record& record)
        : title(record.title), description(record.description), price(record.price), productPlatform(platform) {}
    void SetPurchased(int64_t unixtime) {
        purchased = true;
        purchaseUnixtime = unixtime;
    }
};

struct QueryInventoryResult {
    std::vector<Shared<Product>> products;
};

enum class PurchaseResultCode : int { Success = 0, UserCancelled = 100, VerifyError = 200, Error = 300 };

// What a store's native side sends: the body is a JSON text, whose record is known by the event's name.
struct BillingEvent {
    std::string eventName, body;
    FIELDS(NoBase, eventName, body)
};
struct BillingEventBody {
    virtual ~BillingEventBody() = default;
    std::string eventName;
    FIELDS(NoBase, eventName)
};
struct BillingAnswerBody : BillingEventBody {
    bool success = false;
    std::string message;
    FIELDS(BillingEventBody, success, message)
};

} // namespace Kesh::Billing
