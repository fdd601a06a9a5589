#pragma once
#include "engine/scene/SceneObject.h"

namespace Game {

// The player's row of five units as places for a card. It stands anywhere on the canvas with "CardSetBase1" to 5.
class BattleCardGround : public Component {
public:
    struct CardDistance {
        int cardGroundID = 0; // 0 to 4
        float distance = 0;
    };
    // The places by how well a drag points at them, the best one first. Both points are in the world.
    std::vector<CardDistance> GetCardDistance(Vector3 start_position, Vector3 now_position) const;

    // The guides of all places.
    void CircleEffect(bool flag) { SetEffect(circleEffectList, flag); }
    void ArrowEffect(bool flag) { SetEffect(arrowEffectList, flag); }

    void OnCreated() override;

private:
    static void SetEffect(const std::vector<Ref<SceneObject>>& list, bool flag);

    std::vector<Ref<SceneObject>> groundList, circleEffectList, arrowEffectList;
};

} // namespace Game
