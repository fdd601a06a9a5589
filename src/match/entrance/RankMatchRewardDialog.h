#pragma once
#include "engine/text/Text.h"
#include "match/widgets/MatchRewardList.h"
#include "server/records/match/RankingListData.h"
#include "ui/button/PushZoomButton.h"
#include "ui/button/TabBar.h"
#include "ui/dialog/CommonDialogBase.h"

namespace Game {

// The ranking of a season or a cup around the player and at its top, and what can be won there.
class RankMatchRewardDialog : public CommonDialogBase {
public:
    FIELDS(CommonDialogBase, _buttonReturn, _tabs, _rankingListFrame, _rankingListContent, _noRankingText,
        _rewardListFrame, _rewardList, _rewardTitleText, _winRewardCountText, _buttonNextReward, _nextRewardText,
        _rankingListContentTemplate)

    void InitFromClassMatch(); // from what the server said last
    void InitFromCupMatch();
    void OnBegin() override;

private:
    enum Tab { MY_RANKING = 1, TOP_RANKING, REWARDS };
    enum Rewards { REACHING, RANKING, TERMINAL };
    void ShowFirst();
    void ChangeTab(int tab);
    void SetMyRankingList();
    void SetRankingList(const std::vector<RankingDataResponse>& players, const char* whenEmpty);
    void SetRewardList(Rewards kind);
    Rewards NextRewards() const;

    Ref<PushZoomButton> _buttonReturn, _buttonNextReward;
    Ref<TabBar> _tabs;
    Ref<SceneObject> _rankingListFrame, _rankingListContent, _rewardListFrame;
    Ref<Text> _noRankingText, _rewardTitleText, _winRewardCountText, _nextRewardText;
    Ref<MatchRewardList> _rewardList;
    Shared<Template> _rankingListContentTemplate;

    RankingListData _info;
    std::vector<RankingDataResponse> _topRankingList;
    std::vector<TerminalRewardDataResponse> _terminalRewardList; // a cup has none
    int _totalWin = 0, _classId = 0;                             // 0 in a cup
    Rewards _shownRewards = REACHING;
};

} // namespace Game
