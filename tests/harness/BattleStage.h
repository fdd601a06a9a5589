/*
 * Puts a battle together by writing into the game's own data. Take replaces the player's
 * characters and fills his current deck, while Meet describes the opponent as quest data and
 * starts the move to the battle task with it. Hold and Lay then change cards in the running
 * battle, so they need a scene that exists, which IsOpen tells. Both sides get their units through
 * Kind, which looks them up in the master data and throws for a name it can't find.
 */
#pragma once
#include "app/scene/Root.h"
#include "battle/scene/BattleScene.h"
#include "battle/scene/BattleSceneTask.h"
#include "server/masters/MasterDataManager.h"
#include "server/requests/UserDataManager.h"

// Sets up a battle as somebody needs it: who fights whom, and which cards lie where.
class BattleStage {
public:
    struct Member {
        std::string name; // as the unit is called for short, with a "+" when it has evolved
        int level;
    };
    struct Side {
        std::string name;
        std::vector<Member> units;
        // Counts from 0 within units. Take stores it as it is, Meet adds 1: leader 0 becomes
        // leaderId 1.
        int leader = 0;
    };

    // The player's deck from now on. These are his only units.
    static void Take(const Side& side) {
        const auto user = Game::UserDataManager::Get();
        auto& units = user->characterListData->characterList;
        units.clear();
        const auto deck = user->GetCurrentDeck();
        deck->leaderIdx = side.leader;
        deck->supporterIdx = -1;
        // Places beyond the given units must not keep the ids of characters that were just
        // cleared.
        deck->members.fill(0);
        for (auto& [name, level] : side.units) {
            auto& unit = units.emplace_back(Game::UserCharacterCardData::GetDummyData(Kind(name), level));
            // The size already counts the new unit: the first gets id 1 at place 0, the second id
            // 2 at place 1. So no unit has the 0 that marks the places left over.
            deck->members[units.size() - 1] = unit->userCharacterId = int64_t(units.size());
        }
    }

    // Into a battle against it, on the ground before that country. It does nothing by itself.
    static void Meet(const Side& side, int region) {
        const Shared<Game::QuestSendData> quest = std::make_shared<Game::QuestSendData>();
        quest->questAreaData = std::make_shared<Game::QuestAreaData>();
        quest->questSectionData = std::make_shared<Game::QuestSectionData>();
        quest->questSectionData->questRegion = region;
        quest->questStartData = std::make_shared<Game::QuestStartData>();
        quest->questStartData->enemyDeckCount = 1;
        auto& deck = quest->questStartData->enemyDeckList.emplace_back();
        deck.questDeckName = side.name;
        deck.leaderId = side.leader + 1;
        deck.cpuSpeed = 1'000'000;
        for (auto& [name, level] : side.units) {
            auto& card = deck.enemyCardList.emplace_back();
            card.masterCharacterId = Kind(name).unitMasterId;
            card.characterLevel = level;
            card.skillLevel.fill(1);
        }
        Root::Get()->battle_mode = Root::BATTLE_MODE::SOLO_AUTO;
        Root::Get()->WaitMoveTask<Game::BattleSceneTask>(quest);
    }
    // The scene can exist while the move to it still runs, so both are asked.
    static bool IsOpen() { return Game::BattleScene::GetScene() && !Root::Get()->taskRootNode->nowTransition(); }
    static bool IsPlaying() { return (*Game::BattleScene::enemyLogic)->GetPlaying(); } // the opening is over

    static void Hold(const std::vector<std::string>& cards) {
        for (size_t slot = 0; slot < cards.size(); ++slot) {
            const auto card = Game::BattleScene::GetScene()->deck_list.at(slot);
            card->cardData = Game::CardDeck::GetCardData(cards[slot]);
            Game::CardDeck::SetCardImage(card);
        }
    }
    static void Lay(int pos, bool enemy, const std::vector<std::string>& cards) {
        for (auto& card : cards) Game::BattleScene::Unit(pos, enemy)->SetCard(Game::CardDeck::GetCardData(card));
    }

private:
    // Takes a copy of the name, because the "+" is cut off before the search: "Abc+" finds the
    // "Abc" whose evolutionLv is above 0, "Abc" the one at 0.
    static const Game::MasterCharacterCardData& Kind(std::string name) {
        const bool isEvolved = name.ends_with("+");
        if (isEvolved) name.pop_back();
        for (auto& kind : Game::MasterDataManager::Get()->masterCharacterListData->cardList)
            if (kind.unitNameShort == name && (kind.evolutionLv > 0) == isEvolved) return kind;
        throw FatalError("nobody is called " + name);
    }
};
