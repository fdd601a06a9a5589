#pragma once
#include "engine/text/Text.h"
#include "match/season/FinalRanking.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/CommonDialogBase.h"
#include "units/item/RewardShow.h"

namespace Game {

// Where the player stood at the end, and what that has brought.
class RankFinalResultRewardDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _titleText, _rankText, _classText, _rewards, _buttonOk)

    void SetReward(const FinalRanking& ranking);
    void OnBegin() override;

protected:
    void OnOpened() override;

private:
    Ref<Text> _titleText, _rankText, _classText;
    Ref<RewardShow> _rewards;
    Ref<PushZoomButton> _buttonOk;
};

} // namespace Game
