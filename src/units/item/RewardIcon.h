#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/LayoutFile.h"
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

// The icon of a reward, whatever it is. A tap tells all about it. The screen has the small pictures of units among its
// assets.
struct RewardIcon {
    Shared<Template> itemIcon, unitIcon;

    // With its number, unless that is negative. An unknown kind has no icon.
    void Add(const ItemTypeDataResponse& reward, const Ref<SceneObject>& parent) const;
};

} // namespace Game
