#pragma once
#include "engine/text/Text.h"
#include "server/records/match/CupMatchData.h"

namespace Game {

// The rules of a cup, its stage, and how the player has done.
class MatchEntranceCupMatchInfoWindow : public Component {
public:
    FIELDS(Component, _beforeNoCountObj, _countObj, _nowRankNumText, _pointNumText, _battleCountNumText, _ruleTitleText,
        _matchRuleText, _remainingTimeText)

    void SetMatchInfo(const CupMatchData& match);
    void OnFrame() override;

private:
    void ShowTime();

    Ref<SceneObject> _beforeNoCountObj, _countObj; // before places count, and from then on
    Ref<Text> _nowRankNumText, _pointNumText, _battleCountNumText, _ruleTitleText, _matchRuleText, _remainingTimeText;
    CupMatchData _match;
    Clock::Time _end; // of its stage
};

} // namespace Game
