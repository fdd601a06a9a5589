#pragma once
#include "server/records/match/RankingDataResponse.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// A player in a ranking.
class RankingListContent : public Component {
public:
    FIELDS(
        Component, _unitIcon, _playerTitleText, _playerNameText, _lvNumText, _pointNumText, _rankNumText, _myRankFrame)

    void SetRankingContent(const RankingDataResponse& rankData, bool isMyRank);
    void SetOutOfRankingMyContent(); // the player, with a class in place of a rank

private:
    Ref<UnitIcon> _unitIcon;
    Ref<Text> _playerTitleText, _playerNameText, _lvNumText, _pointNumText, _rankNumText;
    Ref<SceneObject> _myRankFrame;
};

} // namespace Game
