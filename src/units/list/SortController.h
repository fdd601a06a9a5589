#pragma once
#include "engine/scene/LayoutFile.h"
#include "engine/text/Text.h"
#include "server/records/units/SortType.h"
#include "server/records/units/UnitIconFilter.h"
#include "ui/button/PushAnimationButtonBase.h"

namespace Game {

// The bar above a list of units. It keeps the player's choices, and lets them be changed in two windows; the list does
// the sorting, now and after each change:
//
//     _sortController->SetSortElementList({{"HP順", SortType::UNIT_HP}, {"ATK順", SortType::UNIT_ATK}}, type, order);
//     _sortController->sortChangedCallback = {this, &SupporterListWindow::OnSortChanged};
class SortController : public Component {
public:
    FIELDS(Component, _sortTypeLabel, _sortOrderUpIcon, _sortOrderDownIcon, _buttonFilter, _buttonSortType,
        _buttonSortOrder, _sortButtonDialogPrefab, _filterButtonDialogPrefab)

    struct SortElement {
        using SortType = Game::SortType;
        std::string name;
        SortType typeId;
    };
    struct ToggleElement {
        enum class TOGGLE_TYPE : int {
            SORT_MEMBER_TOP,
            SORT_NOT_SELECT_BOTTOM,
            SORT_FRIEND_TOP,
            FILTER_NOT_LV_MAX,
            FILTER_ONLY_LV1,
            FILTER_ONLY_MATERIAL,
            FILTER_NOT_MATERIAL,
            FILTER_NOT_PROTECTED
        };
        std::string title;
        TOGGLE_TYPE toggleType;
        bool check;
    };
    using SortElementList = std::vector<SortElement>;
    using ToggleElementList = Shared<std::vector<ToggleElement>>; // the list's own, which the windows change

    Action<> sortChangedCallback;

    void SetSortElementList(SortElementList sortElementList, SortType sortType, bool order); // order: ascending
    void SetToggleElementList(ToggleElementList toggleElementList) {
        _toggleElementList = std::move(toggleElementList);
    }
    // What the player can filter by, and where the choice is kept. Without either there is no such button.
    void SetFilter(const std::optional<UnitIconFilter>& filterEnabler, UnitIconFilter* listFilter);

    SortType currentSortType() const { return _currentSortType; }
    bool sortOrder() const { return _sortOrder; }
    bool CheckSortToggleElement(ToggleElement::TOGGLE_TYPE toggleType) const;

    void OnBegin() override;

private:
    void ShowChoice();
    void TurnOrder();
    void OpenSortDialog();
    void OpenFilterDialog();
    void Closed();
    void SetRaycastBlock(bool enable); // false: takes no touches

    Ref<Text> _sortTypeLabel;
    Ref<SceneObject> _sortOrderUpIcon, _sortOrderDownIcon;
    Ref<PushAnimationButtonBase> _buttonFilter, _buttonSortType, _buttonSortOrder;
    Shared<Template> _sortButtonDialogPrefab, _filterButtonDialogPrefab;

    SortElementList _sortElementList;
    ToggleElementList _toggleElementList;
    SortType _currentSortType = SortType::NONE;
    bool _sortOrder = true;
    std::optional<UnitIconFilter> _filterEnabler;
    UnitIconFilter* _listFilter = nullptr; // one of the player's settings, which outlive all screens
};

} // namespace Game
