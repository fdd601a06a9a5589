#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

namespace Game {

// How many things wait behind a button; not to be seen when there are none.
class InfomationBadge : public Component {
public:
    FIELDS(Component, _badgeText)

    void SetBadgeNumber(int num);

private:
    Ref<Text> _badgeText;
};

} // namespace Game
