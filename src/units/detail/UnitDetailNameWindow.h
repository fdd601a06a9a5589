#pragma once
#include "engine/text/Text.h"
#include "units/icon/UnitIconSupport.h"

namespace Game {
struct UserCharacterCardData;

// Who a unit is: its colour, rarity and name.
class UnitDetailNameWindow : public Component {
public:
    FIELDS(Component, _attributeIcon, _rarityIcon, _unitNameText)

    void SetStatus(const MasterCharacterCardData& unitSpec);
    void SetStatus(const UserCharacterCardData& inv);

private:
    Ref<Image> _attributeIcon, _rarityIcon;
    Ref<Text> _unitNameText;
};

} // namespace Game
