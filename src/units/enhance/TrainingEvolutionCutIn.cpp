/*
 * Fills the clip with the unit before and after its evolution and with the rarity marks of both,
 * then sends the materials flying.
 */
#include "units/enhance/TrainingEvolutionCutIn.h"
#include "engine/data/AtOrFirst.h"

namespace Game {
CLASS(TrainingEvolutionCutIn)

void TrainingEvolutionCutIn::PlayCutIn(const Shared<Sprite>& charaBeforeSprite, const Shared<Sprite>& charaAfterSprite,
    Sprites itemSpriteList, RARITY rarity) {
    if (charaBeforeSprite) _charaBeforeImage->sprite = charaBeforeSprite;
    if (charaAfterSprite) _charaAfterImage->sprite = charaAfterSprite;
    // One rarity picks both marks, so the two lists must be kept in the same order.
    const auto &before = AtOrFirst(_rarityBeforeSprite, int(rarity)),
               &after = AtOrFirst(_rarityAfterSprite, int(rarity));
    _rarityBeforeIcon->sprite = before;
    _rarityBeforeIcon->Object()->SetActive(before != after); // the lower ones keep their mark
    _rarityAfterIcon->sprite = after;
    Play(std::move(itemSpriteList));
}

} // namespace Game
