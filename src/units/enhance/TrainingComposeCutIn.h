#pragma once
#include "units/enhance/TrainingCutIn.h"

namespace Game {

// A training: it went well, very well, or better than that.
class TrainingComposeCutIn : public TrainingCutIn {
public:
    FIELDS(TrainingCutIn, _charaImage, _successLogo)

    TrainingComposeCutIn() : TrainingCutIn(240) {}
    void PlayCutIn(const Shared<Sprite>& charaSprite, Sprites itemSpriteList, int successRank);

private:
    Ref<Image> _charaImage;
    std::vector<Ref<SceneObject>> _successLogo; // by the rank
};

} // namespace Game
