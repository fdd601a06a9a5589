/*
 * Shows the sorted and filtered units in lines of five icons. _list has MakeLine build a line and
 * ShowUnits fill it for a line number, and ShowUnit puts one unit into one icon. Choices and tags
 * are written to the Units in _unitIconList, which _displayIconList shares, so a change needs
 * RefreshIcons to be seen.
 */
#include "units/list/UnitListView.h"
#include "engine/input/Input.h"
#include "server/requests/UserDataManager.h"
#include "units/list/UnitIconLineContainer.h"

namespace Game {
CLASS(UnitListView)

static constexpr int LINE_CONTAINER_SLOT_MAX = 5;
static constexpr float SLOT_WIDTH = 140; // in Unit/Line, with the gap

const UnitIconStatus* UnitListView::GetListUnit(int64_t userCharacterId) const {
    for (auto& unit : _unitIconList)
        if (unit->Status.userCharacterId == userCharacterId) return &unit->Status;
    return nullptr;
}

// ---- a choice of several
void UnitListView::SetSelectedIndexList(const std::vector<int64_t>& selectedIconList) {
    for (auto& unit : _unitIconList) {
        const auto chosen = std::ranges::find(selectedIconList, unit->Status.userCharacterId);
        // Counts from 0: with the ids 7, 4, 9 unit 4 gets 1.
        unit->Status.selectedIndex = chosen == selectedIconList.end() ? -1 : int(chosen - selectedIconList.begin());
    }
    RefreshIcons();
}

// The first match counts, so a favourite in a deck shows DECK_IN. MATERIAL_MAX reads
// selectedIndex, so SetSelectedIndexList must have run for the new choice. The list is not sorted
// again here; newly marked units stay where they are.
void UnitListView::SetProtectionTag(int baseMasterId, bool isMax) {
    using enum UnitIcon::ProtectionTag;
    const auto player = UserDataManager::Get();
    for (auto& unit : _unitIconList)
        unit->protectionTag = player->CheckDeckInCharacter(unit->Status.userCharacterId) ? DECK_IN
                              : unit->Status.masterCharacterId == baseMasterId           ? SAME_CARD
                              : unit->data->favorite                                     ? FAVORITE
                              : unit->data->lockUnit                                     ? PROTECT
                              : isMax && unit->Status.selectedIndex < 0                  ? MATERIAL_MAX
                                                                                         : NONE;
    RefreshIcons();
}

// ---- the icons
void UnitListView::RefreshIcons() {
    _list.Refresh();
    ShowLines();
}

// The player has tapped a place of his deck. A second tap there must neither throw out a unit nor put in one that he
// has not seen yet. So the list has the place itself below his finger, wherever it comes to rest in the deck.
void UnitListView::ShowDeckPlace() {
    const Vector2 finger = Input::PointerPosition();
    const float depth = -Input::PointOn(*_content->Parent(), finger).y;
    const float side = Input::PointOn(*Object()->Parent(), finger).x; // from the middle; the list has yet to slide in
    const int line = int(std::floor(depth / _list.RowHeight()));
    // Half a line is 2.5 slots, so a side of 0 gives 2.5 and slot 2, and -300 gives about 0.36 and
    // slot 0. A finger beyond either edge counts for the outermost slot.
    const float column = side / SLOT_WIDTH + LINE_CONTAINER_SLOT_MAX / 2.f;
    const int place = line * LINE_CONTAINER_SLOT_MAX + int(std::clamp(column, 0.f, LINE_CONTAINER_SLOT_MAX - 1.f));
    if (line >= 0 && place < int(_displayIconList.size())) _deckPlaceIdx = place;
    RefreshIcons();
}

void UnitListView::ShowLines() {
    // The deck's place takes a slot of its own, and a started line counts as whole: 10 units fill
    // 2 lines, with the place 3.
    const int count = int(_displayIconList.size()) + (_deckPlaceIdx != nowhere);
    _list.Show(*_content, (count + LINE_CONTAINER_SLOT_MAX - 1) / LINE_CONTAINER_SLOT_MAX);
}

Ref<SceneObject> UnitListView::MakeLine() {
    const auto container = _lineContainerTemplate->Make<UnitIconLineContainer>(_content);
    auto& icons = _lines.emplace_back();
    for (int i = 0; i < LINE_CONTAINER_SLOT_MAX; ++i) {
        const auto icon = _unitIconTemplate->Make<UnitIcon>(container->GetContainer());
        const auto button = icon->Object()->Get<PushZoomButton>();
        // _iconCallback is read at the tap, so it may be set or changed after the lines are made.
        button->onClickAction = Action(this, [this, icon] { _iconCallback(icon); });
        button->onLongTapAction = Action(this, [this, icon] { _iconLongTapCallback(icon); });
        button->SetLongTapEnable(true);
        icon->SetTagAlphaReference(_iconTagFader);
        icons.push_back(icon);
    }
    return container->Object();
}

void UnitListView::ShowUnits(const Line& line, int number) {
    const auto container = line.front()->Object()->Parent();
    // The line may have held the place under its former number. It is hidden first, and shown
    // again only if it belongs here now.
    if (_deckPlace->Parent() == container) _deckPlace->SetActive(false);
    for (size_t i = 0; i < line.size(); ++i) {
        UnitIcon& icon = *line[i];
        const int place = number * LINE_CONTAINER_SLOT_MAX + int(i);
        const bool isDeckPlace = place == _deckPlaceIdx;
        if (isDeckPlace) {
            _deckPlace->SetParent(container, Keep::local);
            _deckPlace->SetSiblingIndex(i);
            _deckPlace->SetActive(true);
        }
        // Units behind the deck's place move up by one: with the place at 7, slot 6 shows unit 6
        // and slot 8 unit 7. nowhere is the largest int, so without a place nothing moves.
        icon.iconIdx = place - (place > _deckPlaceIdx);
        const bool isThere = !isDeckPlace && size_t(icon.iconIdx) < _displayIconList.size();
        icon.Object()->SetActive(isThere);
        if (isThere) ShowUnit(*_displayIconList[size_t(icon.iconIdx)], icon);
    }
}

void UnitListView::ShowUnit(const Unit& unit, UnitIcon& icon) const {
    icon.Status = unit.Status;
    icon.SwitchUnderStatus(_underStatus);
    icon.InitIcon();
    icon.SwitchUpperStatus(_upperStatus);
    icon.SetMemberTag(unit.Type, true);
    icon.SetProtectionTag(unit.protectionTag);
    if (unit.isUnacquired) icon.SetAlbumUnacquiredTag(true);
    icon.SetSelectedIndex(unit.Status.selectedIndex);
}

} // namespace Game
