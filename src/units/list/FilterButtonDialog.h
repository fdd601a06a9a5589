#pragma once
#include "ui/button/ToggleFrameButton.h"
#include "units/list/ListSettingDialog.h"

namespace Game {

// Which rarities and colours a list shows, and what else it leaves out. Nothing chosen shows all.
class FilterButtonDialog : public ListSettingDialog {
public:
    FIELDS(
        ListSettingDialog, _rarityContainer, _attributeContainer, _rarityToggleButtonList, _attributeToggleButtonList)

    void SetFilter(const UnitIconFilter& filterEnabler, const UnitIconFilter& listFilter); // what is offered, and is on
    UnitIconFilter UpdateListFilter() const; // with the choices that were offered; the others stay as they were

private:
    using Buttons = std::vector<Ref<ToggleFrameButton>>; // from the bit 1 on; each stands in a place of its own

    static void ShowMask(const Ref<SceneObject>& container, const Buttons& buttons, int offered, int chosen);
    static int MaskOf(const Buttons& buttons);

    Ref<SceneObject> _rarityContainer, _attributeContainer;
    Buttons _rarityToggleButtonList, _attributeToggleButtonList;
    UnitIconFilter _filterEnabler, _listFilter;
};

} // namespace Game
