/*
 * Makes a line for each toggle and writes every tap straight into the shared list, without waiting
 * for the window to close. Lines are only added, so SetToggleElement is meant for a newly made
 * window.
 */
#include "units/list/ListSettingDialog.h"
#include "ui/sound/SoundUISE.h"
#include "units/list/SortToggleElement.h"

namespace Game {

void ListSettingDialog::OnBegin() {
    _buttonClose->onClickAction = SoundUISE::With(SEID::DECIDE, {this, [this] { CloseWindow(); }});
    ZoomDialog::OnBegin();
}

void ListSettingDialog::SetToggleElement(SortController::ToggleElementList toggleElementList) {
    _toggleElementList = std::move(toggleElementList);
    const size_t count = _toggleElementList ? _toggleElementList->size() : 0;
    _sortToggleLayout->SetActive(count > 0);
    for (size_t i = 0; i < count; ++i) {
        const auto& toggle = _toggleElementList->at(i);
        const auto row = _sortToggleElementPrefab->Make<SortToggleElement>(_sortToggleLayout);
        row->SetElement(toggle.title, toggle.check, Action(this, [this, i](bool check) {
            SoundUISE::PlaySe(check ? SEID::CHOICE : SEID::CANCEL);
            // Finds its toggle by place, so the list must keep its order and length while the
            // window is open.
            _toggleElementList->at(i).check = check;
        }));
    }
}

} // namespace Game
