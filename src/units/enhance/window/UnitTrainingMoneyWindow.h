#pragma once
#include "engine/text/Text.h"

namespace Game {

// The line with gold: what something costs or brings, and what the player has.
class UnitTrainingMoneyWindow : public Component {
public:
    FIELDS(Component, _additionalMoneyTitleText, _additionalMoneyNumText, _possessionMoneyNumText)

    void SetNeedMoneyMode(bool needMode) { _needMoneyCheck = needMode; } // the player's gold turns red when it is short
    void SetMoney(int additionalMoney, int possessionMoney, bool instant, const std::string& strTitle);

private:
    void ShowCost(int cost);

    Ref<Text> _additionalMoneyTitleText, _additionalMoneyNumText, _possessionMoneyNumText;
    int _dispCostMoney = 0, _dispPossessionMoney = 0;
    bool _needMoneyCheck = false;
};

} // namespace Game
