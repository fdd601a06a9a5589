#pragma once
#include "match/widgets/ClassMatchRankGraph.h"
#include "match/widgets/ClassMatchRankGroupList.h"
#include "quest/result/QuestResultData.h"
#include "ui/button/PushZoomButton.h"
#include "units/item/WinRewardContent.h"

namespace Game {

// Where the player stands after a rise, and what waits there at the end of the season.
class ResultRankWindow : public Component {
public:
    FIELDS(Component, _rankGraph, _rankGroupList, _rewardContents, _buttonRewardList, _rewardListDialogTemplate)

    void SetResult(const QuestResultData& resultData);

private:
    void SetRewardList(const std::vector<TerminalRewardDataResponse>& rewards, int classId);
    void OpenRewardDialog(const std::vector<TerminalRewardDataResponse>& rewards, int classId); // of all classes

    Ref<ClassMatchRankGraph> _rankGraph;
    Ref<ClassMatchRankGroupList> _rankGroupList;
    std::vector<Ref<WinRewardContent>> _rewardContents;
    Ref<PushZoomButton> _buttonRewardList;
    Shared<Template> _rewardListDialogTemplate;
};

} // namespace Game
