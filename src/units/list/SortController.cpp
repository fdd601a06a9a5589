/*
 * Keeps how a list is sorted and filtered, shows it on the bar and calls sortChangedCallback after
 * a change. The order turns at once, while the two windows hand over their choice when they close.
 * Both then end in Closed, which tells the list and gives the bar its touches back.
 */
#include "units/list/SortController.h"
#include "app/scene/HomeSceneBase.h"
#include "engine/draw/CanvasGroup.h"
#include "ui/sound/SoundUISE.h"
#include "units/list/FilterButtonDialog.h"
#include "units/list/SortButtonDialog.h"

namespace Game {
CLASS(SortController)

void SortController::OnBegin() {
    _buttonSortOrder->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &SortController::TurnOrder});
    _buttonSortType->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &SortController::OpenSortDialog});
    _buttonFilter->onClickAction = SoundUISE::With(SEID::DECIDE, {this, &SortController::OpenFilterDialog});
    // Brings the filter button in line with what was set before this.
    SetFilter(_filterEnabler, _listFilter);
}

void SortController::SetSortElementList(SortElementList sortElementList, SortType sortType, bool order) {
    _sortElementList = std::move(sortElementList);
    _currentSortType = sortType;
    _sortOrder = order;
    ShowChoice();
}

void SortController::SetFilter(const std::optional<UnitIconFilter>& filterEnabler, UnitIconFilter* listFilter) {
    _filterEnabler = filterEnabler;
    _listFilter = listFilter;
    // OpenFilterDialog reads both without asking, so the button may only show when both are there.
    _buttonFilter->Object()->SetActive(_filterEnabler && _listFilter);
}

// False as well when there are no toggles or none of this type.
bool SortController::CheckSortToggleElement(ToggleElement::TOGGLE_TYPE toggleType) const {
    return _toggleElementList && std::ranges::any_of(*_toggleElementList, [&](const ToggleElement& toggle) {
        return toggle.toggleType == toggleType && toggle.check;
    });
}

void SortController::ShowChoice() {
    _sortOrderUpIcon->SetActive(_sortOrder);
    _sortOrderDownIcon->SetActive(!_sortOrder);
    const auto chosen = std::ranges::find(_sortElementList, _currentSortType, &SortElement::typeId);
    // A type that isn't among the elements leaves the label empty.
    _sortTypeLabel->text = chosen == _sortElementList.end() ? "" : chosen->name;
}

void SortController::TurnOrder() {
    _sortOrder = !_sortOrder;
    ShowChoice();
    // Called last, so that the list already reads the new order.
    sortChangedCallback();
}

// ---- the windows
static Vector2 MiddleOf(const Ref<PushAnimationButtonBase>& button) {
    return button->Object()->ToWorld(button->Object()->Rectangle().Center());
}

void SortController::SetRaycastBlock(bool enable) {
    Object()->GetOrAdd<CanvasGroup>()->takesInput = enable;
}

void SortController::Closed() {
    ShowChoice();
    sortChangedCallback();
    SetRaycastBlock(true);
}

void SortController::OpenSortDialog() {
    // Keeps the bar from opening a second window while this one is open; Closed undoes it.
    SetRaycastBlock(false);
    const auto dialog = HomeSceneBase::MakeDialog<SortButtonDialog>(_sortButtonDialogPrefab);
    dialog->SetSortButtonElement(_sortElementList, _currentSortType);
    // The window gets the same shared list, so its toggles are already changed when it closes and
    // only the type is left to fetch.
    dialog->SetToggleElement(_toggleElementList);
    // The window opens out of the middle of the button that was tapped.
    dialog->OpenWindow(MiddleOf(_buttonSortType), Action(this, [this, dialog] {
        _currentSortType = dialog->currentTypeId();
        Closed();
    }));
}

void SortController::OpenFilterDialog() {
    SetRaycastBlock(false);
    const auto dialog = HomeSceneBase::MakeDialog<FilterButtonDialog>(_filterButtonDialogPrefab);
    dialog->SetFilter(*_filterEnabler, *_listFilter);
    // The choice is written into the player's setting before Closed runs, so the callback filters
    // by the new values.
    dialog->OpenWindow(MiddleOf(_buttonFilter), Action(this, [this, dialog] {
        *_listFilter = dialog->UpdateListFilter();
        Closed();
    }));
}

} // namespace Game
