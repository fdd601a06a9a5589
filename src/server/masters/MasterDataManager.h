#pragma once
#include "engine/core/PerRun.h"
#include "engine/scene/Component.h"
#include "server/masters/MasterArticleList.h"
#include "server/masters/MasterCharacterCardData.h"
#include "server/masters/MasterClassSettingData.h"
#include "server/masters/MasterEvolutionItemTable.h"
#include "server/masters/MasterItemData.h"
#include "server/masters/MasterSettingData.h"
#include "server/masters/MasterSkillData.h"
#include "server/masters/MasterSkillTextData.h"
#include "server/masters/MasterUserLevelData.h"
#include "server/masters/MasterUserTitleList.h"

namespace Game {
struct ItemTypeDataResponse;

// The tables that the game server owns, and the texts that go with them. Whoever holds a row keeps it: it lives until
// the next login loads all tables, even when its own table is replaced or dropped before.
class MasterDataManager : public Component {
public:
    static Ref<MasterDataManager> Get();

    // Null for an id that the table lacks.
    static const MasterCharacterCardData* GetMasterCharacterData(int unitMasterId);
    static const MasterSkillData* GetSkillData(int skillId);
    static const MasterSkillEffectList* GetSkillEffectData(int skillId, int skillLv);
    static const MasterSkillLevelUpData* GetSkillLevelUpData(int skillId, int skillLv);
    static const MasterSkillTextData* GetSkillText(int skillId);
    static const MasterItemData* GetItemData(int itemId);
    static const MasterItemTextData* GetItemText(int itemId);
    static const MasterEvolutionItemTable* GetEvolutionItemTable(int tableId);
    static std::string GetUserTitleName(int titleId);
    static std::string GetItemName(int itemId); // also of gold, stones and the like; empty when there is none
    static std::string GetItemTypeDataName(const ItemTypeDataResponse& itemTypeData, bool isNumDisp); // of a reward

    // A new table for one of the fields below.
    template <class Table> static std::shared_ptr<Table> Make() {
        auto made = std::make_shared<Table>();
        _tables->push_back(made);
        return made;
    }
    static void ForgetOldTables(); // no row of theirs may be in use any more

    std::shared_ptr<MasterSettingData> masterSettingData = Make<MasterSettingData>();
    std::shared_ptr<MasterArticleData> masterArticleData = Make<MasterArticleData>();
    std::shared_ptr<MasterUserTitleData> masterUserTitleData = Make<MasterUserTitleData>();
    std::shared_ptr<MasterItemListData> masterItemData = Make<MasterItemListData>();
    std::shared_ptr<MasterSkillListData> masterSkillListData = Make<MasterSkillListData>();
    std::shared_ptr<MasterSkillEffectListData> masterSkillEffectData = Make<MasterSkillEffectListData>();
    std::shared_ptr<MasterSkillLevelUpListData> masterSkillLevelUpListData = Make<MasterSkillLevelUpListData>();
    std::shared_ptr<MasterCharacterCardListData> masterCharacterListData = Make<MasterCharacterCardListData>();
    std::shared_ptr<MasterEvolutionItemListData> masterEvolutionItemData = Make<MasterEvolutionItemListData>();
    std::shared_ptr<MasterUserLevelListData> masterUserLevelData = Make<MasterUserLevelListData>();
    std::shared_ptr<MasterClassSettingListData> masterClassSettingData = Make<MasterClassSettingListData>();
    MasterTable<MasterSkillTextData, &MasterSkillTextData::skillId> masterSkillTextList;
    MasterTable<MasterItemTextData, &MasterItemTextData::itemId> masterItemTextList;

    void OnCreated() override { _instance = Ref<MasterDataManager>(this); }

private:
    static inline PerRun<Ref<MasterDataManager>> _instance;
    static inline PerRun<std::vector<std::shared_ptr<const void>>> _tables;
};

} // namespace Game
