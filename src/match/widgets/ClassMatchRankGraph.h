#pragma once
#include "engine/text/Text.h"
#include "server/records/match/ClassMatchData.h"
#include "ui/layout/HorizontalGauge.h"

namespace Game {

// The ladder of ranks with a ribbon on the player's own, and the way to the next class.
class ClassMatchRankGraph : public Component {
public:
    FIELDS(Component, _rankRibbonContainer, _ribbonRankText, _rankRibbonPosition, _pointGroup, _nowRankPointText,
        _nextRankPointText, _nextRankPointGauge, _rankUpGroup, _rankUpWinText)

    void SetRankGraph(const ClassMatchInfoData& info);

private:
    void MoveRibbon(int rank);

    Ref<SceneObject> _rankRibbonContainer;
    Ref<Text> _ribbonRankText, _nowRankPointText, _nextRankPointText, _rankUpWinText;
    std::vector<Ref<SceneObject>> _rankRibbonPosition; // from rank 1
    Ref<SceneObject> _pointGroup, _rankUpGroup;        // in a class, and in the promotion matches
    Ref<HorizontalGauge> _nextRankPointGauge;
};

} // namespace Game
