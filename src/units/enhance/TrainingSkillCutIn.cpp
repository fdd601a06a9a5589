/*
 * Puts the unit's picture, if there is one, into the clip and sends the materials flying.
 */
#include "units/enhance/TrainingSkillCutIn.h"

namespace Game {
CLASS(TrainingSkillCutIn)

void TrainingSkillCutIn::PlayCutIn(const Shared<Sprite>& charaSprite, Sprites itemSpriteList) {
    if (charaSprite) _charaImage->sprite = charaSprite;
    Play(std::move(itemSpriteList));
}

} // namespace Game
