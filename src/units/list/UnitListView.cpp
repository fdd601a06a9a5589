#include "units/list/UnitListView.h"
#include "engine/input/Input.h"
#include "server/requests/UserDataManager.h"
#include "units/list/UnitIconLineContainer.h"

namespace Game {
CLASS(UnitListView)

static constexpr int LINE_CONTAINER_SLOT_MAX = 5;

const UnitIconStatus* UnitListView::GetListUnit(int64_t userCharacterId) const {
    for (auto& unit : _unitIconList)
        if (unit->Status.userCharacterId == userCharacterId) return &unit->Status;
    return nullptr;
}

// ---- a choice of several
void UnitListView::SetSelectedIndexList(const std::vector<int64_t>& selectedIconList) {
    for (auto& unit : _unitIconList) {
        const auto chosen = std::ranges::find(selectedIconList, unit->Status.userCharacterId);
        unit->Status.selectedIndex = chosen == selectedIconList.end() ? -1 : int(chosen - selectedIconList.begin());
    }
    RefreshIcons();
}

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

// ---- the icons. There are lines for one view; one that leaves it comes back at the other end.
void UnitListView::RefreshIcons() {
    for (auto& line : _lines) line.number = -1;
    ShowLines();
}

// He has tapped a place of his deck, in this column. Who taps on there must not throw out whom he finds there, nor put
// in whom he has not seen yet: the list has the place itself below his finger, and the units around it.
void UnitListView::ShowDeckPlace(int column) {
    const float depth = -Input::PointOn(*_content->Parent(), Input::PointerPosition()).y;
    const int line = int(std::floor(depth / LineHeight()));
    const int place = line * LINE_CONTAINER_SLOT_MAX + column;
    if (line >= 0 && place < int(_displayIconList.size())) _deckPlaceIdx = place;
    RefreshIcons();
}

// No window may end in the middle of the figures below the icons: the lines move a little apart, or together, until the
// last one to be seen shows no figures, or all.
float UnitListView::LineHeight() const {
    constexpr float figuresBegin = 106, figuresEnd = 140;
    const float height = _lines.front().object->Size().y, view = _content->Parent()->Size().y;
    const float whole = std::floor(view / height), last = view - whole * height;
    if (whole < 1 || last < figuresBegin || last > figuresEnd) return height;
    return (view - (last < (figuresBegin + figuresEnd) / 2 ? figuresBegin : figuresEnd)) / whole;
}

void UnitListView::ShowLines() {
    if (_lines.empty()) _lines.push_back(MakeLine());
    const float height = LineHeight(), view = _content->Parent()->Size().y;
    const int count = int(_displayIconList.size()) + (_deckPlaceIdx != nowhere);
    const int all = (count + LINE_CONTAINER_SLOT_MAX - 1) / LINE_CONTAINER_SLOT_MAX;
    _content->SetSizeDelta({0, float(all) * height});
    while (int(_lines.size()) < std::min(all, int(view / height) + 2)) _lines.push_back(MakeLine());

    const int first = std::max(0, int(_content->At().y / height)), lines = int(_lines.size());
    for (int i = 0; i < lines; ++i) {
        Line& line = _lines[size_t(i)];
        const int number = first + ((i - first) % lines + lines) % lines;
        line.object->SetAt({0, -float(number) * height});
        if (std::exchange(line.number, number) == number) continue;
        line.object->SetActive(number < all);
        ShowUnits(line);
    }
}

UnitListView::Line UnitListView::MakeLine() {
    const auto container = _lineContainerTemplate->Make<UnitIconLineContainer>(_content);
    Line line{.object = container->Object()};
    for (int i = 0; i < LINE_CONTAINER_SLOT_MAX; ++i) {
        const auto icon = _unitIconTemplate->Make<UnitIcon>(container->GetContainer());
        const auto button = icon->Object()->Get<PushZoomButton>();
        button->onClickAction = Action(this, [this, icon] { _iconCallback(icon); });
        button->onLongTapAction = Action(this, [this, icon] { _iconLongTapCallback(icon); });
        button->SetLongTapEnable(true);
        icon->SetTagAlphaReference(_iconTagFader);
        line.icons.push_back(icon);
    }
    return line;
}

void UnitListView::ShowUnits(const Line& line) {
    const auto container = line.icons.front()->Object()->Parent();
    if (_deckPlace->Parent() == container) _deckPlace->SetActive(false);
    for (size_t i = 0; i < line.icons.size(); ++i) {
        UnitIcon& icon = *line.icons[i];
        const int place = line.number * LINE_CONTAINER_SLOT_MAX + int(i);
        const bool isDeckPlace = place == _deckPlaceIdx;
        if (isDeckPlace) {
            _deckPlace->SetParent(container, Keep::local);
            _deckPlace->SetSiblingIndex(i);
            _deckPlace->SetActive(true);
        }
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
