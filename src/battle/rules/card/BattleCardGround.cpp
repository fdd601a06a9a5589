#include "battle/rules/card/BattleCardGround.h"
#include "engine/draw/Canvas.h"
#include "framework/util/Util.h"

using Kesh::Util;

namespace Game {
CLASS(BattleCardGround)

void BattleCardGround::OnCreated() {
    const auto canvas = Util::GetComponentInParent<Canvas>(Object(), true)->Object();
    for (int no = 1; no <= 5; ++no) {
        const auto ground = groundList.emplace_back(Util::Find(canvas, Format("CardSetBase{0}", no)));
        circleEffectList.push_back(Util::Find(ground, "Guide_effect/Circle_effect"));
        arrowEffectList.push_back(Util::Find(ground, "Guide_effect/Arrow_effect"));
    }
}

// The hand lies above the row. On the way down a drag points along the line from where it began, so that a short flick
// is enough; further down the nearest place counts.
static float DistanceTo(Vector3 place, Vector3 start, Vector3 now, bool hasPassed) {
    if (hasPassed) return std::abs(now.x - place.x);
    if (place.y == start.y) return std::numeric_limits<float>::max(); // no line leads down to it
    const float aim = start.x + (now.y - start.y) * (place.x - start.x) / (place.y - start.y);
    return std::abs(now.x - aim);
}

auto BattleCardGround::GetCardDistance(Vector3 start_position, Vector3 now_position) const
    -> std::vector<CardDistance> {
    const bool hasPassed = now_position.y < groundList.at(0)->WorldPosition().y;
    std::vector<CardDistance> places;
    for (auto& ground : groundList)
        places.push_back(
            {int(places.size()), DistanceTo(ground->WorldPosition(), start_position, now_position, hasPassed)});
    std::ranges::sort(places, {}, [](auto& place) { return std::pair(place.distance, place.cardGroundID); });
    return places;
}

void BattleCardGround::SetEffect(const std::vector<Ref<SceneObject>>& list, bool flag) {
    for (auto& effect : list) {
        effect->Parent()->SetActive(true);
        effect->SetActive(flag);
    }
}

} // namespace Game
