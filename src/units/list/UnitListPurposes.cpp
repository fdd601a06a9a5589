// What a list of units is for: the order of its units, the marks on them, and what its bar offers.
#include "server/masters/MasterDataManager.h"
#include "server/player/AlbumListData.h"
#include "server/requests/UserDataManager.h"
#include "server/save/UserSaveData.h"
#include "units/list/UnitListView.h"

namespace Game {

using Setting = UserLocalSetting;
using StatusType = UnitIcon::StatusType;
using enum SortType;
using enum SortController::ToggleElement::TOGGLE_TYPE;

static const SortController::SortElementList usualSorts{{"Lv.順", UNIT_LV_NOW}, {"HP順", UNIT_HP}, {"ATK順", UNIT_ATK},
    {"コスト順", UNIT_COST}, {"レアリティ順", UNIT_RARITY}, {"属性順", UNIT_ATTRIBUTE}, {"入手順", UNIT_UNIQUE_ID}};
static const SortController::SortElementList albumSorts{{"Lv.順", UNIT_LV_NOW}, {"HP順", UNIT_HP}, {"ATK順", UNIT_ATK},
    {"コスト順", UNIT_COST}, {"レアリティ順", UNIT_RARITY}, {"属性順", UNIT_ATTRIBUTE}};
// The list sorted by these holds only units with the base's masterCharacterId, so orders by cost,
// rarity and attribute are left out.
static const SortController::SortElementList sameKindSorts{
    {"Lv.順", UNIT_LV_NOW}, {"HP順", UNIT_HP}, {"ATK順", UNIT_ATK}, {"入手順", UNIT_UNIQUE_ID}};

// The first three members point into UserLocalSetting instead of holding values, so Open,
// OnSortChanged and SortExecute serve all purposes with the same code.
struct UnitListPurpose {
    SortType Setting::* sortType; // the player's choices
    bool Setting::* sortOrder;
    UnitIconFilter Setting::* filter;          // null: everything is shown
    std::vector<bool UnitIconFilter::*> flags; // that the filter offers, besides rarity and colour
    // A reference, so the list named must outlive the purpose, as the static lists above do.
    const SortController::SortElementList& sorts = usualSorts;
    bool alwaysShowsCost = false;
    bool isAlbum = false;
};

static constexpr auto notLvMax = &UnitIconFilter::notLvMaxFilter, notMaterial = &UnitIconFilter::notMaterialUnitFilter,
                      onlyMaterial = &UnitIconFilter::onlyMaterialUnitFilter;
static const UnitListPurpose deckMember{.sortType = &Setting::deckSettingSortType,
    .sortOrder = &Setting::deckSettingSortOrder,
    .filter = &Setting::deckSettingUnitFilter,
    .alwaysShowsCost = true};
static const UnitListPurpose trainingBase{&Setting::unitTrainingBaseUnitSortType,
    &Setting::unitTrainingBaseUnitSortOrder, &Setting::unitTrainingBaseUnitFilter, {notLvMax, notMaterial}};
static const UnitListPurpose trainingMaterial{&Setting::unitTrainingMaterialUnitSortType,
    &Setting::unitTrainingMaterialUnitSortOrder, &Setting::unitTrainingMaterialUnitFilter, {onlyMaterial}};
static const UnitListPurpose skillUpBase{&Setting::skillUpBaseUnitSortType, &Setting::skillUpBaseUnitSortOrder,
    &Setting::skillUpBaseUnitFilter, {notMaterial}};
static const UnitListPurpose skillUpMaterial{
    &Setting::skillUpMaterialUnitSortType, &Setting::skillUpMaterialUnitSortOrder, nullptr, {}, sameKindSorts};
static const UnitListPurpose evolutionBase{&Setting::evolutionBaseUnitSortType, &Setting::evolutionBaseUnitSortOrder,
    &Setting::evolutionBaseUnitFilter, {notMaterial}};
static const UnitListPurpose sale{
    &Setting::sellUnitSortType, &Setting::sellUnitSortOrder, &Setting::sellUnitFilter, {}};
static const UnitListPurpose possession{
    &Setting::possessionUnitSortType, &Setting::possessionUnitSortOrder, &Setting::possessionUnitFilter, {notMaterial}};
static const UnitListPurpose album{.sortType = &Setting::albumUnitSortType,
    .sortOrder = &Setting::albumUnitSortOrder,
    .filter = &Setting::albumUnitFilter,
    .sorts = albumSorts,
    .isAlbum = true};

static SortController::ToggleElementList Toggle(
    const char* title, SortController::ToggleElement::TOGGLE_TYPE toggleType) {
    const SortController::ToggleElement toggle{title, toggleType, true};
    return std::make_shared<std::vector<SortController::ToggleElement>>(1, toggle);
}

UnitListView::UnitListView()
    : _deckSettingToggleElementList(Toggle("編成中のメンバーを先頭に配置", SORT_MEMBER_TOP)),
      _unitConsumeToggleElementList(Toggle("選択出来ないメンバーを後方に配置", SORT_NOT_SELECT_BOTTOM)) {}

// ---- for each purpose
void UnitListView::SetInventoryListFromDeckMemberChange(
    const Inventory& inventoryList, const DeckData& deck, ASSIST_TYPE assistType, int selectIdx) {
    Fill(inventoryList);
    SetMemberTag(deck, assistType, selectIdx);
    // deckMember has no flags, so the bar is not told to offer this choice; it is switched on in
    // the saved filter instead. That has to come before Open, which filters with these settings.
    UserSaveData::GetUserLocalSetting().deckSettingUnitFilter.notMaterialUnitFilter = true;
    // ShowDeckPlace must follow Open, since SortExecute clears _deckPlaceIdx and builds the
    // _displayIconList against which the place is checked.
    Open(deckMember, _deckSettingToggleElementList);
    ShowDeckPlace();
}

void UnitListView::SetInventoryListFromUnitTrainingBase(const Inventory& inventoryList) {
    Fill(inventoryList);
    // Marked before Open, because its sort may send marked units to the end of the list.
    for (auto& unit : _unitIconList)
        if (unit->data->IsLevelMax()) unit->protectionTag = UnitIcon::ProtectionTag::LV_MAX;
    Open(trainingBase, _unitConsumeToggleElementList);
}

void UnitListView::SetInventoryListFromUnitTrainingMaterial(
    const Inventory& inventoryList, const UnitIconStatus& base) {
    Fill(inventoryList);
    // The base can't be its own material. Other copies of its card stay, and SetProtectionTag
    // marks them SAME_CARD unless DECK_IN applies first.
    std::erase_if(_unitIconList, [&](auto& unit) { return unit->Status.userCharacterId == base.userCharacterId; });
    SetProtectionTag(base.masterCharacterId, false);
    Open(trainingMaterial, _unitConsumeToggleElementList);
}

void UnitListView::SetInventoryListFromSkillUpBase(const Inventory& inventoryList) {
    Fill(inventoryList);
    for (auto& unit : _unitIconList)
        if (unit->data->IsSkillMax()) unit->protectionTag = UnitIcon::ProtectionTag::SKILL_MAX;
    Open(skillUpBase, _unitConsumeToggleElementList);
}

void UnitListView::SetInventoryListFromSkillUpMaterial(const Inventory& inventoryList, const UnitIconStatus& base) {
    Fill(inventoryList);
    // Keeps only other copies of the base's card: the base itself is known by its userCharacterId,
    // other cards by their masterCharacterId.
    std::erase_if(_unitIconList, [&](auto& unit) {
        return unit->Status.userCharacterId == base.userCharacterId ||
               unit->Status.masterCharacterId != base.masterCharacterId;
    });
    // The units left all share the base's card, so its id would mark each of them SAME_CARD or
    // DECK_IN and hide the marks for favourites and locked units.
    SetProtectionTag(0, false);
    Open(skillUpMaterial, _unitConsumeToggleElementList);
}

void UnitListView::SetInventoryListFromEvolutionBase(const Inventory& inventoryList) {
    Fill(inventoryList);
    for (auto& unit : _unitIconList)
        if (const auto* master = unit->data->GetMasterCharacterData(); !master || master->nextEvolutionId < 1)
            unit->protectionTag = UnitIcon::ProtectionTag::EVOLUTION_DISABLE;
    Open(evolutionBase, _unitConsumeToggleElementList);
}

void UnitListView::SetInventoryListFromSellUnit(const Inventory& inventoryList) {
    Fill(inventoryList);
    SetProtectionTag(0, false);
    Open(sale, _unitConsumeToggleElementList);
}

void UnitListView::SetInventoryListFromPossessionList(const Inventory& inventoryList) {
    Fill(inventoryList);
    Open(possession, nullptr);
}

// Makes an entry for each master card with an albumId of 1 or more, had or not. units and
// isUnacquired grow together: with albumIds 3, 0 and 5 the second card is skipped, and both lists
// get entries 0 and 1.
void UnitListView::SetAlbumList() {
    const auto& met = UserDataManager::Get()->albumListData->albumList;
    Inventory units;
    std::vector<bool> isUnacquired;
    for (auto& master : MasterDataManager::Get()->masterCharacterListData->cardList) {
        if (master.albumId < 1) continue;
        const auto row = std::ranges::find(met, master.unitMasterId, &CharacterAlbumList::character_card_id);
        isUnacquired.push_back(row == met.end());
        units.push_back(UserCharacterCardData::GetAlbumDummyData(master, row == met.end() ? nullptr : &*row));
    }
    Fill(units);
    // Pairs by position, which holds only while _unitIconList is in the order Fill gave it, so
    // this comes before Open sorts.
    for (size_t i = 0; i < isUnacquired.size(); ++i) _unitIconList[i]->isUnacquired = isUnacquired[i];
    Open(album, nullptr);
}

// Makes new Units, so no tag from the last purpose is left. Entries must not be null.
// _displayIconList keeps the previous units until SortExecute replaces it.
void UnitListView::Fill(const Inventory& inventoryList) {
    _unitIconList.clear();
    for (auto& data : inventoryList) {
        auto unit = std::make_shared<Unit>();
        unit->Status.SetStatus(*data);
        unit->data = data;
        _unitIconList.push_back(std::move(unit));
    }
    // Taken before a caller erases units: with 50 units and the base removed, the counter still
    // says 50, and adds 49 in brackets even when nothing is filtered out.
    _possessionNum = int(inventoryList.size());
}

// Each row of a deck has a limit of its own, and a character stands only once in all of them.
void UnitListView::SetMemberTag(const DeckData& deck, ASSIST_TYPE assistType, int selectIdx) {
    using enum UnitIcon::IconType;
    const int limit = UserDataManager::Get()->userInfoData->userDeckCost;
    const int rest = deck.GetTotalCost(assistType, selectIdx);
    const auto replaced = deck.GetDeckInUserCharacterData(assistType, selectIdx);
    const auto characters = deck.GetCharacters(replaced ? replaced->unitMasterId : 0);
    for (auto& unit : _unitIconList) {
        // With a limit of 100 and a rest of 90, a unit of cost 10 fits and one of 11 does not.
        const bool isTooCostly = rest + unit->Status.cost > limit;
        ASSIST_TYPE row;
        int slot;
        if (deck.CheckDeckInUnit(unit->Status.userCharacterId, row, slot)) {
            const bool isLeader = row == ASSIST_TYPE::MAIN && slot == deck.leaderIdx;
            const bool isSelected = row == assistType && slot == selectIdx;
            // Cost is held only against a member from another row. That test comes first, so the
            // leader of MAIN shows MEMBER_COST_OVER, not LEADER, when it is too costly for the
            // assist row being edited.
            unit->Type = row != assistType && isTooCostly ? MEMBER_COST_OVER
                         : isSelected && isLeader         ? SELECTED_LEADER
                         : isSelected                     ? SELECTED_MEMBER
                         : isLeader                       ? LEADER
                                                          : MEMBER;
        } else {
            const auto* master = unit->Status.GetMasterCharacterData();
            // Compared by unitPersonalId, so a different card that shares it counts too. SAME_NAME
            // then goes before COST_OVER.
            const bool isKnown = master && std::ranges::count(characters, master->unitPersonalId) > 0;
            unit->Type = isKnown ? SAME_NAME : isTooCostly ? COST_OVER : EMPTY;
        }
    }
}

// ---- the order
void UnitListView::Open(const UnitListPurpose& purpose, const SortController::ToggleElementList& toggles) {
    // The purposes are static, so the pointer stays good. Later sorts started from the bar go by
    // it too.
    _purpose = &purpose;
    auto& setting = UserSaveData::GetUserLocalSetting();
    UnitIconFilter offered{
        .rarityFilter = UnitIconFilter::RARITY_ALL, .attributeFilter = UnitIconFilter::ATTRIBUTE_ALL};
    for (auto flag : purpose.flags) offered.*flag = true;
    _sortController->SetSortElementList(purpose.sorts, setting.*purpose.sortType, setting.*purpose.sortOrder);
    _sortController->SetToggleElementList(toggles);
    // The bar gets the address of the saved filter, not a copy. So OnSortChanged writes back only
    // the type and the order, and SortExecute reads the filter from the settings.
    _sortController->SetFilter(offered, purpose.filter ? &(setting.*purpose.filter) : nullptr);
    _sortController->sortChangedCallback = {this, &UnitListView::OnSortChanged};
    SortExecute();
}

void UnitListView::OnSortChanged() {
    auto& setting = UserSaveData::GetUserLocalSetting();
    setting.*_purpose->sortType = _sortController->currentSortType();
    setting.*_purpose->sortOrder = _sortController->sortOrder();
    SortExecute();
}

void UnitListView::SortExecute() {
    // A place found for the old order means nothing in the new one; only ShowDeckPlace sets it
    // again.
    _deckPlaceIdx = nowhere;
    const SortType type = _sortController->currentSortType();
    UnitIconBase::SortByStatusTypeList(
        _unitIconList, _sortController->sortOrder(), {type, UNIT_ALBUM_ID, UNIT_SPEC_ID, UNIT_UNIQUE_ID});
    if (_sortController->CheckSortToggleElement(SORT_MEMBER_TOP)) PutMembersFirst();
    if (_sortController->CheckSortToggleElement(SORT_NOT_SELECT_BOTTOM)) {
        const auto isProtected = [](auto& unit) { return unit->protectionTag != UnitIcon::ProtectionTag::NONE; };
        UnitList last;
        // Copied, not moved, because erase_if still looks into each pointer. Both parts keep their
        // order: A, B, C, D with B and D marked becomes A, C, B, D.
        std::ranges::copy_if(_unitIconList, std::back_inserter(last), isProtected);
        std::erase_if(_unitIconList, isProtected);
        std::ranges::move(last, std::back_inserter(_unitIconList));
    }

    // Both lists point to the same Units, so tags set later through _unitIconList also reach the
    // icons. Filtered units leave only the copy, and are there again when the filter is loosened.
    _displayIconList = _unitIconList;
    if (_purpose->filter) {
        const UnitIconFilter& filter = UserSaveData::GetUserLocalSetting().*_purpose->filter;
        std::erase_if(_displayIconList, [&](auto& unit) { return !filter.checkIconStatus(unit->Status); });
    }
    _upperStatus = _purpose->alwaysShowsCost || type == UNIT_COST ? StatusType::COST : StatusType::RARITY;
    _underStatus = type == UNIT_HP ? StatusType::HP_MAX : type == UNIT_ATK ? StatusType::ATK : StatusType::LV_NOW;
    SetUnitListCounter();
    _noItemWindow->SetActive(_displayIconList.empty());
    _scrollView->SetVerticalPosition(1);
    RefreshIcons();
}

void UnitListView::PutMembersFirst() {
    const auto deck = UserDataManager::Get()->GetCurrentDeck();
    if (!deck) return;
    // place is the end of the part already in order. Each member found behind it is rotated there,
    // and the units between move back by one. With D B A C and the ids A, 0, B: A gives A D B C, 0
    // matches nothing, B gives A B D C.
    auto place = _unitIconList.begin();
    for (auto* row : {&deck->members, &deck->hpAssist, &deck->atkAssist})
        for (const int64_t id : *row) {
            const auto found = std::find_if(
                place, _unitIconList.end(), [id](auto& unit) { return id > 0 && unit->Status.userCharacterId == id; });
            if (found != _unitIconList.end()) std::rotate(place++, found, found + 1);
        }
}

void UnitListView::SetUnitListCounter() {
    if (!_unitListCounter) return;
    const int shown = int(_displayIconList.size());
    if (_purpose->isAlbum) {
        const auto met = [](const UnitList& units) {
            return int(std::ranges::count(units, false, [](auto& unit) { return unit->isUnacquired; }));
        };
        _unitListCounter->SetCounterType(UnitListCounter::COUNTER_TYPE::ALBUM);
        _unitListCounter->SetPossessionCount(met(_unitIconList), int(_unitIconList.size()));
        _unitListCounter->SetFilteredCount(met(_displayIconList), shown);
    } else {
        _unitListCounter->SetPossessionCount(
            _possessionNum, UserDataManager::Get()->userInfoData->GetCharacterBoxTotal());
        _unitListCounter->SetFilteredCount(shown);
    }
    // For the album _possessionNum counts all entries, had or not, so the filtered count appears
    // there too only when the filter takes something away.
    _unitListCounter->SetFilteredCountEnable(shown != _possessionNum);
}

} // namespace Game
