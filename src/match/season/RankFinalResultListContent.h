#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"
#include "server/records/match/RankingDataResponse.h"

namespace Game {

// A player in the ranking of a season that is over.
class RankFinalResultListContent : public Component {
public:
    FIELDS(Component, _rankNumText, _playerNameText, _pointNumText, _myRankFrame)

    void SetRankingContent(const RankingDataResponse& rankData, bool isMyRank);

private:
    Ref<Text> _rankNumText, _playerNameText, _pointNumText;
    Ref<SceneObject> _myRankFrame;
};

} // namespace Game
