#pragma once
#include "engine/scene/LayoutFile.h"
#include "ui/dialog/CommonConfirmDialog.h"
#include "units/enhance/window/UnitWarnings.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// Asks whether units may go that will not come back. It shows all of them, and warns of those that are worth keeping.
class UnitConsumeDialog : public CommonConfirmDialog {
public:
    FIELDS(CommonConfirmDialog, _iconContainer, _unitIconPrefab, _warnings)

    Action<const Ref<UnitIcon>&> _unitLongTapCallback; // set before the units

protected:
    void ShowUnits(const std::vector<int64_t>& selectedUIdList); // in place of what was shown

    Ref<SceneObject> _iconContainer;

private:
    Shared<Template> _unitIconPrefab;
    Ref<UnitWarnings> _warnings;
};

} // namespace Game
