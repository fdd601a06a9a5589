/*
 * Answers which ids of a product table are sold and as which kind. The three filters share one
 * helper, which runs a membership test over the caller's ids and returns a new list, so the table
 * itself stays as it was.
 */
#include "shop/billing/ProductTable.h"

#include <algorithm>

namespace Kesh::Billing {

using Test = bool (ProductTable::*)(const std::string&) const;

// The result keeps the order and the repeats of `ids`: with "a" and "b" in the table, {b, x, b}
// gives {b, b}. An empty `ids` gives an empty list.
static ProductTable::Ids Matching(const ProductTable& table, const ProductTable::Ids& ids, Test test) {
    ProductTable::Ids matching;
    std::ranges::copy_if(ids, std::back_inserter(matching), [&](auto& id) { return (table.*test)(id); });
    return matching;
}

ProductTable::Ids ProductTable::GetAllProductIDArray() const {
    Ids all = consumableList;
    all.insert(all.end(), nonConsumableList.begin(), nonConsumableList.end());
    return all;
}

ProductTable::Ids ProductTable::GetMatchProductIDArray(const Ids& ids) const {
    return Matching(*this, ids, &ProductTable::Exists);
}
ProductTable::Ids ProductTable::GetMatchConsumableProductIDArray(const Ids& ids) const {
    return Matching(*this, ids, &ProductTable::IsConsumable);
}
ProductTable::Ids ProductTable::GetMatchNonConsumableProductIDArray(const Ids& ids) const {
    return Matching(*this, ids, &ProductTable::IsNonConsumable);
}

bool ProductTable::IsConsumable(const std::string& id) const {
    return std::ranges::count(consumableList, id) > 0;
}
bool ProductTable::IsNonConsumable(const std::string& id) const {
    return std::ranges::count(nonConsumableList, id) > 0;
}

} // namespace Kesh::Billing
