/*
 * Builds all that a battle needs in memory and then lets the scene loader start it. The
 * constructor sets the folders, fills the master tables, the user's deck and the quest with ten
 * made-up units, and asks for the scenes; when they are ready, the callback makes the task tree
 * and hands it the quest. From then on the test steps frames until IsOpen is true.
 */
#pragma once
#include "app/media/BgmManager.h"
#include "app/scene/Root.h"
#include "app/scene/SceneLoader.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "engine/data/TextTools.h"
#include "engine/storage/BundleCache.h"
#include "framework/asset/AssetResource.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"

#include <filesystem>

// A battle on the real field, but without a server: both decks and their skills are its own, so that no change to the
// game's world changes it. The test steps the frames.
class OwnBattle : public Watched {
public:
    explicit OwnBattle(const std::filesystem::path& bundles) { // where it may keep what it unpacks
        BundleCache::Open(bundles);
        UserSaveData::Get().userUniqueName = "me";
        // Relative to the working directory, so the test has to start in the folder that contains
        // build.
        const std::string downloads = std::filesystem::absolute("build/content/host/assets");
        // Escaping turns the slashes into %2F as well; they are put back, as they must still part
        // the folders in the address.
        Kesh::Asset::AssetResource::overrideURL =
            "file://" + TextTools::Replace(TextTools::EscapeData(downloads), "%2F", "/");
        BgmManager::Init();
        // Comes before the loader, because Open passes on the quest that is filled here, whenever
        // the callback comes.
        MakeUnits();
        Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
        SceneLoader::Get().Initialize({this, [this](bool isReady) {
                                           Kesh::Log::Assert(isReady);
                                           Open();
                                       }});
    }

    static constexpr int voice = 101;
    // Colours count from 1 and the array from 0: colour 3 gives pictures[2], which is 3004. Only 1
    // to 5 are valid.
    static int PictureOf(Game::ATTRIBUTE colour) { return pictures[int(colour) - 1]; }

    // There are no tasks before Open has run, so this is false until then and can be asked from
    // the first frame on.
    bool IsOpen() const { return _tasks && !_tasks->nowTransition() && Game::BattleScene::GetScene(); }

private:
    static constexpr int pictures[] = {1004, 2004, 3004, 4004, 5005}; // of the five colours

    void Open() {
        _tasks = std::make_shared<Kesh::TaskRootNode>();
        _tasks->AddChildNode(std::make_shared<Game::BattleSceneTask>());
        // The quest must be complete by now.
        _tasks->GetChild<Game::BattleSceneTask>()->SetCurrent(_quest);
    }

    // Ten units in five colours, each with a skill for its circle and one for the start.
    void MakeUnits() {
        // Both rows have one entry for each unit, in the order of the loop below; a new unit needs
        // one in each.
        static constexpr int fired[] = {1001, 4001, 5004, 3005, 4003, 1002, 2008, 3001, 1014, 6001};
        static constexpr int atTheStart[] = {1101, 4103, 2101, 5102, 1103, 4101, 5103, 2108, 6101, 3101};
        // Five entries for ten units: unit 1 and unit 6 share the first, and so on, just as they
        // share a colour.
        static constexpr const char* hands[] = {"1", "2", "135", "3", "0246"};
        auto& masters = *Game::MasterDataManager::Get();
        std::vector<Game::MasterCharacterCardResponse> kinds;
        std::vector<Game::MasterSkillDataResponse> skills;
        std::vector<Game::MasterSkillEffectList> effects;
        Game::QuestEnemyDeckDataResponse deck{.cpu_speed = 1500, .leader_id = 1, .quest_deck_name = "they"};
        const auto user = Game::UserDataManager::Get();
        const Shared<Game::DeckData> own = std::make_shared<Game::DeckData>();
        // The first five units, 1 to 5, are the player's and the others, 6 to 10, the enemy's.
        for (int i = 0; i < 10; ++i) {
            const int id = i + 1;
            for (int skill : {fired[i], atTheStart[i]}) {
                const bool isFired = skill == fired[i];
                // Gives each skill a number of its own: unit 3 has 31 for its circle and 30 for
                // the start, unit 10 has 101 and 100. The fields skill_id1 and skill_id2 below
                // repeat this sum and must change with it.
                const int number = id * 10 + isFired;
                skills.push_back({.skill_id = number,
                    .skill_type = isFired ? 1 : 2,
                    .skill_kind = skill,
                    .skill_activate_card = isFired ? hands[i % 5] : "",
                    .skill_level_max = 1,
                    .skill_effect_id = number});
                // The effects carry the number of their skill, which is also its skill_effect_id.
                // Skill 31 gets two rows, with 100 at level 1 and 200 at level 2.
                for (int level : {1, 2}) effects.push_back({number, level, 100 * level, 2});
            }
            // First and highest values are equal: unit 1 has 400 hp and 90 atk, unit 10 has 490
            // and 99. Picture and colour both follow i % 5, so that PictureOf finds the picture of
            // a unit by its colour.
            kinds.push_back({.character_card_id = id,
                .character_personal_id = id,
                .image_id = pictures[i % 5],
                .voice_id = voice,
                .character_category = Game::UNIT_TYPE::NORMAL_UNIT,
                .character_region = Game::ATTRIBUTE(i % 5 + 1),
                .character_hp_init = 400 + 10 * i,
                .character_hp_max = 400 + 10 * i,
                .character_atk_init = 90 + i,
                .character_atk_max = 90 + i,
                .skill_id1 = id * 10 + 1,
                .skill_id2 = id * 10,
                .character_level_max = 1});
            if (i >= 5) {
                // An enemy needs its row in the master table and this entry, but must not get into
                // the user's own list of characters.
                deck.enemy_card_list.push_back({id, 1, 0, 0, 1, 1, 1, 1});
                continue;
            }
            own->members[size_t(i)] = id;
            const auto unit = std::make_shared<Game::UserCharacterCardData>();
            // One number serves as both, and it is also what stands in the deck's members.
            unit->userCharacterId = unit->unitMasterId = id;
            unit->skillLv.fill(1);
            user->characterListData->characterList.push_back(unit);
        }
        masters.masterCharacterListData->cardList.Add(std::move(kinds));
        masters.masterSkillListData->skillList.Add(std::move(skills));
        masters.masterSkillEffectData->skillEffectList.Add(std::move(effects));
        // The type of the deck, the list it is put into and the current type in the settings have
        // to name the same kind.
        own->deckType = Game::DECK_TYPE::QUEST;
        user->deckListData->questDeck.push_back(own);
        UserSaveData::GetUserLocalSetting().currentDeckType = Game::DECK_TYPE::QUEST;

        _quest->questAreaData = std::make_shared<Game::QuestAreaData>();
        _quest->questSectionData = std::make_shared<Game::QuestSectionData>();
        _quest->questStartData = std::make_shared<Game::QuestStartData>();
        _quest->questStartData->enemyDeckCount = 1;
        // Only after the loop, when the enemy's five cards are in the deck. The count above must
        // match the length of this list.
        _quest->questStartData->enemyDeckList.emplace_back(deck);
    }

    using UserSaveData = Game::UserSaveData;
    Shared<Kesh::TaskRootNode> _tasks;
    // Exists before the body of the constructor runs, since MakeUnits writes into it.
    Shared<Game::QuestSendData> _quest = std::make_shared<Game::QuestSendData>();
};
