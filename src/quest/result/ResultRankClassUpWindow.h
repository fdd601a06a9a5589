#pragma once
#include "engine/text/Text.h"
#include "quest/result/QuestResultData.h"

namespace Game {

// A higher class within the rank.
class ResultRankClassUpWindow : public Component {
public:
    FIELDS(Component, _currentRankText, _beforeClassText, _afterClassText)

    void SetResult(const QuestResultData& resultData);

private:
    Ref<Text> _currentRankText, _beforeClassText, _afterClassText;
};

} // namespace Game
