/*
 * Requests the server's tables and reads the texts that come with the assets. FetchTable does the
 * shared work for a list: it makes a new table, moves the reply's rows into it and puts it in the
 * field that the lookups read. RequestAllMasterData bundles the requests for a login. Texts go
 * another way: LoadTexts waits for an asset, parses it and refills a list, and
 * LoadCommonAssetResourceCoroutine decides when that is due from the build date of the asset
 * bundles.
 */
#include "framework/asset/AssetResource.h"
#include "framework/asset/AssetResourceManager.h"
#include "framework/asset/ContainerFactory.h"
#include "framework/data/JsonUtil.h"
#include "server/masters/MasterDataManager.h"

namespace Game {

// The field to replace is kept, while rows and replyRows pick the lists inside the table and the
// reply. As kept is used after this function returns, it has to outlive the request.
template <class Table, class Rows, class Reply, class ReplyRow>
Routine MasterDataManager::FetchTable(Shared<Table>& kept, Rows Table::* rows, std::vector<ReplyRow> Reply::* replyRows,
    ServerRequest request, Action<bool> completedCallback) {
    // Captures by value, as the reply arrives when the parameters of this call are gone.
    const auto add = [=](Table& table, Reply& reply) { (table.*rows).Add(std::move(reply.*replyRows)); };
    // A reply type with a count is fetched in pages that go into one new table; one without it
    // comes as a single reply. Leaving count out of a reply type therefore switches paging off.
    if constexpr (requires(Reply reply) { reply.count; })
        return SendPaged<Reply>(std::move(request), std::move(completedCallback), kept, Make<Table>(), add);
    else
        return Send<Reply>(std::move(request), std::move(completedCallback), [&kept, add](auto& reply) {
            // Makes a new table instead of clearing the old one: rows already handed out point
            // into the old table, which _tables keeps alive.
            kept = Make<Table>();
            add(*kept, reply.data);
        });
}

// The settings are a single object and not a list of rows, so they are built straight from the
// reply without FetchTable.
Routine MasterDataManager::RequestMasterSettingData(Action<bool> completedCallback) {
    return Send<MasterSettingResponse>({"/master/setting"}, completedCallback,
        [this](auto& reply) { masterSettingData = Make<MasterSettingData>(reply.data); });
}
Routine MasterDataManager::RequestMasterArticleData(Action<bool> completedCallback) {
    return FetchTable(masterArticleData, &MasterArticleData::articleList, &MasterArticleResponse::master_article_list,
        {"/master/article", {"portal_type", 2}}, completedCallback);
}
Routine MasterDataManager::RequestMasterUserTitleData(Action<bool> completedCallback) {
    return FetchTable(masterUserTitleData, &MasterUserTitleData::userTitleList,
        &MasterUserTitleResponse::master_user_title_list, {"/master/usertitle"}, completedCallback);
}
Routine MasterDataManager::RequestMasterItemData(Action<bool> completedCallback) {
    return FetchTable(masterItemData, &MasterItemListData::itemList, &MasterItemListResponse::master_item_list,
        {"/master/item"}, completedCallback);
}
Routine MasterDataManager::RequestMasterSkillData(Action<bool> completedCallback) {
    return FetchTable(masterSkillListData, &MasterSkillListData::skillList, &MasterSkillResponse::master_skill_list,
        {"/master/skill"}, completedCallback);
}
Routine MasterDataManager::RequestMasterSkillEffectData(Action<bool> completedCallback) {
    return FetchTable(masterSkillEffectData, &MasterSkillEffectListData::skillEffectList,
        &MasterSkillEffectResponse::master_skill_effect_list, {"/master/skilleffect"}, completedCallback);
}
Routine MasterDataManager::RequestMasterSkillLevelUpData(Action<bool> completedCallback) {
    return FetchTable(masterSkillLevelUpListData, &MasterSkillLevelUpListData::skillLevelUpList,
        &MasterSkillLevelUpResponse::master_skill_levelup_list, {"/master/skilllevelup"}, completedCallback);
}
Routine MasterDataManager::RequestMasterCharacterCardData(Action<bool> completedCallback) {
    return FetchTable(masterCharacterListData, &MasterCharacterCardListData::cardList,
        &MasterCharacterCardListResponse::master_character_card_list, {"/master/charactercard"}, completedCallback);
}
Routine MasterDataManager::RequestMasterEvolutionItemData(Action<bool> completedCallback) {
    return FetchTable(masterEvolutionItemData, &MasterEvolutionItemListData::evolutionItemTableList,
        &MasterEvolutionItemTableListResponse::master_evolution_item_list, {"/master/evolutionitem"},
        completedCallback);
}
Routine MasterDataManager::RequestMasterUserLevel(Action<bool> completedCallback) {
    return FetchTable(masterUserLevelData, &MasterUserLevelListData::userLevelList,
        &MasterUserLevelResponse::master_user_level_list, {"/master/userlevel"}, completedCallback);
}
Routine MasterDataManager::RequestMasterClassSetting(Action<bool> completedCallback) {
    return FetchTable(masterClassSettingData, &MasterClassSettingListData::classSettingList,
        &MasterClassSettingResponse::master_classmatch_setting_list, {"/master/classsetting"}, completedCallback);
}

// Drops older tables before the requests replace more. A count of 1 means that only _tables still
// holds the table, while one that sits in a field has at least 2 and stays. The tables replaced by
// this login are thus kept until the next one.
Routine MasterDataManager::RequestAllMasterData(Action<bool> completedCallback) {
    // This runs at the title, where no screen shows rows of older tables.
    std::erase_if(*_tables, [](auto& table) { return table.use_count() == 1; });

    std::vector<Part> parts;
    // A new table needs its request in this list too, or a login does not load it.
    for (auto request : {&MasterDataManager::RequestMasterSettingData, &MasterDataManager::RequestMasterArticleData,
             &MasterDataManager::RequestMasterUserTitleData, &MasterDataManager::RequestMasterItemData,
             &MasterDataManager::RequestMasterSkillData, &MasterDataManager::RequestMasterSkillEffectData,
             &MasterDataManager::RequestMasterSkillLevelUpData, &MasterDataManager::RequestMasterCharacterCardData,
             &MasterDataManager::RequestMasterEvolutionItemData, &MasterDataManager::RequestMasterUserLevel,
             &MasterDataManager::RequestMasterClassSetting})
        parts.push_back([this, request](Action<bool> done) { return (this->*request)(done); });
    return SendAll(std::move(parts), completedCallback);
}

// ---- texts

static std::string_view IdOf(const MasterSkillTextDataSerilizer& row) {
    return row.skill_id;
}
static std::string_view IdOf(const MasterItemTextDataSerilizer& row) {
    return row.item_id;
}

template <class File, class Rows>
Routine MasterDataManager::LoadTexts(Rows& list, const char* id, const char* path, const char* loaded) {
    AssetResourceManager assets(Kesh::Asset::AssetResource::MakeAssetHolder());
    bool isThere = false;
    assets.AddAsset(id, path, "text");
    assets.StartLoad({&assets, [&isThere] { isThere = true; }});
    co_await Until{[&isThere] { return isThere; }};

    Guard([&] {
        const auto text = assets.GetAsset<TextFile>(id, "text");
        // The file holds only the value, so it is wrapped to match File: [..] becomes
        // {"data":[..]}.
        auto file = Kesh::JsonUtil::FromJson<File>("{\"data\":" + text->text + "}", false);
        if (!file) return;
        // The lists are keyed by number, so a row with an id such as "abc" is dropped with a
        // warning, while "12" stays.
        std::erase_if(file->data, [&](auto& row) {
            if (TextTools::ToNumber<int>(IdOf(row))) return false;
            Kesh::Log::Warning("A text of {0} has no number: \"{1}\"", path, IdOf(row));
            return true;
        });
        // Emptied only after the parse succeeded, and before Add, so that no old rows stay beside
        // the new ones.
        list = {};
        list.Add(std::move(file->data));
        Kesh::Log::Info(loaded);
    });
}

Routine MasterDataManager::LoadMasterSkillTextData() {
    return LoadTexts<MasterSkillTextSerilizer>(
        masterSkillTextList, "ID_SKILL_TEXT", "/Archive/Text/skill_text.txt", "スキル説明テキストをロード");
}
Routine MasterDataManager::LoadMasterItemTextData() {
    return LoadTexts<MasterItemTextSerilizer>(
        masterItemTextList, "ID_ITEM_TEXT", "/Archive/Text/item_text.txt", "アイテム説明テキストをロード");
}

// A local static is made on first use, so AddCommonLoad can be called while another .cpp file
// initialises its own statics, in whatever order that happens.
static std::vector<Routine (*)(bool)>& CommonLoads() {
    static std::vector<Routine (*)(bool)> loads;
    return loads;
}

bool MasterDataManager::AddCommonLoad(Routine (*load)(bool)) {
    CommonLoads().push_back(load);
    return true;
}

Routine MasterDataManager::LoadCommonAssetResourceCoroutine(bool forceLoad) {
    const auto& bundles = Kesh::Asset::AssetResource::containerFactory().assetBundleContainerFactory;
    // Copied before the waits: if the bundles change during the load, the older date is stored and
    // the next call loads again.
    const std::string version = bundles.assetBundleTable.buildDate();
    forceLoad |= version != _assetVersion; // a login may have brought newer ones
    if (forceLoad || masterSkillTextList.empty()) co_await LoadMasterSkillTextData();
    if (forceLoad || masterItemTextList.empty()) co_await LoadMasterItemTextData();
    // No load may be added while this runs, as push_back could move the vector under the loop.
    for (const auto load : CommonLoads()) co_await load(forceLoad);
    // Stored last, so a run that ends early leaves the old date and the next one starts over.
    _assetVersion = version;
}

} // namespace Game
