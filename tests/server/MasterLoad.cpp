// How the master tables come from the server, and the texts that belong to them from the downloaded assets.
#include "app/scene/SceneLoader.h"
#include "framework/asset/AssetResource.h"
#include "harness/ClientTest.h"
#include "harness/SceneTest.h"
#include "server/masters/MasterDataManager.h"

#include <algorithm>

using namespace Game;
using testing::ElementsAre;

namespace {
struct MasterTexts : SceneTest {
    void SetUp() override {
        SceneTest::SetUp();
        using Kesh::Asset::AssetResource, Kesh::Asset::AssetResourceSetting;
        AssetResource::Initialize(AssetResourceSetting::MakeFromMappingParam({.mapping = "RESOURCES"}), nullptr);
        SceneLoader::Get().Initialize(nullptr);
    }
    void TearDown() override {
        Kesh::Asset::AssetResource::Clear();
        SceneTest::TearDown();
    }
    // Puts both text files in place and loads them to the end, one after the other.
    void Load(const std::string& skills, const std::string& items) {
        files->files["Text/skill_text.txt"] = skills;
        files->files["Text/item_text.txt"] = items;
        auto masters = MasterDataManager::Get();
        for (auto load : {&MasterDataManager::LoadMasterSkillTextData, &MasterDataManager::LoadMasterItemTextData}) {
            auto loading = masters->StartRoutine((*masters.*load)());
            for (int i = 0; i < 100 && !loading.IsOver(); ++i) Step();
            EXPECT_TRUE(loading.IsOver());
        }
        // Lets go of the loaded files, so that a second call with the same paths reads the new
        // texts and not the ones still held.
        SceneLoader::Get().holder()->Clear();
        Resources::FreeUnused();
    }
};
} // namespace

TEST_F(ClientTest, MastersComeInPagesAndInOrder) {
    Enter();
    // The test wants more than 10 units in the table, so with pages of 10 that table takes at
    // least two calls.
    server.Change(R"({"page_size": 10})");
    auto masters = MasterDataManager::Get();
    bool isWhole = false;
    // Empties the record of the calls made while entering, which would otherwise stand before the
    // first table.
    ServerCalls();
    Run(masters->RequestAllMasterData({this, [&](bool success) { isWhole = success; }}));
    EXPECT_TRUE(isWhole);
    auto calls = ServerCalls();
    // Pages of one table are neighbours and shrink to one entry; a table asked for again later
    // would stay and break the expected order.
    calls.erase(std::unique(calls.begin(), calls.end()), calls.end());
    EXPECT_THAT(calls, ElementsAre("/master/setting", "/master/article", "/master/usertitle", "/master/item",
                           "/master/skill", "/master/skilleffect", "/master/skilllevelup", "/master/charactercard",
                           "/master/evolutionitem", "/master/userlevel", "/master/classsetting"));

    // Every unit that the server knows is there, with what its row names.
    const auto& units = masters->masterCharacterListData->cardList;
    EXPECT_GT(units.size(), 10u);
    for (auto& unit : units) {
        // Compares addresses: the lookup hands out the row in the list, no copy. Were an id there
        // twice, the second row would fail here.
        EXPECT_EQ(MasterDataManager::GetMasterCharacterData(unit.unitMasterId), &unit);
        EXPECT_FALSE(unit.unitName.empty());
        for (int skill : unit.skillId)
            EXPECT_TRUE(skill < 1 || MasterDataManager::GetSkillEffectData(skill, 1)) << skill;
    }
    EXPECT_GT(masters->masterSettingData->assistHpRate, 0);
    EXPECT_GT(masters->masterArticleData->articleList.size(), 0u);
    EXPECT_GT(masters->masterUserLevelData->GetMaxLv(), 1);
    EXPECT_TRUE(masters->masterClassSettingData->GetClassSetting(1, 3));
}

TEST_F(ClientTest, MastersEndWithTheTableThatIsGivenUp) {
    Enter();
    // The first page of units still arrives, and the second call gets the 500.
    server.Change(R"({"page_size": 5, "next": {"/master/charactercard": {"status": 500, "after": 1}}})");
    auto masters = MasterDataManager::Get();
    std::optional<bool> answer;
    auto loading =
        masters->StartRoutine(masters->RequestAllMasterData({this, [&](bool success) { answer = success; }}));
    ASSERT_TRUE(Answer("No"));
    ASSERT_TRUE(WaitUntil([&] { return loading.IsOver(); }));
    // Checks that the optional is empty: after giving up, the callback isn't called at all, not
    // even with false.
    EXPECT_FALSE(answer);
    EXPECT_TRUE(masters->masterCharacterListData->cardList.empty()) << "half a table takes no other one's place";
    const auto calls = ServerCalls();
    EXPECT_EQ(calls.back(), "/master/charactercard");
    EXPECT_EQ(std::ranges::count(calls, calls.back()), 2) << "the page that came, and the one that did not";
}

TEST_F(MasterTexts, OnlyReadableOnesReplaceTheOldOnes) {
    // In the raw string both backslashes reach the JSON, which makes them a backslash and an n;
    // the loader turns these into a line break. The id x is no number, so its row is dropped.
    Load(R"([{"skill_id": "5", "skill_description1": "a\\nb"}, {"skill_id": "x"}])",
        R"([{"item_id": "7", "item_description": "old"}])");
    EXPECT_EQ(Errors().size(), 1u);
    ASSERT_TRUE(MasterDataManager::GetSkillText(5));
    EXPECT_EQ(MasterDataManager::GetSkillText(5)->skillDescription1, "a\nb");
    EXPECT_EQ(MasterDataManager::Get()->masterSkillTextList.size(), 1u);

    // An empty list is readable and so clears the skill texts. An object where a list belongs
    // isn't, and the item texts stay.
    Load("[]", R"({"item_id": "7"})");
    EXPECT_EQ(Errors().size(), 1u);
    EXPECT_EQ(MasterDataManager::GetSkillText(5), nullptr);
    EXPECT_EQ(MasterItemData::GetItemDescription(7), "old");
}
