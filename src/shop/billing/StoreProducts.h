/*
 * Holds the records in which each store describes a product and its purchase. Android takes the
 * engine's types under new names, while the other two have their own. `Product` keeps a copy of
 * the record it was made from.
 */
#pragma once
#include "engine/store/StoreProduct.h"

namespace Kesh::Billing {

// One product as each platform's store describes it.
using AndroidProduct = StoreProduct;
using AndroidPurchaseInfo = StorePurchase;

struct iOSPurchaseInfo {
    std::string transactionIdentifier, originalPurchaseDate;
    // Becomes `Product::purchaseUnixtime`, but only when the product's `purchased` is set.
    int64_t originalPurchaseDateUnixtime = 0;
    FIELDS(NoBase, transactionIdentifier, originalPurchaseDate, originalPurchaseDateUnixtime)
};
struct iOSProduct {
    bool consumable = false;
    std::string price, priceCurrencyCode;
    bool purchased = false;
    std::string title, identifier, description;
    iOSPurchaseInfo purchaseInfo;
    FIELDS(NoBase, consumable, price, priceCurrencyCode, purchased, title, identifier, description, purchaseInfo)
};

struct StubPurchaseInfo {
    std::string purchaseToken; // empty: not purchased
    // In milliseconds, as the stub store writes it.
    int64_t purchaseUnixtime = 0;
    std::string originalJson, developerPayload, signature;
    FIELDS(NoBase, purchaseToken, purchaseUnixtime, originalJson, developerPayload, signature)
};
struct StubProduct {
    std::string title, description, price, productID;
    StubPurchaseInfo purchaseInfo;
    FIELDS(NoBase, title, description, price, productID, purchaseInfo)
};

} // namespace Kesh::Billing
