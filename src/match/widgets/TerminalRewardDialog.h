#pragma once
#include "match/widgets/MatchRewardList.h"
#include "ui/button/PushZoomButton.h"
#include "ui/dialog/CommonDialogBase.h"

namespace Game {

// What the end of the season brings in each class.
class TerminalRewardDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _rewardList, _buttonClose)

    void SetRewardList(const std::vector<TerminalRewardDataResponse>& classes, int classId);
    void OnBegin() override;

private:
    Ref<MatchRewardList> _rewardList;
    Ref<PushZoomButton> _buttonClose;
};

} // namespace Game
