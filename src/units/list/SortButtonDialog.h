#pragma once
#include "units/list/ListSettingDialog.h"

namespace Game {
class SortButtonElement;

// By what a list is sorted. The choice counts when the window closes.
class SortButtonDialog : public ListSettingDialog {
public:
    FIELDS(ListSettingDialog, _sortButtonLayout, _sortButtonElementPrefab)

    void SetSortButtonElement(const SortController::SortElementList& sortElementList, SortType selectTypeId);
    SortType currentTypeId() const { return _currentTypeId; }

private:
    void Choose(SortType typeId);

    Ref<SceneObject> _sortButtonLayout;
    Shared<Template> _sortButtonElementPrefab;
    std::vector<Ref<SortButtonElement>> _buttons;
    SortType _currentTypeId = SortType::NONE;
};

} // namespace Game
