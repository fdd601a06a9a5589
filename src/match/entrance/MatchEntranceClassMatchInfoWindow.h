#pragma once
#include "match/widgets/ClassMatchRankGraph.h"
#include "match/widgets/ClassMatchRankGroupList.h"
#include "match/widgets/ClassMatchTopRankInfo.h"

namespace Game {

// Where the player stands in a season.
class MatchEntranceClassMatchInfoWindow : public Component {
public:
    FIELDS(Component, _rankGraph, _rankGroupList, _topRankInfo, _nowRankNumText, _remainingTimeText)

    void SetMatchInfo(const ClassMatchData& match);
    void OnFrame() override;

private:
    Ref<ClassMatchRankGraph> _rankGraph;
    Ref<ClassMatchRankGroupList> _rankGroupList;
    Ref<ClassMatchTopRankInfo> _topRankInfo; // in its place, for the highest rank
    Ref<Text> _nowRankNumText, _remainingTimeText;
    Clock::Time _end;
};

} // namespace Game
