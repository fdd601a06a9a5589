/*
 * Holds the players who can lend a unit, as the server lists them and as the game keeps them. The
 * constructor of SupporterData copies an entry's fields and then builds the lent unit from them,
 * so that decks can treat it like an owned one.
 */
#pragma once
#include "engine/core/Shared.h"
#include "server/player/UserCharacterCardData.h"

namespace Game {

struct FriendListDataResponse {
    std::string user_unique_name;
    // Sent as a number, kept as a bool in SupporterData.
    int is_friend = 0;
    std::string user_name, user_comment;
    int user_level = 0, user_title_id = 0, character_card_id = 0, character_level = 0, character_card_experience = 0;
    int skill1_level = 0, skill2_level = 0, skill3_level = 0, skill4_level = 0;
    int friendly_level = 0, friendly_experience = 0, friendly_experience_next = 0;
    FIELDS(NoBase, user_unique_name, is_friend, user_name, user_comment, user_level, user_title_id, character_card_id,
        character_level, character_card_experience, skill1_level, skill2_level, skill3_level, skill4_level,
        friendly_level, friendly_experience, friendly_experience_next)
};
struct SupporterListResponse : ServerApiResponseBase {
    int count = 0;
    std::vector<FriendListDataResponse> support_list;
    FIELDS(ServerApiResponseBase, count, support_list)
};

// Another player who lends a unit for a quest.
struct SupporterData {
    std::string userUniqueName;
    bool isFriend = false;
    std::string userName, userComment;
    int userLv = 0, userTitleId = 0, masterCharacterId = 0, characterLevel = 0;
    int characterCardExperience = 0; // within the level
    std::array<int, 4> skillLv{};
    int friendlyLevel = 0, friendlyExperience = 0, friendlyExperienceNext = 0;
    // Null in a default-made record; the constructor from a reply sets it. It is built once, so
    // later changes to the fields above call for a new unit.
    Shared<UserCharacterCardData> supporterCharacterData; // the lent unit
    // userLv, masterCharacterId and skillLv are missing here because the reply names or shapes
    // them differently; the constructor sets them itself.
    FIELDS(NoBase, userUniqueName, isFriend, userName, userComment, userTitleId, characterLevel,
        characterCardExperience, friendlyLevel, friendlyExperience, friendlyExperienceNext)

    SupporterData() = default;
    explicit SupporterData(const FriendListDataResponse& reply);
};

struct SupporterListData {
    std::vector<Shared<SupporterData>> supporterList;
};

} // namespace Game
