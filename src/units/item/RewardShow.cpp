/*
 * Makes a place for each reward and puts its icon under the place's "Reward" object, which Open
 * later switches on.
 */
#include "units/item/RewardShow.h"
#include "engine/motion/Tween.h"
#include "units/item/RewardIcon.h"

namespace Game {
CLASS(RewardShow)

void RewardShow::Add(const std::vector<ItemTypeDataResponse>& rewards) {
    const RewardIcon icons{_itemIconTemplate, _unitIconTemplate};
    for (auto& reward : rewards) icons.Add(reward, _placeTemplate->Make(Object())->Find("Reward"));
}

void RewardShow::Open() {
    constexpr float apart = 0.08f;
    for (size_t i = 0; i < Object()->ChildCount(); ++i) {
        const auto reward = Object()->Child(i)->Find("Reward");
        // Each waits 0.08 longer than the one before: the third starts after 0.16.
        Tween::Delay(reward, apart * float(i), [reward] { reward->SetActive(true); });
    }
}

} // namespace Game
