#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

// A unit kind that the player has met.
struct CharacterAlbumList {
    int character_card_id = 0, friendly_level = 0, friendly_experience = 0, friendly_experience_next = 0;
    FIELDS(NoBase, character_card_id, friendly_level, friendly_experience, friendly_experience_next)
};
struct CharacterAlbumResponse : ServerApiResponseBase {
    int total = 0, count = 0; // rows in the whole list and in this page
    std::vector<CharacterAlbumList> charcard_album_list;
    FIELDS(ServerApiResponseBase, total, count, charcard_album_list)
};
struct AlbumListData {
    std::vector<CharacterAlbumList> albumList;
};

} // namespace Game
