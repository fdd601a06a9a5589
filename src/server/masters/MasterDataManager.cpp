/*
 * Answers lookups in the server's tables and makes the display names of items and rewards. The
 * static methods go through Get to the one manager and read the table that its field holds at that
 * moment, so a call after a reload sees the new rows. The names build on these lookups, with fixed
 * words for kinds such as gold.
 */
#include "server/masters/MasterDataManager.h"
#include "engine/data/Format.h"
#include "engine/scene/ClassInfo.h"
#include "server/api/ServerApiManager.h"
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

CLASS(MasterDataManager)

Ref<MasterDataManager> MasterDataManager::Get() {
    // Creating the managers runs OnCreated, which sets _instance before it is read again below.
    if (!*_instance) ServerApiManager::Get(); // makes all three
    return *_instance;
}

const MasterCharacterCardData* MasterDataManager::GetMasterCharacterData(int unitMasterId) {
    return Get()->masterCharacterListData->cardList.Find(unitMasterId);
}

const MasterSkillData* MasterDataManager::GetSkillData(int skillId) {
    return Get()->masterSkillListData->skillList.Find(skillId);
}

// Takes two steps: the skill names its effect, then effect and level together find the row. A
// skill with skillEffectId 40 at level 3 looks up (40, 3); an unknown skill gives null.
const MasterSkillEffectList* MasterDataManager::GetSkillEffectData(int skillId, int skillLv) {
    auto* skill = GetSkillData(skillId);
    return skill ? Get()->masterSkillEffectData->skillEffectList.Find(skill->skillEffectId, skillLv) : nullptr;
}

const MasterSkillLevelUpData* MasterDataManager::GetSkillLevelUpData(int skillId, int skillLv) {
    auto* skill = GetSkillData(skillId);
    return skill ? Get()->masterSkillLevelUpListData->skillLevelUpList.Find(skill->skillLevelUpId, skillLv) : nullptr;
}

const MasterSkillTextData* MasterDataManager::GetSkillText(int skillId) {
    return Get()->masterSkillTextList.Find(skillId);
}

const MasterItemData* MasterDataManager::GetItemData(int itemId) {
    return Get()->masterItemData->itemList.Find(itemId);
}

const MasterItemTextData* MasterDataManager::GetItemText(int itemId) {
    return Get()->masterItemTextList.Find(itemId);
}

const MasterEvolutionItemTable* MasterDataManager::GetEvolutionItemTable(int tableId) {
    return Get()->masterEvolutionItemData->evolutionItemTableList.Find(tableId);
}

std::string MasterDataManager::GetUserTitleName(int titleId) {
    return Get()->masterUserTitleData->GetUserTitleName(titleId);
}

std::string MasterDataManager::GetItemName(int itemId) {
    // The number is tried as an ITEM_TYPE first, so these kinds never reach the item table.
    switch (ITEM_TYPE(itemId)) { // these kinds serve as items too
    case ITEM_TYPE::GOLD: return "ゴールド";
    case ITEM_TYPE::USER_TITLE: return "称号";
    case ITEM_TYPE::STAMP_CARD: return "スタンプカード";
    case ITEM_TYPE::MAGIC_STONE: return "魔宝珠";
    default: break;
    }
    auto* item = GetItemData(itemId);
    return item ? item->itemName : std::string();
}

std::string MasterDataManager::GetItemTypeDataName(const ItemTypeDataResponse& itemTypeData, bool isNumDisp) {
    auto& [type, id, number] = itemTypeData;
    std::string name;
    switch (type) {
    case ITEM_TYPE::CHARACTER:
        if (auto* unit = GetMasterCharacterData(id)) name = unit->unitName;
        break;
    case ITEM_TYPE::ITEM:
        if (auto* item = GetItemData(id)) name = item->itemName;
        break;
    // Gold puts the number in front and has no counter word: 1500 gives "1,500ゴールド", where 3 of an
    // item named X give "X 3個".
    case ITEM_TYPE::GOLD: return (isNumDisp ? Format("{0:#,0}", number) : "") + GetItemName(int(type));
    // A title is named without its number, whatever isNumDisp says.
    case ITEM_TYPE::USER_TITLE: return Format("称号「{0}」", GetUserTitleName(id));
    case ITEM_TYPE::STAMP_CARD:
    case ITEM_TYPE::MAGIC_STONE: name = GetItemName(int(type)); break;
    default: return {};
    }
    return isNumDisp ? Format("{0} {1:#,0}個", name, number) : name;
}

} // namespace Game
