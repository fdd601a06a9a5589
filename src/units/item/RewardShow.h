#pragma once
#include "engine/core/Shared.h"
#include "engine/scene/LayoutFile.h"
#include "server/player/ItemTypeDataResponse.h"

namespace Game {

// Rewards that spring up in their places, one after the other, each with a spark.
class RewardShow : public Component {
public:
    FIELDS(Component, _placeTemplate, _unitIconTemplate, _itemIconTemplate)

    void Add(const std::vector<ItemTypeDataResponse>& rewards); // they wait
    void Open();

private:
    Shared<Template> _placeTemplate, _unitIconTemplate, _itemIconTemplate;
};

} // namespace Game
