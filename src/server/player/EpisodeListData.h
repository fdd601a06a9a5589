/*
 * Carries episodes grouped by character, from a paged reply to the list that is kept.
 */
#pragma once
#include "server/api/ServerApiResponseBase.h"

namespace Game {

struct EpisodeList {
    int episode_id = 0;
    std::string episode_name;
    FIELDS(NoBase, episode_id, episode_name)
};
struct CharacterEpisodeList {
    int character_personal_id = 0, count = 0;
    std::vector<EpisodeList> episode_list;
    FIELDS(NoBase, character_personal_id, count, episode_list)
};
struct CharacterEpisodeResponse : ServerApiResponseBase {
    int total = 0, count = 0; // rows in the whole list and in this page
    std::vector<CharacterEpisodeList> charcard_episode_list;
    FIELDS(ServerApiResponseBase, total, count, charcard_episode_list)
};
struct EpisodeListData {
    // A plain vector without an index: finding a character means going through the rows and
    // comparing character_personal_id.
    std::vector<CharacterEpisodeList> episodeList;
};

} // namespace Game
