#pragma once
#include <string>
#include <vector>

namespace Kesh::Billing {

// What the store may sell, by the store's own ids. A consumable product can be bought again once its purchase has been
// consumed.
class ProductTable {
public:
    using Ids = std::vector<std::string>;

    ProductTable() = default;
    ProductTable(Ids consumable, Ids nonconsumable)
        : consumableList(std::move(consumable)), nonConsumableList(std::move(nonconsumable)) {}
    void SetProducts(Ids consumable, Ids nonconsumable) { *this = {std::move(consumable), std::move(nonconsumable)}; }
    void SetProducts(const ProductTable& table) { *this = table; }
    void Clear() { *this = {}; }

    Ids GetConsumableProductIDArray() const { return consumableList; }
    Ids GetNonConsumableProductIDArray() const { return nonConsumableList; }
    Ids GetAllProductIDArray() const; // the consumable ones first

    // Those of the given ids that are here, in the given order.
    Ids GetMatchProductIDArray(const Ids& ids) const;
    Ids GetMatchConsumableProductIDArray(const Ids& ids) const;
    Ids GetMatchNonConsumableProductIDArray(const Ids& ids) const;

    bool IsConsumable(const std::string& id) const;
    bool IsNonConsumable(const std::string& id) const;
    bool Exists(const std::string& id) const { return IsConsumable(id) || IsNonConsumable(id); }

private:
    Ids consumableList, nonConsumableList;
};

} // namespace Kesh::Billing
