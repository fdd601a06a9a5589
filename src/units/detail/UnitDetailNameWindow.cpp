#include "units/detail/UnitDetailNameWindow.h"
#include "engine/scene/SceneObject.h"
#include "server/player/UserCharacterCardData.h"

namespace Game {
CLASS(UnitDetailNameWindow)

void UnitDetailNameWindow::SetStatus(const MasterCharacterCardData& unitSpec) {
    const auto marks = Object()->Get<UnitIconSupport>();
    _attributeIcon->sprite = marks->GetAttributeIconSprite(unitSpec.attribute);
    _rarityIcon->sprite = marks->GetRarityIconSprite(unitSpec.rarity, unitSpec.evolutionLv);
    _unitNameText->text = unitSpec.unitName;
}

void UnitDetailNameWindow::SetStatus(const UserCharacterCardData& inv) {
    if (const auto* master = inv.GetMasterCharacterData()) SetStatus(*master);
}

} // namespace Game
