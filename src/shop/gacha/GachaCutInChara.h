#pragma once
#include "engine/draw/Image.h"
#include "engine/text/Text.h"
#include "shop/gacha/GachaUnit.h"

namespace Game {
class UnitIcon;

// A unit in the presentation of a draw: in person, or as an icon.
class GachaCutInChara : public Component {
public:
    FIELDS(Component, _charaImage, _nameText, _rarityIcon, _raritySprites, _evolRaritySprites, _unitIcon, _newIcon,
        _lights, _attributeLight, _attributeColors, _open, _closed)

    void SetChara(const GachaUnit& drawn, Color light); // of its rarity
    void StayClosed();                                  // while all others open
    bool IsClosed() const;

private:
    Ref<Image> _charaImage, _rarityIcon;                            // in person
    Ref<Text> _nameText;                                            // then, too
    std::vector<Shared<Sprite>> _raritySprites, _evolRaritySprites; // from N on; the latter of evolved units
    Ref<UnitIcon> _unitIcon;
    Ref<SceneObject> _newIcon;
    std::vector<Ref<Graphic>> _lights;
    Ref<Graphic> _attributeLight;        // of its country
    std::vector<Color> _attributeColors; // from red on
    std::vector<Ref<SceneObject>> _open; // what opens, and shows the unit
    Ref<SceneObject> _closed;            // stands there in its place
};

} // namespace Game
