/*
 * Answers questions about the player's decks and changes them. Slots hold only ids; the units
 * behind them are looked up through UserDataManager on each call, so results follow what the
 * player owns at that moment. Methods that return a slot's unit may give the chosen supporter's
 * unit for an empty slot, while costs and characters go by owned ids alone. DeckListData sorts the
 * decks of a reply by kind and joins each with its assist rows.
 */
#include "server/records/units/DeckData.h"
#include "engine/data/TextTools.h"
#include "server/masters/MasterDataManager.h"
#include "server/records/units/SupporterData.h"
#include "server/requests/UserDataManager.h"

#include <algorithm>

namespace Game {

namespace {
constexpr int slots = 5;

// Works for both kinds of reply, as they name their five ids alike. A text that can't be read as a
// number becomes 0, an empty slot.
template <class Reply> DeckData::Row RowOf(const Reply& reply) {
    DeckData::Row row{};
    const std::string* ids[] = {&reply.user_character_card_id1, &reply.user_character_card_id2,
        &reply.user_character_card_id3, &reply.user_character_card_id4, &reply.user_character_card_id5};
    for (size_t i = 0; i < row.size(); ++i) row[i] = TextTools::ToNumber<int64_t>(*ids[i]).value_or(0);
    return row;
}

// Ids below 1 are refused, because 0 would otherwise match the first empty slot.
int IndexIn(const DeckData::Row& row, int64_t userCharacterId) {
    auto found = std::ranges::find(row, userCharacterId);
    return userCharacterId <= 0 || found == row.end() ? -1 : int(found - row.begin());
}

DeckData::Unit OwnedUnit(int64_t userCharacterId) {
    return userCharacterId > 0 ? UserDataManager::Get()->GetUserCharacterData(userCharacterId) : nullptr;
}

// Null while no supporter is chosen.
DeckData::Unit SupporterUnit() {
    auto& supporter = UserDataManager::Get()->selectedSupporterData;
    return supporter ? supporter->supporterCharacterData : nullptr;
}
} // namespace

// The reply counts slots from 1, with 0 for none: leader_no 3 becomes index 2, and 0 becomes -1. A
// null assist row leaves that row all zeros, so empty.
DeckData::DeckData(const UserCharacterDeckListResponse& deckRes, const UserCharacterAssistDeckListResponse* hpAssistRes,
    const UserCharacterAssistDeckListResponse* atkAssistRes)
    : deckType(DECK_TYPE(deckRes.deck_type)), deckNo(deckRes.deck_no), deckName(deckRes.deck_name),
      leaderIdx(deckRes.leader_no - 1), supporterIdx(deckRes.support_no - 1), members(RowOf(deckRes)) {
    if (hpAssistRes) hpAssist = RowOf(*hpAssistRes);
    if (atkAssistRes) atkAssist = RowOf(*atkAssistRes);
}

// Null for NONE, so a caller that may pass it has to check.
const DeckData::Row* DeckData::RowFor(ASSIST_TYPE assistType) const {
    switch (assistType) {
    case ASSIST_TYPE::MAIN: return &members;
    case ASSIST_TYPE::HP: return &hpAssist;
    case ASSIST_TYPE::ATK: return &atkAssist;
    case ASSIST_TYPE::NONE: break;
    }
    return nullptr;
}

int DeckData::GetMemberIndex(int64_t userCharacterId) const {
    return IndexIn(members, userCharacterId);
}
int DeckData::GetHpAssistIndex(int64_t userCharacterId) const {
    return IndexIn(hpAssist, userCharacterId);
}
int DeckData::GetAtkAssistIndex(int64_t userCharacterId) const {
    return IndexIn(atkAssist, userCharacterId);
}

int64_t DeckData::GetMemberUserCharacterId(int memberIdx) const {
    // An index outside 0 to 4 throws; a negative one turns into a huge size_t and throws as well.
    return members.at(size_t(memberIdx));
}

DeckData::Unit DeckData::GetMemberUserCharacterData(int memberIdx) const {
    const int64_t id = GetMemberUserCharacterId(memberIdx);
    // An id in the slot goes before the supporter. If that unit is no longer owned, the result is
    // null and the supporter doesn't step in.
    return id <= 0 && memberIdx == supporterIdx ? SupporterUnit() : OwnedUnit(id);
}

// The supporter helps from the last slot too, when it is free.
DeckData::Unit DeckData::AssistUnit(const Row& row, int memberIdx, bool isUseSupporter) const {
    const int64_t id = row.at(size_t(memberIdx));
    // The supporter also needs a slot among the members: with supporterIdx at -1 the free last
    // slot stays empty.
    const bool isSupporters = id <= 0 && isUseSupporter && memberIdx == slots - 1 && supporterIdx >= 0;
    return isSupporters ? SupporterUnit() : OwnedUnit(id);
}

DeckData::Unit DeckData::GetHpAssistUserCharacterData(int memberIdx, bool isUseSupporter) const {
    return AssistUnit(hpAssist, memberIdx, isUseSupporter);
}
DeckData::Unit DeckData::GetAtkAssistUserCharacterData(int memberIdx, bool isUseSupporter) const {
    return AssistUnit(atkAssist, memberIdx, isUseSupporter);
}

DeckData::Unit DeckData::GetDeckInUserCharacterData(ASSIST_TYPE assistType, int memberIdx) const {
    // Members have their own rule for the supporter's slot. The assist rows are asked without the
    // supporter, so an empty slot there gives null.
    if (assistType == ASSIST_TYPE::MAIN) return GetMemberUserCharacterData(memberIdx);
    auto* row = RowFor(assistType);
    return row ? AssistUnit(*row, memberIdx, false) : nullptr;
}

const MasterCharacterCardData* DeckData::GetMemberMasterCharacterData(int memberIdx) const {
    auto unit = GetMemberUserCharacterData(memberIdx);
    return unit ? unit->GetMasterCharacterData() : nullptr;
}

std::optional<UnitStatus> DeckData::GetMemberStatus(int memberIdx) const {
    auto unit = GetMemberUserCharacterData(memberIdx);
    return unit ? std::optional(unit->GetStatus()) : std::nullopt;
}

std::vector<DeckData::Unit> DeckData::GetAllMembersUserCharacterData() const {
    std::vector<Unit> units;
    for (int slot = 0; slot < slots; ++slot) units.push_back(GetMemberUserCharacterData(slot));
    return units;
}

// The rows follow each other, so a slot of the HP row stands at 5 + slot and one of the ATK row at
// 10 + slot.
std::vector<DeckData::Unit> DeckData::GetAllDeckAndAssistMembersUserCharacterData() const {
    std::vector<Unit> units;
    for (auto row : {ASSIST_TYPE::MAIN, ASSIST_TYPE::HP, ASSIST_TYPE::ATK})
        for (int slot = 0; slot < slots; ++slot) units.push_back(GetDeckInUserCharacterData(row, slot));
    return units;
}

// Looks up owned units only, so a supporter's unit costs nothing. An excludeMemberIdx of -1 leaves
// out no slot.
int DeckData::GetTotalCost(ASSIST_TYPE assistType, int excludeMemberIdx) const {
    int cost = 0;
    if (auto* row = RowFor(assistType))
        for (int slot = 0; slot < slots; ++slot)
            if (auto unit = slot == excludeMemberIdx ? nullptr : OwnedUnit((*row)[size_t(slot)]))
                if (auto* master = unit->GetMasterCharacterData()) cost += master->cost;
    return cost;
}

bool DeckData::CheckDeckInUnit(int64_t userCharacterId) const {
    return std::ranges::any_of(std::array{&members, &hpAssist, &atkAssist},
        [&](auto* row) { return std::ranges::find(*row, userCharacterId) != row->end(); });
}

// Gives the first place found, searching the members, then HP, then ATK. When the unit is in none
// of them, the outputs are NONE and -1.
bool DeckData::CheckDeckInUnit(int64_t userCharacterId, ASSIST_TYPE& assistType, int& posIndex) const {
    for (auto row : {ASSIST_TYPE::MAIN, ASSIST_TYPE::HP, ASSIST_TYPE::ATK}) {
        assistType = row;
        posIndex = IndexIn(*RowFor(row), userCharacterId);
        if (posIndex >= 0) return true;
    }
    assistType = ASSIST_TYPE::NONE;
    return false;
}

// Goes through all three rows, without the supporter's unit. The exclusion compares
// unitPersonalId, so it drops every form of that character; an id without a master record excludes
// nothing.
std::vector<int> DeckData::GetCharacters(int excludeMasterId) const {
    auto* excluded = MasterDataManager::GetMasterCharacterData(excludeMasterId);
    std::vector<int> characters;
    for (auto* row : {&members, &hpAssist, &atkAssist})
        for (int64_t id : *row)
            if (auto unit = OwnedUnit(id))
                if (auto* master = unit->GetMasterCharacterData();
                    master && !(excluded && master->unitPersonalId == excluded->unitPersonalId))
                    characters.push_back(master->unitPersonalId);
    return characters;
}

bool DeckData::CheckDeckInSameName(int masterCharacterId, int excludeMasterId) const {
    auto* candidate = MasterDataManager::GetMasterCharacterData(masterCharacterId);
    return candidate && std::ranges::count(GetCharacters(excludeMasterId), candidate->unitPersonalId) > 0;
}

// One owned member is enough, and a supporter's unit does not count as one. Only the members' cost
// is held against the limit, not that of the assist rows.
bool DeckData::CheckDeckValid(int maxCost) const {
    return std::ranges::any_of(members, [](int64_t id) { return OwnedUnit(id) != nullptr; }) &&
           (maxCost < 1 || GetTotalCost(ASSIST_TYPE::MAIN, -1) <= maxCost);
}

// The HP bonus is added once, the ATK bonus for each owned member. Two members with 1000 HP and
// 200 ATK each, with bonuses of 300 HP and 50 ATK, give 2300 HP and 500 ATK.
void DeckData::GetBattleDeckStatus(bool isAssisted, bool isUseSupporter, int& totalHp, int& totalAtk) const {
    totalHp = isAssisted ? GetAssistHp(isUseSupporter) : 0;
    totalAtk = 0;
    const int atkBonus = isAssisted ? GetAssistAtk(isUseSupporter) : 0; // for every member
    for (int64_t id : members)
        if (auto unit = OwnedUnit(id)) {
            const UnitStatus status = unit->GetStatus();
            totalHp += status.hpMax;
            totalAtk += status.atk + atkBonus;
        }
}

int DeckData::GetAssistHp(bool isUseSupporter) const {
    return Assist(
        hpAssist, isUseSupporter, &UnitStatus::hpMax, MasterDataManager::Get()->masterSettingData->assistHpRate);
}
int DeckData::GetAssistAtk(bool isUseSupporter) const {
    return Assist(
        atkAssist, isUseSupporter, &UnitStatus::atk, MasterDataManager::Get()->masterSettingData->assistAtkRate);
}

// In single precision, cut for each unit.
int DeckData::Assist(const Row& row, bool isUseSupporter, int UnitStatus::* value, int perMille) const {
    // Cutting for each unit makes a difference: 1234 HP at 55 per mille is 67.87, cut to 67, so
    // three such units add 201, where a sum cut once would give 203.
    int bonus = 0;
    for (int slot = 0; slot < slots; ++slot)
        if (auto unit = AssistUnit(row, slot, isUseSupporter))
            bonus += int(float(unit->GetStatus().*value) * float(perMille) / 1000.0f);
    return bonus;
}

void DeckData::CopyTo(DeckData& dst, bool isCopyAll) const {
    // The copy is made first, so that dst's own kind and number can still be read before dst is
    // overwritten.
    DeckData copy = *this;
    if (!isCopyAll) {
        copy.deckType = dst.deckType;
        copy.deckNo = dst.deckNo;
    }
    dst = std::move(copy);
}

void DeckData::ChangeDeckCharacter(ASSIST_TYPE assistType, int posIdx, int64_t userCharacterId) {
    ASSIST_TYPE oldRow;
    int oldSlot;
    // Has to come before the write below, after which the unit could be found in its new slot. For
    // 0 it finds nothing, so emptying a slot leaves the others alone.
    const bool isMoved = CheckDeckInUnit(userCharacterId, oldRow, oldSlot);
    // Read before the slot is overwritten, for the swap. For a real row a bad index throws here,
    // with the deck still unchanged.
    auto previous = GetDeckInUserCharacterData(assistType, posIdx);
    if (auto* row = RowFor(assistType)) row->at(size_t(posIdx)) = userCharacterId;
    if (isMoved && !(oldRow == assistType && oldSlot == posIdx)) {
        // Within a row the two change places: 11, 12, 13 with 13 put into slot 0 becomes 13, 12,
        // 11. Coming from another row, the unit leaves a 0 behind and the previous one drops out
        // of the deck.
        const bool isSwap = oldRow == assistType && previous && previous->userCharacterId > 0; // no supporter's unit
        (*RowFor(oldRow))[size_t(oldSlot)] = isSwap ? previous->userCharacterId : 0;
    }
    CheckAndResetLeader();
}

// The leader is a slot, not a unit: after a swap, whoever now stands there leads. Only ids count,
// so a slot kept for the supporter can't lead, and a deck without members gets -1.
void DeckData::CheckAndResetLeader() {
    if (leaderIdx >= 0 && members.at(size_t(leaderIdx)) > 0) return;
    auto first = std::ranges::find_if(members, [](int64_t id) { return id > 0; });
    leaderIdx = first == members.end() ? -1 : int(first - members.begin());
}

DeckListData::DeckListData(const UserDeckListResponse& reply) {
    for (auto& deck : reply.deck_list) {
        // Finds the deck's assist row for a target by kind and number. Null when the reply has
        // none, which leaves that row empty.
        auto assist = [&](int target) {
            auto found = std::ranges::find_if(reply.assist_deck_list, [&](auto& row) {
                return row.assist_target == target && row.deck_type == deck.deck_type && row.deck_no == deck.deck_no;
            });
            return found == reply.assist_deck_list.end() ? nullptr : &*found;
        };
        // In the order of DECK_TYPE from 1, so kind 4 goes to index 3, the quest decks. Decks of
        // other kinds are dropped.
        Decks* const kinds[] = {&normalMatchDeck, &classMatchDeck, &cupMatchDeck, &questDeck};
        if (deck.deck_type >= 1 && deck.deck_type <= 4)
            kinds[deck.deck_type - 1]->push_back(std::make_shared<DeckData>(deck, assist(1), assist(2)));
    }
}

bool DeckListData::CheckDeckInCharacter(int64_t userCharacterId) const {
    return std::ranges::any_of(
        std::array{&normalMatchDeck, &classMatchDeck, &cupMatchDeck, &questDeck}, [&](auto* decks) {
            return std::ranges::any_of(*decks, [&](auto& deck) { return deck->CheckDeckInUnit(userCharacterId); });
        });
}

std::vector<int64_t> DeckListData::GetDeckInUnitList(const std::vector<int64_t>* userCharacterIdList) const {
    std::vector<int64_t> ids;
    if (userCharacterIdList)
        ids = *userCharacterIdList;
    else
        for (auto& unit : UserDataManager::Get()->GetUserCharacterList()) ids.push_back(unit->userCharacterId);
    // Filters a copy, so the caller's list stays as it is and the order is kept.
    std::erase_if(ids, [&](int64_t id) { return !CheckDeckInCharacter(id); });
    return ids;
}

} // namespace Game
