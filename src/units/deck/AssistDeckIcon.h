#pragma once
#include "units/icon/UnitDeckIcon.h"

namespace Game {
enum class ASSIST_TYPE : int;

// The place of a unit that does not fight itself: it shows what the unit adds to the members.
class AssistDeckIcon : public UnitDeckIcon {
public:
    FIELDS(UnitDeckIcon, _hpTitleText, _atkTitleText)

    ASSIST_TYPE assistType{}; // its row
    void RefreshStatus() override;

private:
    Ref<Text> _hpTitleText, _atkTitleText;
};

} // namespace Game
