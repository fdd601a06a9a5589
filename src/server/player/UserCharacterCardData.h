#pragma once
#include "engine/core/Shared.h"
#include "engine/time/Clock.h"
#include "server/api/ServerApiResponseBase.h"

#include <array>

namespace Game {
enum class ATTRIBUTE : int;
struct CharacterAlbumList;
struct MasterCharacterCardData;
struct SupporterData;
struct UnitStatus;

struct CharacterCardListResponse {
    std::string user_character_card_id;
    int character_card_id = 0, is_lock = 0, is_favorite = 0;
    int character_card_level = 0, character_card_experience = 0, total_experience = 0;
    int skill1_level = 0, skill2_level = 0, skill3_level = 0, skill4_level = 0;
    int friendly_level = 0, friendly_experience = 0, friendly_experience_next = 0;
    FIELDS(NoBase, user_character_card_id, character_card_id, is_lock, is_favorite, character_card_level,
        character_card_experience, total_experience, skill1_level, skill2_level, skill3_level, skill4_level,
        friendly_level, friendly_experience, friendly_experience_next)
};
struct UserCharacterListResponse : ServerApiResponseBase {
    int total = 0, count = 0; // rows in the whole list and in this page
    std::vector<CharacterCardListResponse> charcard_list;
    FIELDS(ServerApiResponseBase, total, count, charcard_list)
};

// The four skill levels of any row that has them.
template <class Row> std::array<int, 4> SkillLevelsOf(const Row& row) {
    return {row.skill1_level, row.skill2_level, row.skill3_level, row.skill4_level};
}

// One unit: the player's own, one lent by a supporter, or one made up to be shown. Level, HP and ATK follow from its
// kind and its experience.
struct UserCharacterCardData {
    int64_t userCharacterId = 0; // 0 for one that is only shown, -1 for a lent one
    int unitMasterId = 0, unitExp = 0;
    std::array<int, 4> skillLv{};
    Clock::Time getDate;
    bool lockUnit = false, favorite = false;
    int friendlyLv = 0, friendlyExp = 0, friendlyExpNext = 0;

    UserCharacterCardData() = default;
    explicit UserCharacterCardData(const CharacterCardListResponse& reply);
    explicit UserCharacterCardData(const SupporterData& supporter);
    // A unit of a kind at a level, for rewards and previews.
    static Shared<UserCharacterCardData> GetDummyData(const MasterCharacterCardData& masterChara, int unitLv);
    // At its highest level, with the friendship that the album knows of, if any.
    static Shared<UserCharacterCardData> GetAlbumDummyData(
        const MasterCharacterCardData& masterChara, const CharacterAlbumList* albumCheck);

    const MasterCharacterCardData* GetMasterCharacterData() const; // null for a kind that the tables lack
    int unitLv() const;
    UnitStatus GetStatus() const;
    bool IsLevelMax() const;
    bool IsSkillMax(size_t skillIdx) const;
    bool IsSkillMax() const;                          // all of them
    int GetUnitMaterialExp(ATTRIBUTE baseAttr) const; // what it gives to a unit of that colour
    int GetUnitSellMoney() const;
};

struct UserCharacterListData {
    std::vector<Shared<UserCharacterCardData>> characterList;

    Shared<UserCharacterCardData> GetUserCharacterData(int64_t userCharacterId) const;
};

} // namespace Game
