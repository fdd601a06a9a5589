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

    // -1 where it goes without saying: of a single unit, and of a title, which nobody has twice.
    static int ShownNumber(ITEM_TYPE type, int number) {
        return type == ITEM_TYPE::USER_TITLE || (type == ITEM_TYPE::CHARACTER && number == 1) ? -1 : number;
    }
};

} // namespace Game
