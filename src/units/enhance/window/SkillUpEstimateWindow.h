#pragma once
#include "units/enhance/window/SkillUpEstimateSlot.h"
#include "units/enhance/window/UnitTrainingMoneyWindow.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// The skills of a unit with their chances to rise. After the skill up the same window stamps them one by one.
class SkillUpEstimateWindow : public Component {
public:
    FIELDS(Component, _baseUnitIcon, _unitNameText, _lvText, _hpNumText, _atkNumText, _skillSlot, _moneyWindow)

    // In percent, and it can be above 100. An entry in the list for each piece of an item.
    static int GetSkillUpRate(
        int skillId, int skillLv, int masterCharaId, int sameCharaNum, const std::vector<int>& itemList);

    void SetBaseUnit(const UserCharacterCardData& baseUnit, Action<> iconTapCallback); // without one it's a picture
    void RefreshSkillSlot(int sameCharaNum, const std::vector<int>& itemList);         // for what is chosen
    void SetMoney(int costMoney, int possessionMoney, bool instant);

    // The unit is as it was before; there is an entry for each skill that it has.
    void SetSkillUpResult(std::vector<bool> skillUpSuccessList, Action<> completedCallback);
    void SkipSkillUpResult() { _isSkip = true; }

private:
    Routine ShowResult(std::vector<bool> skillUpSuccessList, Action<> completedCallback);

    Ref<UnitIcon> _baseUnitIcon; // may be missing, as all about the unit
    Ref<Text> _unitNameText, _lvText, _hpNumText, _atkNumText;
    std::vector<Ref<SkillUpEstimateSlot>> _skillSlot;
    Ref<UnitTrainingMoneyWindow> _moneyWindow;
    UnitIconStatus _baseUnit;
    bool _isSkip = false;
};

} // namespace Game
