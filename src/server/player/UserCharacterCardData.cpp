/*
 * Turns the server's card rows and a supporter's lent card into one kind of unit, makes up units
 * for display, and answers questions about them. A unit stores just the id of its kind and its
 * total experience; level, status, limits and prices are worked out on request by looking the kind
 * up in the master tables. The queries therefore depend on those tables being loaded, and they
 * have an answer ready for a kind that is not found there.
 */
#include "server/player/UserCharacterCardData.h"
#include "engine/data/FirstWhere.h"
#include "engine/data/TextTools.h"
#include "server/masters/MasterDataManager.h"
#include "server/player/AlbumListData.h"
#include "server/records/units/SupporterData.h"
#include "server/records/units/TrainingConst.h"

namespace Game {

// The id arrives as text, and one that is not a number becomes 0. The row's own level and its
// experience within the level are not taken over: total_experience alone decides the level, so the
// two cannot disagree.
UserCharacterCardData::UserCharacterCardData(const CharacterCardListResponse& reply)
    : userCharacterId(TextTools::ToNumber<int64_t>(reply.user_character_card_id).value_or(0)),
      unitMasterId(reply.character_card_id), unitExp(reply.total_experience), skillLv(SkillLevelsOf(reply)),
      lockUnit(reply.is_lock != 0), favorite(reply.is_favorite != 0), friendlyLv(reply.friendly_level),
      friendlyExp(reply.friendly_experience), friendlyExpNext(reply.friendly_experience_next) {}

// A supporter's card tells its level and the experience gained since, while unitExp is a total, so
// the need of the level is added first. If the level needs 1000 and 50 have been gained since,
// unitExp is 1050. The id -1 marks the unit as lent.
UserCharacterCardData::UserCharacterCardData(const SupporterData& supporter)
    : userCharacterId(-1), unitMasterId(supporter.masterCharacterId),
      unitExp(
          MasterCharacterCardData::GetNeedExpFromUnitLv(supporter.characterLevel) + supporter.characterCardExperience),
      skillLv(supporter.skillLv), friendlyLv(supporter.friendlyLevel), friendlyExp(supporter.friendlyExperience),
      friendlyExpNext(supporter.friendlyExperienceNext) {}

Shared<UserCharacterCardData> UserCharacterCardData::GetDummyData(
    const MasterCharacterCardData& masterChara, int unitLv) {
    auto unit = std::make_shared<UserCharacterCardData>();
    unit->unitMasterId = masterChara.unitMasterId;
    unit->unitExp = MasterCharacterCardData::GetNeedExpFromUnitLv(unitLv);
    // The array starts at zeros, so without this the unit would be shown with skills at level 0.
    unit->skillLv.fill(1);
    return unit;
}

Shared<UserCharacterCardData> UserCharacterCardData::GetAlbumDummyData(
    const MasterCharacterCardData& masterChara, const CharacterAlbumList* albumCheck) {
    auto unit = GetDummyData(masterChara, masterChara.maxLv);
    // Without an album entry the three friendship values stay 0.
    if (albumCheck) {
        unit->friendlyLv = albumCheck->friendly_level;
        unit->friendlyExp = albumCheck->friendly_experience;
        unit->friendlyExpNext = albumCheck->friendly_experience_next;
    }
    return unit;
}

const MasterCharacterCardData* UserCharacterCardData::GetMasterCharacterData() const {
    // Looked up anew on each call, so a changed unitMasterId takes effect at once.
    return MasterDataManager::GetMasterCharacterData(unitMasterId);
}

// A unit of an unknown kind has level 0, no values and nothing left to raise.
int UserCharacterCardData::unitLv() const {
    auto* master = GetMasterCharacterData();
    return master ? master->GetUnitLv(unitExp) : 0;
}

UnitStatus UserCharacterCardData::GetStatus() const {
    auto* master = GetMasterCharacterData();
    return master ? master->GetUnitStatus(master->GetUnitLv(unitExp)) : UnitStatus();
}

bool UserCharacterCardData::IsLevelMax() const {
    auto* master = GetMasterCharacterData();
    return !master || master->GetUnitLv(unitExp) >= master->maxLv;
}

// An index of 4 or more throws from at(). A slot whose skill the tables lack counts as full;
// otherwise a unit with an unused slot could never be full as a whole.
bool UserCharacterCardData::IsSkillMax(size_t skillIdx) const {
    auto* master = GetMasterCharacterData();
    auto* skill = master ? MasterDataManager::GetSkillData(master->skillId.at(skillIdx)) : nullptr;
    return !skill || skillLv.at(skillIdx) >= skill->skillLevelMax;
}

bool UserCharacterCardData::IsSkillMax() const {
    for (size_t skill = 0; skill < skillLv.size(); ++skill)
        if (!IsSkillMax(skill)) return false;
    return true;
}

int UserCharacterCardData::GetUnitMaterialExp(ATTRIBUTE baseAttr) const {
    auto* master = GetMasterCharacterData();
    if (!master) return 0;
    const float factor = master->attribute == baseAttr ? 1.0f : 0.8f;
    // A different colour costs a fifth of the base value but nothing of the share from experience.
    // The two parts are cut to whole numbers before they are added: 80.8 and 10.5 give 90, not 91.
    return int(factor * float(master->compositionExp)) + int(float(unitExp) / TrainingConst::MaterialExpDivision);
}

int UserCharacterCardData::GetUnitSellMoney() const {
    auto* master = GetMasterCharacterData();
    if (!master) return 0;
    // A price other than 0 is fixed and ignores the level. With 0, the base price counts once per
    // level: 100 at level 12 gives 1200.
    return master->sellMoney != 0 ? master->sellMoney : master->baseSellMoney * master->GetUnitLv(unitExp);
}

// Useful for owned units only, since lent ones share the id -1 and made-up ones the id 0.
Shared<UserCharacterCardData> UserCharacterListData::GetUserCharacterData(int64_t userCharacterId) const {
    return FirstWhere(
        characterList, [&](const UserCharacterCardData& unit) { return unit.userCharacterId == userCharacterId; });
}

} // namespace Game
