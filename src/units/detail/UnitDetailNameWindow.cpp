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

    // The picture of the rarity has room for three letters, and the name follows the last one or the plus.
    constexpr float letter = 25;
    const auto letters = _rarityIcon->Object();
    const float missing = unitSpec.rarity <= RARITY::R     ? 2
                          : unitSpec.rarity == RARITY::SSR ? 0
                          : unitSpec.evolutionLv > 0       ? 0.4f
                                                           : 1;
    letters->Parent()->SetSize({letters->Size().x - letter * missing, letters->Size().y});
}

void UnitDetailNameWindow::SetStatus(const UserCharacterCardData& inv) {
    if (const auto* master = inv.GetMasterCharacterData()) SetStatus(*master);
}

} // namespace Game
