/*
 * Puts the unit's picture and the logo of the reached rank into the clip, then sends the materials
 * flying.
 */
#include "units/enhance/TrainingComposeCutIn.h"

namespace Game {
CLASS(TrainingComposeCutIn)

void TrainingComposeCutIn::PlayCutIn(const Shared<Sprite>& charaSprite, Sprites itemSpriteList, int successRank) {
    if (charaSprite) _charaImage->sprite = charaSprite;
    // A rank outside the list hides every logo.
    for (int i = 0; i < int(_successLogo.size()); ++i) _successLogo[size_t(i)]->SetActive(i == successRank);
    Play(std::move(itemSpriteList));
}

} // namespace Game
