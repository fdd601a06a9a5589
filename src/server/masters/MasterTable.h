#pragma once
#include <cstdint>
#include <deque>
#include <unordered_map>
#include <vector>

namespace Game {

// The rows of a master table, in the order received. Looking one up takes the same time whatever the length; of several
// with the same key the first wins. Rows don't move when others are added.
template <class Row, auto... keys> class MasterTable {
public:
    MasterTable() = default;
    MasterTable(MasterTable&&) = default; // no copies: the index points to the rows
    MasterTable& operator=(MasterTable&&) = default;

    template <class Reply> void Add(std::vector<Reply>&& page) {
        for (Reply& reply : page) {
            const Row& row = _rows.emplace_back(std::move(reply));
            _byKey.try_emplace(KeyOf(row.*keys...), &row);
        }
    }
    template <class... Number> const Row* Find(Number... key) const {
        static_assert(sizeof...(key) == sizeof...(keys));
        auto found = _byKey.find(KeyOf(key...));
        return found == _byKey.end() ? nullptr : found->second;
    }

    size_t size() const { return _rows.size(); }
    bool empty() const { return _rows.empty(); }
    const Row& operator[](size_t index) const { return _rows[index]; }
    auto begin() const { return _rows.begin(); }
    auto end() const { return _rows.end(); }

private:
    static uint64_t KeyOf(int id) { return uint32_t(id); }
    static uint64_t KeyOf(int id, int level) { return uint64_t(uint32_t(id)) << 32 | uint32_t(level); }
    std::deque<Row> _rows;
    std::unordered_map<uint64_t, const Row*> _byKey;
};

} // namespace Game
