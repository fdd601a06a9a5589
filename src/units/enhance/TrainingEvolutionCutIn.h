#pragma once
#include "units/enhance/TrainingCutIn.h"

namespace Game {
enum class RARITY : int;

// An evolution: the unit turns into light, and out of it comes what it has become.
class TrainingEvolutionCutIn : public TrainingCutIn {
public:
    FIELDS(TrainingCutIn, _charaBeforeImage, _charaAfterImage, _rarityBeforeIcon, _rarityAfterIcon, _rarityBeforeSprite,
        _rarityAfterSprite)

    TrainingEvolutionCutIn() : TrainingCutIn(290) {}
    void PlayCutIn(const Shared<Sprite>& charaBeforeSprite, const Shared<Sprite>& charaAfterSprite,
        Sprites itemSpriteList, RARITY rarity);
    bool IsCharaChangeTime() const { return HasReached(180); }

private:
    Ref<Image> _charaBeforeImage, _charaAfterImage, _rarityBeforeIcon, _rarityAfterIcon;
    std::vector<Shared<Sprite>> _rarityBeforeSprite, _rarityAfterSprite; // by the rarity, from none on
};

} // namespace Game
