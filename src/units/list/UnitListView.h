#pragma once
#include "engine/ui/ScrollView.h"
#include "server/records/units/DeckData.h"
#include "ui/layout/LongList.h"
#include "units/icon/UnitIcon.h"
#include "units/list/SortController.h"
#include "units/list/UnitListCounter.h"

namespace Game {
struct UnitListPurpose;

// Units to look at or to choose from, in lines of five, with the bar that sorts and filters them:
//
//     _sellUnitListView->_iconCallback = Action(this, [this](const Ref<UnitIcon>& icon) { AddSellList(*icon); });
//     _sellUnitListView->SetInventoryListFromSellUnit(player->GetUserCharacterList());
//
// The small pictures of all units must be among the screen's assets (LoadAllInventoryUnitIcon). Only what can be seen
// has an icon, and the icon shows other units when the list moves: keep its Status, never the icon.
class UnitListView : public Component {
public:
    FIELDS(Component, _scrollView, _content, _unitIconTemplate, _lineContainerTemplate, _sortController,
        _unitListCounter, _iconTagFader, _noItemWindow, _deckPlace)

    struct Unit { // whether it can be seen or not
        UnitIconStatus Status;
        Shared<UserCharacterCardData> data;
        UnitIcon::IconType Type = UnitIcon::IconType::NORMAL;
        UnitIcon::ProtectionTag protectionTag = UnitIcon::ProtectionTag::NONE;
        bool isUnacquired = false; // the album shows it, but the player never had it
    };
    using UnitList = std::vector<Shared<Unit>>;
    using Inventory = std::vector<Shared<UserCharacterCardData>>;

    Action<const Ref<UnitIcon>&> _iconCallback, _iconLongTapCallback;

    // ---- what the list is for. Each call takes the place of all units; sorted and filtered as the player last did it
    // for that purpose.
    void SetInventoryListFromDeckMemberChange(
        const Inventory& inventoryList, const DeckData& deck, ASSIST_TYPE assistType, int selectIdx);
    void SetInventoryListFromUnitTrainingBase(const Inventory& inventoryList);
    void SetInventoryListFromUnitTrainingMaterial(const Inventory& inventoryList, const UnitIconStatus& base);
    void SetInventoryListFromSkillUpBase(const Inventory& inventoryList);
    void SetInventoryListFromSkillUpMaterial(const Inventory& inventoryList, const UnitIconStatus& base);
    void SetInventoryListFromEvolutionBase(const Inventory& inventoryList);
    void SetInventoryListFromSellUnit(const Inventory& inventoryList);
    void SetInventoryListFromPossessionList(const Inventory& inventoryList);
    void SetAlbumList();

    // ---- where several can be chosen: both after each change
    void SetSelectedIndexList(const std::vector<int64_t>& selectedIconList); // their ids, in the order of the choice
    // Marks what can't be chosen: also units of the base's kind, and when the choice is full, all the others.
    void SetProtectionTag(int baseMasterId, bool isMax);

    const UnitIconStatus* GetListUnit(int64_t userCharacterId) const;    // null when it is not in the list
    const UnitList& displayIconList() const { return _displayIconList; } // what the filter leaves, in its order

    UnitListView();
    void OnLateFrame() override { ShowLines(); }

private:
    using Line = std::vector<Ref<UnitIcon>>;

    // ---- in UnitListPurposes.cpp
    void Fill(const Inventory& inventoryList);
    void SetMemberTag(const DeckData& deck, ASSIST_TYPE assistType, int selectIdx);
    void Open(const UnitListPurpose& purpose, const SortController::ToggleElementList& toggles);
    void OnSortChanged();
    void SortExecute();
    void PutMembersFirst();
    void SetUnitListCounter();
    void ShowDeckPlace();

    void ShowLines();
    Ref<SceneObject> MakeLine();
    void ShowUnits(const Line& line, int number);
    void ShowUnit(const Unit& unit, UnitIcon& icon) const;
    void RefreshIcons(); // after a change of what they show

    Ref<ScrollView> _scrollView;
    Ref<SceneObject> _content;
    Shared<Template> _unitIconTemplate, _lineContainerTemplate;
    Ref<SortController> _sortController;
    Ref<UnitListCounter> _unitListCounter; // may be missing
    Ref<CanvasGroup> _iconTagFader;        // the frames around the members of a deck follow its alpha
    Ref<SceneObject> _noItemWindow;
    Ref<SceneObject> _deckPlace; // for which a member is chosen

    const UnitListPurpose* _purpose = nullptr;
    const SortController::ToggleElementList _deckSettingToggleElementList, _unitConsumeToggleElementList;
    UnitList _unitIconList, _displayIconList;
    int _possessionNum = 0;
    static constexpr int nowhere = std::numeric_limits<int>::max();
    int _deckPlaceIdx = nowhere; // where that place stands among the icons
    std::vector<Line> _lines;
    // What is not to be cut are the figures below the faces, and the frame of a chosen unit around them. It ends with
    // the gap below the row, or a list that just fits could be scrolled by that.
    LongList _list{[this] { return MakeLine(); }, [this](size_t line, int number) { ShowUnits(_lines[line], number); },
        8, {.from = 98, .to = 146}};
    UnitIcon::StatusType _upperStatus{}, _underStatus{}; // what the icons show
};

} // namespace Game
