#pragma once
#include "engine/data/Fields.h"

// A purchase as the platform's store tells of it. `originalJson` is what the store has signed, letter for letter.
struct StorePurchase {
    std::string developerPayload, orderId, signature, token, itemType, packageName;
    int purchaseState = 0;
    bool autoRenewing = false;
    int64_t purchaseTime = 0; // milliseconds since 1970
    std::string originalJson;
    FIELDS(NoBase, developerPayload, orderId, signature, token, itemType, packageName, purchaseState, autoRenewing,
        purchaseTime, originalJson)
};

struct StoreProduct {
    std::string sku; // its id
    std::string price, priceCurrencyCode, title, description;
    bool purchased = false; // and not consumed yet
    StorePurchase purchaseInfo;
    FIELDS(NoBase, sku, price, priceCurrencyCode, title, description, purchased, purchaseInfo)
};
