/*
 * Keeps the development store's product list as JSON under one key. Load takes what was kept, or
 * makes up a list from the table when that is missing, unreadable or lacks a product. Changes made
 * through FindStubProduct stay in memory until Save writes the whole list.
 */
#include "shop/billing/stub/StubPurchaseHistory.h"
#include "engine/storage/KeyValueStore.h"
#include "framework/data/JsonUtil.h"

#include <algorithm>

namespace Kesh::Billing {

void StubPurchaseHistory::Load(const ProductTable* table) {
    const std::string text = KeyValueStore::Read(PurchaseHistoryKey);
    const auto kept = text.empty() ? std::nullopt : JsonUtil::FromJson<History>(text, false);
    if (kept) _history = *kept;
    // This searches the list just taken over, so it must come after the assignment. Only products
    // missing from the list count: one that has left the table does not cause a new start.
    const auto isKnown = [this](const std::string& id) { return FindStubProduct(id) != nullptr; };
    if (!kept || (table && !std::ranges::all_of(table->GetAllProductIDArray(), isKnown))) LoadInitialHistory(table);
}

// Earlier purchases are lost here. Numbers start at 1, so the third product becomes Title3 at
// ￥300. Without a table the list stays empty.
void StubPurchaseHistory::LoadInitialHistory(const ProductTable* table) {
    _history.products.clear();
    if (!table) return;
    for (int number = 0; auto& id : table->GetAllProductIDArray()) {
        ++number;
        _history.products.push_back({.title = Format("Title{0}", number),
            .description = Format("Description{0}", number),
            .price = Format("￥{0}", 100 * number),
            .productID = id});
    }
}

void StubPurchaseHistory::Save() const {
    KeyValueStore::Write(PurchaseHistoryKey, *JsonUtil::ToJson(_history, true, true));
    KeyValueStore::Flush();
}

// The pointer leads into the vector, so it holds only until products are added, removed or loaded
// again.
StubProduct* StubPurchaseHistory::FindStubProduct(const std::string& productid) {
    const auto found = std::ranges::find(_history.products, productid, &StubProduct::productID);
    return found == _history.products.end() ? nullptr : &*found;
}

void StubPurchaseHistory::ClearPurchaseHistory() {
    KeyValueStore::Delete(PurchaseHistoryKey);
}

} // namespace Kesh::Billing
