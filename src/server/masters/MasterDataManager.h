#pragma once
#include "engine/core/PerRun.h"
#include "engine/core/Shared.h"
#include "server/api/ServerDataStore.h"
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

// The tables that the game server owns, and the texts that go with them. A table's row that somebody looked up lives
// until the next login loads all tables, even when its own table is replaced or dropped before. A text goes with the
// store, and when the texts are loaded anew.
class MasterDataManager : public ServerDataStore {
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

    // ---- requests. The callback, which may be null, learns whether the whole table arrived.
    Routine RequestAllMasterData(Action<bool> completedCallback); // after each login
    Routine RequestMasterSettingData(Action<bool> completedCallback);
    Routine RequestMasterArticleData(Action<bool> completedCallback);
    Routine RequestMasterUserTitleData(Action<bool> completedCallback);
    Routine RequestMasterItemData(Action<bool> completedCallback);
    Routine RequestMasterSkillData(Action<bool> completedCallback);
    Routine RequestMasterSkillEffectData(Action<bool> completedCallback);
    Routine RequestMasterSkillLevelUpData(Action<bool> completedCallback);
    Routine RequestMasterCharacterCardData(Action<bool> completedCallback);
    Routine RequestMasterEvolutionItemData(Action<bool> completedCallback);
    Routine RequestMasterUserLevel(Action<bool> completedCallback);
    Routine RequestMasterClassSetting(Action<bool> completedCallback);

    // The texts that come with the downloaded assets. One that can't be read leaves the list as it was.
    Routine LoadMasterSkillTextData();
    Routine LoadMasterItemTextData();
    Routine LoadCommonAssetResourceCoroutine(bool forceLoad); // only what is missing or out of date, or all of it

    // A class that needs more of them lists its load in its .cpp.
    static bool AddCommonLoad(Routine (*load)(bool forceLoad));

    // A new table for one of the fields below.
    template <class Table, class... Arguments> static Shared<Table> Make(const Arguments&... arguments) {
        auto made = std::make_shared<Table>(arguments...);
        _tables->push_back(made);
        return made;
    }

    Shared<MasterSettingData> masterSettingData = Make<MasterSettingData>();
    Shared<MasterArticleData> masterArticleData; // none before it is loaded: the store can't be set up without it
    Shared<MasterUserTitleData> masterUserTitleData = Make<MasterUserTitleData>();
    Shared<MasterItemListData> masterItemData = Make<MasterItemListData>();
    Shared<MasterSkillListData> masterSkillListData = Make<MasterSkillListData>();
    Shared<MasterSkillEffectListData> masterSkillEffectData = Make<MasterSkillEffectListData>();
    Shared<MasterSkillLevelUpListData> masterSkillLevelUpListData = Make<MasterSkillLevelUpListData>();
    Shared<MasterCharacterCardListData> masterCharacterListData = Make<MasterCharacterCardListData>();
    Shared<MasterEvolutionItemListData> masterEvolutionItemData = Make<MasterEvolutionItemListData>();
    Shared<MasterUserLevelListData> masterUserLevelData = Make<MasterUserLevelListData>();
    Shared<MasterClassSettingListData> masterClassSettingData = Make<MasterClassSettingListData>();
    MasterTable<MasterSkillTextData, &MasterSkillTextData::skillId> masterSkillTextList;
    MasterTable<MasterItemTextData, &MasterItemTextData::itemId> masterItemTextList;

    void OnCreated() override { _instance = Ref<MasterDataManager>(this); }

private:
    template <class Table, class Rows, class Reply, class ReplyRow>
    Routine FetchTable(Shared<Table>& kept, Rows Table::* rows, std::vector<ReplyRow> Reply::* replyRows,
        ServerRequest request, Action<bool> completedCallback);
    template <class File, class Rows>
    Routine LoadTexts(Rows& list, const char* id, const char* path, const char* loaded);

    std::string _assetVersion; // of the texts and all that is loaded with them

    static inline PerRun<Ref<MasterDataManager>> _instance;
    static inline PerRun<std::vector<std::shared_ptr<const void>>> _tables;
};

} // namespace Game
