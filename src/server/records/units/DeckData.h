#pragma once
#include "engine/core/Shared.h"
#include "server/player/UserCharacterCardData.h"
#include "server/records/units/DeckResponses.h"
#include "server/records/units/UnitStatus.h"

#include <optional>

namespace Game {

enum class DECK_TYPE : int { NONE = 0, NORMAL_MATCH = 1, CLASS_MATCH = 2, CUP_MATCH = 3, QUEST = 4 };

enum class ASSIST_TYPE : int {
    NONE = -1,
    MAIN = 0, // the five members, who fight
    HP = 1,   // the rows that only add to HP and ATK
    ATK = 2
};

struct DeckConst { // decks of a kind
    static constexpr int NormalQuestDeckNum = 5, RankMatchDeckNum = 5, EventMatchDeckNum = 5;
};

// What the player takes into a battle. A slot names an owned unit; below 1 it is empty. In a quest an empty member slot
// may be kept for the chosen supporter's unit. Units that the player no longer owns count as empty slots.
struct DeckData {
    using Row = std::array<int64_t, 5>;
    using Unit = Shared<UserCharacterCardData>;

    DECK_TYPE deckType = DECK_TYPE::NONE;
    int deckNo = 0;
    std::string deckName;
    int leaderIdx = 0, supporterIdx = 0; // slots of the members, from 0; -1 is none
    Row members{}, hpAssist{}, atkAssist{};

    DeckData() = default;
    explicit DeckData(const UserCharacterDeckListResponse& deckRes,
        const UserCharacterAssistDeckListResponse* hpAssistRes = nullptr,
        const UserCharacterAssistDeckListResponse* atkAssistRes = nullptr);

    int leaderNo() const { return leaderIdx + 1; } // as the server counts
    int supporterNo() const { return supporterIdx + 1; }
    void SetLeaderNo(int number) { leaderIdx = number - 1; }
    void SetSupporterNo(int number) { supporterIdx = number - 1; }

    // -1 when the unit does not stand there.
    int GetMemberIndex(int64_t userCharacterId) const;
    int GetHpAssistIndex(int64_t userCharacterId) const;
    int GetAtkAssistIndex(int64_t userCharacterId) const;

    int64_t GetMemberUserCharacterId(int memberIdx) const;
    Unit GetMemberUserCharacterData(int memberIdx) const;
    Unit GetHpAssistUserCharacterData(int memberIdx, bool isUseSupporter) const;
    Unit GetAtkAssistUserCharacterData(int memberIdx, bool isUseSupporter) const;
    Unit GetDeckInUserCharacterData(ASSIST_TYPE assistType, int memberIdx) const;
    const MasterCharacterCardData* GetMemberMasterCharacterData(int memberIdx) const;
    std::optional<UnitStatus> GetMemberStatus(int memberIdx) const;
    std::vector<Unit> GetAllMembersUserCharacterData() const;              // 5 entries, null for none
    std::vector<Unit> GetAllDeckAndAssistMembersUserCharacterData() const; // 15 entries

    int GetTotalCost(ASSIST_TYPE assistType, int excludeMemberIdx) const;
    bool CheckDeckInUnit(int64_t userCharacterId) const;
    bool CheckDeckInUnit(int64_t userCharacterId, ASSIST_TYPE& assistType, int& posIndex) const;
    // The characters in the deck, whatever their form, by their unitPersonalId; without the one that is replaced.
    std::vector<int> GetCharacters(int excludeMasterId) const;
    bool CheckDeckInSameName(int masterCharacterId, int excludeMasterId) const;
    bool CheckDeckValid(int maxCost) const; // below 1: at any cost
    void GetBattleDeckStatus(bool isAssisted, bool isUseSupporter, int& totalHp, int& totalAtk) const;
    int GetAssistHp(bool isUseSupporter) const;
    int GetAssistAtk(bool isUseSupporter) const;
    static bool Compare(const DeckData& cmp1, const DeckData& cmp2) { return cmp1 == cmp2; }
    bool operator==(const DeckData&) const = default;

    void CopyTo(DeckData& dst, bool isCopyAll) const; // without kind and number unless all is copied
    // Puts a unit, or 0, into a slot. One that stood elsewhere in the deck leaves its place, or swaps within a row.
    void ChangeDeckCharacter(ASSIST_TYPE assistType, int posIdx, int64_t userCharacterId);
    void CheckAndResetLeader(); // without a unit in its slot the first member leads

private:
    const Row* RowFor(ASSIST_TYPE assistType) const;
    Row* RowFor(ASSIST_TYPE assistType) { return const_cast<Row*>(std::as_const(*this).RowFor(assistType)); }
    Unit AssistUnit(const Row& row, int memberIdx, bool isUseSupporter) const;
    int Assist(const Row& row, bool isUseSupporter, int UnitStatus::* value, int perMille) const;
};

// The player's decks by kind.
struct DeckListData {
    using Decks = std::vector<Shared<DeckData>>;
    Decks normalMatchDeck, classMatchDeck, cupMatchDeck, questDeck;

    DeckListData() = default;
    explicit DeckListData(const UserDeckListResponse& reply);

    bool CheckDeckInCharacter(int64_t userCharacterId) const; // it stands in any deck
    std::vector<int64_t> GetDeckInUnitList(const std::vector<int64_t>* userCharacterIdList) const; // null: all owned
};

} // namespace Game
