/*
 * Lets a test fill the game's stores by hand: rows go as one-element vectors to the end of the
 * master lists and units into the player's list, where the code under test finds them.
 */
#pragma once
#include "harness/TestGame.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

// Master tables and a player's units without a server.
class GameData : public TestGame {
protected:
    static Game::MasterDataManager& Masters() { return *Game::MasterDataManager::Get(); }
    static Game::UserDataManager& Player() { return *Game::UserDataManager::Get(); }

    static void AddKind(Game::MasterCharacterCardResponse row) {
        std::vector rows{std::move(row)};
        Masters().masterCharacterListData->cardList.Add(std::move(rows));
    }
    static void AddSkill(Game::MasterSkillDataResponse row) {
        std::vector rows{std::move(row)};
        Masters().masterSkillListData->skillList.Add(std::move(rows));
    }
    static std::shared_ptr<Game::UserCharacterCardData> AddUnit(int64_t id, int kind, int level = 1) {
        auto unit = std::make_shared<Game::UserCharacterCardData>();
        unit->userCharacterId = id;
        unit->unitMasterId = kind;
        // A unit keeps experience instead of a level, so it gets the least total that reaches the
        // level: 20 for level 2.
        unit->unitExp = Game::MasterCharacterCardData::GetNeedExpFromUnitLv(level);
        return Player().characterListData->characterList.emplace_back(unit);
    }
};
