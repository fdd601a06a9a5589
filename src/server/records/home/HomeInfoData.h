/*
 * Carries what the home screen needs: the number of presents, the announcements and the stamp
 * books. A book holds cards and a card holds squares, which name the items. HomeInfoData takes the
 * announcements and books over in the reply's own row types and renames just the outer fields,
 * then adds the moment of the reply and a number that comes from elsewhere.
 */
#pragma once
#include "engine/time/Clock.h"
#include "server/api/ServerApiResponseBase.h"
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

struct AnnounceMessageList {
    enum Kind : int { STRIP = 10, OTHER_STRIP = 20, SEASON_START = 21 }; // all others are news
    int announce_message_id = 0, announce_kind = 0;
    std::string jump_id, jump_param, message_title, banner_image_url, announce_message, start_datetime, term_datetime;
    int term_remain = 0;
    FIELDS(NoBase, announce_message_id, announce_kind, jump_id, jump_param, message_title, banner_image_url,
        announce_message, start_datetime, term_datetime, term_remain)

    bool IsNews() const {
        // News is whatever is not listed in Kind, so an unknown kind, or the default 0, is shown
        // as news too. A new kind that is not news must be added both to the enum and here.
        return announce_kind != STRIP && announce_kind != OTHER_STRIP && announce_kind != SEASON_START;
    }
};
struct StampSquareList {
    int stamp_square_id = 0;
    ITEM_TYPE item_type{};
    int item_id = 0, item_num = 0;
    FIELDS(NoBase, stamp_square_id, item_type, item_id, item_num)
};
struct StampCardList {
    std::string stamp_card_mount_url;
    int time_specify = 0, time_specify_start = 0, time_specify_term = 0, is_new = 0, stamp_num = 0,
        stamp_square_count = 0;
    std::vector<StampSquareList> stamp_square_list;
    FIELDS(NoBase, stamp_card_mount_url, time_specify, time_specify_start, time_specify_term, is_new, stamp_num,
        stamp_square_count, stamp_square_list)
};
struct StampBookList {
    int stamp_book_id = 0, stamp_book_type = 0, stamp_card_count = 0;
    std::vector<StampCardList> stamp_card_list;
    FIELDS(NoBase, stamp_book_id, stamp_book_type, stamp_card_count, stamp_card_list)
};
struct HomeInfoResponse : ServerApiResponseBase {
    int present_box_num = 0, announce_message_count = 0;
    std::vector<AnnounceMessageList> announce_message_list;
    int stamp_book_count = 0;
    std::vector<StampBookList> stamp_book_list;
    FIELDS(ServerApiResponseBase, present_box_num, announce_message_count, announce_message_list, stamp_book_count,
        stamp_book_list)
};

struct HomeInfoData {
    // The counts are taken as the server sent them, not from the lists, so a loop over a list
    // should go by the list's own size.
    int presentBoxNum = 0, announceMessageCount = 0;
    std::vector<AnnounceMessageList> announceMessageList;
    int stampBookCount = 0;
    std::vector<StampBookList> stampBookList;
    int missionRewardNum = 0; // ready to be taken; counted from the mission list
    Clock::Time _lastUpdateTime;
    // missionRewardNum is left out because the home reply does not have it. A HomeInfoData built
    // from a new reply therefore starts again with 0 there until the missions are counted.
    FIELDS(NoBase, presentBoxNum, announceMessageCount, announceMessageList, stampBookCount, stampBookList)

    HomeInfoData() = default;
    explicit HomeInfoData(const HomeInfoResponse& reply);
};

} // namespace Game
