#include "units/enhance/TrainingEvolutionCutIn.h"

namespace Game {
CLASS(TrainingEvolutionCutIn)

void TrainingEvolutionCutIn::PlayCutIn(const Shared<Sprite>& charaBeforeSprite, const Shared<Sprite>& charaAfterSprite,
    Sprites itemSpriteList, RARITY rarity) {
    if (charaBeforeSprite) _charaBeforeImage->sprite = charaBeforeSprite;
    if (charaAfterSprite) _charaAfterImage->sprite = charaAfterSprite;
    _rarityIcon->sprite = _raritySprite.at(size_t(rarity));
    Play(std::move(itemSpriteList));
}

} // namespace Game
