#pragma once
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "quest/result/QuestResultData.h"

namespace Game {

// How the promotion matches stand: three of five must be won.
class ResultRankPromotionWindow : public Component {
public:
    FIELDS(Component, _currentRankText, _winCountText, _nextWinText, _matchMarks, _winSprite)

    void SetResult(const QuestResultData& resultData);

private:
    Ref<Text> _currentRankText, _winCountText, _nextWinText;
    std::vector<Ref<Image>> _matchMarks; // one a match
    Shared<Sprite> _winSprite;
};

} // namespace Game
