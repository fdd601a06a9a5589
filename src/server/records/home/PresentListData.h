/*
 * Carries the present box, the outcome of taking presents and the history of those received. The
 * replies share one row type, which becomes PresentData with a numeric id. The counts that come
 * with the lists are not kept in the game's types, where the size of a list says the same for the
 * rows at hand.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

struct PresentDataResponse {
    std::string user_present_box_id, present_title;
    ITEM_TYPE item_type{};
    int item_id = 0, item_num = 0;
    std::string updated_at;
    FIELDS(NoBase, user_present_box_id, present_title, item_type, item_id, item_num, updated_at)
};
struct PresentListResponse : ServerApiResponseBase {
    int total = 0, count = 0;
    std::vector<PresentDataResponse> present_list;
    FIELDS(ServerApiResponseBase, total, count, present_list)
};
struct PresentGetResponse : ServerApiResponseBase {
    int get_count = 0;
    std::vector<PresentDataResponse> get_present_list;
    int rest_count = 0;
    std::vector<PresentDataResponse> rest_present_list;
    FIELDS(ServerApiResponseBase, get_count, get_present_list, rest_count, rest_present_list)
};
// The history reply has the same form as the box's, yet its own type keeps PresentHistoryData from
// being built from a plain list reply.
struct PresentHistoryResponse : PresentListResponse {};

struct PresentConst {
    static constexpr int MaxRecentNum = 200; // received presents in the history
};

struct PresentData {
    using ITEM_TYPE = Game::ITEM_TYPE;
    // Text in the reply, a number here; it names the present in the box, not the item inside.
    int64_t userPresentBoxId = 0;
    std::string presentTitle;
    ITEM_TYPE itemType{};
    int itemId = 0, itemNum = 0;
    std::string updatedAt;
    FIELDS(NoBase, userPresentBoxId, presentTitle, itemType, itemId, itemNum, updatedAt)

    PresentData() = default;
    explicit PresentData(const PresentDataResponse& reply);

    // Packs the three item fields into the form shared with other rewards; a copy, so changing it
    // leaves the present as it was.
    ItemTypeDataResponse GetItemTypeData() const { return {itemType, itemId, itemNum}; }
};

// Unlike its neighbours it has no constructor from a reply and no FIELDS of its own, so
// presentList and startIdx have to be filled in by hand.
struct PresentListData : ServerApiResponseBase {
    std::vector<PresentData> presentList;
    int startIdx = 0;
};

// What was taken, and what the server did not give.
struct PresentGetData {
    std::vector<PresentData> getPresentList, restPresentList;
    FIELDS(NoBase, getPresentList, restPresentList)

    PresentGetData() = default;
    explicit PresentGetData(const PresentGetResponse& reply);
};

// The reply's total is lost here; the list says only how many rows came with this reply.
struct PresentHistoryData {
    std::vector<PresentData> presentList;
    FIELDS(NoBase, presentList)

    PresentHistoryData() = default;
    explicit PresentHistoryData(const PresentHistoryResponse& reply);
};

} // namespace Game
