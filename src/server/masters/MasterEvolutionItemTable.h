/*
 * Holds the materials of evolutions as rows that are looked up by evolution id. MasterTable::Add
 * builds each MasterEvolutionItemTable from a reply row, turning its numbered fields into two
 * arrays, and Find then gives the row for a tableId.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"

#include <array>

namespace Game {

struct MasterEvolutionItemTableResponse {
    int evolution_item_id = 0, item_id1 = 0, item_num1 = 0, item_id2 = 0, item_num2 = 0, item_id3 = 0, item_num3 = 0;
    int item_id4 = 0, item_num4 = 0, item_id5 = 0, item_num5 = 0;
    FIELDS(NoBase, evolution_item_id, item_id1, item_num1, item_id2, item_num2, item_id3, item_num3, item_id4,
        item_num4, item_id5, item_num5)
};
struct MasterEvolutionItemTableListResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<MasterEvolutionItemTableResponse> master_evolution_item_list;
    FIELDS(ServerApiResponseBase, total, count, master_evolution_item_list)
};

// The items that an evolution takes, and how many of each.
struct MasterEvolutionItemTable {
    int tableId = 0;
    // Both arrays share one index: itemId[2] comes from item_id3 and itemNum[2] from item_num3.
    // Keep the two initializer lists in the same order, or items get the amounts of others.
    std::array<int, 5> itemId{}, itemNum{};

    MasterEvolutionItemTable() = default;
    explicit MasterEvolutionItemTable(const MasterEvolutionItemTableResponse& reply)
        : tableId(reply.evolution_item_id),
          itemId{reply.item_id1, reply.item_id2, reply.item_id3, reply.item_id4, reply.item_id5},
          itemNum{reply.item_num1, reply.item_num2, reply.item_num3, reply.item_num4, reply.item_num5} {}
};
struct MasterEvolutionItemListData {
    MasterTable<MasterEvolutionItemTable, &MasterEvolutionItemTable::tableId> evolutionItemTableList;
};

} // namespace Game
