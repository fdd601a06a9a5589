#pragma once
#include "units/enhance/TrainingCutIn.h"

namespace Game {

// A skill up. Whether it helped is told after it.
class TrainingSkillCutIn : public TrainingCutIn {
public:
    FIELDS(TrainingCutIn, _charaImage)

    TrainingSkillCutIn() : TrainingCutIn(270) {}
    void PlayCutIn(const Shared<Sprite>& charaSprite, Sprites itemSpriteList);
    bool IsNext() const { return HasReached(320); } // the result may follow

private:
    Ref<Image> _charaImage;
};

} // namespace Game
