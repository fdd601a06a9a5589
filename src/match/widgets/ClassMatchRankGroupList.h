#pragma once
#include "engine/text/Text.h"

namespace Game {

// The classes of a rank: what they take, which are passed, and the player's own.
class ClassMatchRankGroupList : public Component {
public:
    FIELDS(Component, _nowRankTitleText, _groupContents)

    void SetGroupList(int rank, int group);

private:
    Ref<Text> _nowRankTitleText;
    std::vector<Ref<SceneObject>> _groupContents; // from the promotion matches down
};

} // namespace Game
