#pragma once
#include "engine/text/Text.h"

namespace Game {

// Says what is worth keeping among units that will not come back. Every question before they go has it.
class UnitWarnings : public Component {
public:
    FIELDS(Component, _rarityWarningText, _lv1WarningText, _evolvedWarningText, _taughtWarningText)

    void Show(const std::vector<int64_t>& selectedUIdList);

private:
    Ref<Text> _rarityWarningText, _lv1WarningText, _evolvedWarningText, _taughtWarningText;
};

} // namespace Game
