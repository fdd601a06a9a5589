/*
 * Turns a UnitIconFilter into buttons and lines, and back again. SetFilter has to come first: it
 * keeps both filters and builds the lines, which UpdateListFilter later reads together with the
 * buttons. Rarities and colours are bit masks, the rest are single flags.
 */
#include "units/list/FilterButtonDialog.h"

namespace Game {
CLASS(FilterButtonDialog)

using enum SortController::ToggleElement::TOGGLE_TYPE;

// Ties each flag of the filter to its line. SetFilter and UpdateListFilter both walk this table in
// the same order, which is how a line finds its flag again.
static const struct {
    bool UnitIconFilter::* flag;
    SortController::ToggleElement toggle;
} flags[] = {{&UnitIconFilter::notLvMaxFilter, {"LvMaxを表示しない", FILTER_NOT_LV_MAX, false}},
    {&UnitIconFilter::onlyLvOneFilter, {"Lv1のみ表示", FILTER_ONLY_LV1, false}},
    {&UnitIconFilter::onlyMaterialUnitFilter, {"強化素材のみ表示", FILTER_ONLY_MATERIAL, false}},
    {&UnitIconFilter::notMaterialUnitFilter, {"強化素材を表示しない", FILTER_NOT_MATERIAL, false}}};

void FilterButtonDialog::SetFilter(const UnitIconFilter& filterEnabler, const UnitIconFilter& listFilter) {
    _filterEnabler = filterEnabler;
    _listFilter = listFilter;
    ShowMask(_rarityContainer, _rarityToggleButtonList, filterEnabler.rarityFilter, listFilter.rarityFilter);
    ShowMask(
        _attributeContainer, _attributeToggleButtonList, filterEnabler.attributeFilter, listFilter.attributeFilter);

    auto toggles = std::make_shared<std::vector<SortController::ToggleElement>>();
    for (auto& [flag, toggle] : flags)
        if (filterEnabler.*flag) toggles->emplace_back(toggle).check = listFilter.*flag;
    SetToggleElement(toggles);
}

UnitIconFilter FilterButtonDialog::UpdateListFilter() const {
    // Starts from the old choice, so flags that weren't offered keep their value.
    UnitIconFilter filter = _listFilter;
    filter.rarityFilter = MaskOf(_rarityToggleButtonList);
    filter.attributeFilter = MaskOf(_attributeToggleButtonList);
    // Moves on only at offered flags, since the others have no line.
    auto row = _toggleElementList->begin();
    for (auto& [flag, toggle] : flags)
        if (_filterEnabler.*flag) filter.*flag = (row++)->check;
    return filter;
}

void FilterButtonDialog::ShowMask(const Ref<SceneObject>& container, const Buttons& buttons, int offered, int chosen) {
    container->SetActive(offered != 0);
    for (size_t i = 0; i < buttons.size(); ++i) {
        // Button 0 stands for bit 1: an offer of 6 (binary 110) shows buttons 0 and 1.
        buttons[i]->Object()->Parent()->SetActive(offered >> (i + 1) & 1);
        // Hidden buttons are set too, so MaskOf gives their bits back unchanged.
        buttons[i]->toggle(chosen >> (i + 1) & 1);
    }
}

int FilterButtonDialog::MaskOf(const Buttons& buttons) {
    int mask = 0;
    // Buttons 0 and 2 give 2 | 8 = 10. Bit 0 has no button and is never set.
    for (size_t i = 0; i < buttons.size(); ++i) mask |= int(buttons[i]->toggle()) << (i + 1);
    return mask;
}

} // namespace Game
