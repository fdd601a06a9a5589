/*
 * Defines items and their descriptions as two separate sets of data joined by item id. Item rows
 * go from the reply into itemList, while descriptions come from text rows and are fetched through
 * MasterDataManager when asked for.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/masters/MasterTable.h"

namespace Game {

struct MasterItemDataResponse {
    int item_id = 0;
    std::string item_name, item_image_url;
    FIELDS(NoBase, item_id, item_name, item_image_url)
};
struct MasterItemListResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<MasterItemDataResponse> master_item_list;
    FIELDS(ServerApiResponseBase, total, count, master_item_list)
};

struct MasterItemData {
    int itemId = 0;
    std::string itemName;

    MasterItemData() = default;
    // Takes the reply as an rvalue to move the name out of it; the image url is not kept.
    explicit MasterItemData(MasterItemDataResponse&& reply)
        : itemId(reply.item_id), itemName(std::move(reply.item_name)) {}

    std::string GetItemDescription() const { return GetItemDescription(itemId); }
    // Static, so a description can be had from an id alone, with no item row at hand.
    static std::string GetItemDescription(int itemId);
};
struct MasterItemListData {
    MasterTable<MasterItemData, &MasterItemData::itemId> itemList;
};

struct MasterItemTextDataSerilizer {
    std::string item_id, item_description;
    FIELDS(NoBase, item_id, item_description)
};
struct MasterItemTextSerilizer {
    std::vector<MasterItemTextDataSerilizer> data;
    FIELDS(NoBase, data)
};

struct MasterItemTextData {
    int itemId = 0;
    std::string itemDescription;

    MasterItemTextData() = default;
    explicit MasterItemTextData(const MasterItemTextDataSerilizer& row);
};

} // namespace Game
