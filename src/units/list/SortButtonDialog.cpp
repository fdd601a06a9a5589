/*
 * Makes a button for each way to sort and keeps the chosen one. Every choice goes through Choose,
 * the first one too, so the kept type and the frames change together.
 */
#include "units/list/SortButtonDialog.h"
#include "ui/sound/SoundUISE.h"
#include "units/list/SortButtonElement.h"

namespace Game {
CLASS(SortButtonDialog)

void SortButtonDialog::SetSortButtonElement(
    const SortController::SortElementList& sortElementList, SortType selectTypeId) {
    for (auto& [name, typeId] : sortElementList) {
        const auto button = _sortButtonElementPrefab->Make<SortButtonElement>(_sortButtonLayout);
        button->SetElement(
            name, typeId, SoundUISE::With(SEID::CHOICE, {this, [this, typeId = typeId] { Choose(typeId); }}));
        _buttons.push_back(button);
    }
    // Comes after the loop, as Choose can only mark buttons that are in _buttons.
    Choose(selectTypeId);
}

void SortButtonDialog::Choose(SortType typeId) {
    _currentTypeId = typeId;
    for (auto& button : _buttons) button->SetFocusFromTypeId(typeId);
}

} // namespace Game
