#pragma once
#include "engine/scene/LayoutFile.h"
#include "shop/gacha/GachaUnit.h"
#include "units/icon/UnitIcon.h"

namespace Game {

// One of the units in the results of a draw.
class GachaResultIconContainer : public Component {
public:
    FIELDS(Component, _unitIconParent, _newIcon, _light, _unitIconPrefab)

    // What is great stands in a light. A tap opens all about the unit, which the player may lock there.
    void SetIcon(const GachaUnit& drawn, bool isGreat, Action<> detailClosed);
    void Appear(float delay); // in seconds

private:
    Ref<SceneObject> _unitIconParent, _newIcon, _light;
    Shared<Template> _unitIconPrefab;
};

} // namespace Game
